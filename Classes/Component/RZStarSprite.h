#pragma once

#include "engine/scene/Node.h"

#include <string>

/// A card's grade: so many stars of the most it can reach. The row has no size of its own; it begins at its position
/// and goes to the right.
class RZStarSprite : public engine::Node {
public:
    static RZStarSprite* create(const std::string& starFrame, int level, int maxLevel);
    bool init(const std::string& starFrame, int level, int maxLevel);

    void setLevel(int level);
    int getLevel() const { return level_; }

private:
    std::string starFrame_;
    int level_ = 0;
    int maxLevel_ = 0;
};
