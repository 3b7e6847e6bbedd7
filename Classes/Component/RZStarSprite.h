#pragma once

#include "engine/scene/Node.h"

#include <string>

/// A card's grade: so many stars of the most it can reach. The row has no size of its own; it begins at its position
/// and goes to the right. Lit stars have their places as tags, counted from 0, the others 100 more.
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

/// The level of a card's icon, in stars of any frame.
using RZCardIcoSprite = RZStarSprite;
