#pragma once

#include "engine/scene/Node.h"

#include <string>

/// The stars of a card: `level` lit ones of `maxLevel`. They start at the node's position and go to the right; the node
/// has no size. The tag of a lit star is its index from 0; that of an unlit one is 100 higher.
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

/// The level of a card's icon, as stars.
using RZCardIcoSprite = RZStarSprite;
