/*
 * Rebuilds a row of star pictures whenever the level is set, each star starting where the one
 * before it ends.
 */
#include "Component/RZStarSprite.h"

#include "engine/drawing/Sprite.h"

#include <algorithm>

namespace {
/// An upper limit, since the count comes from the server.
constexpr int kMostStars = 20;
// Must stay above `kMostStars`, or the tags of lit and unlit stars could collide. Level 3 of 5
// gives the tags 0, 1, 2, 103 and 104.
constexpr int kUnlit = 100;
}  // namespace

RZStarSprite* RZStarSprite::create(const std::string& starFrame, int level, int maxLevel) {
    return engine::createObject<RZStarSprite>(starFrame, level, maxLevel);
}

bool RZStarSprite::init(const std::string& starFrame, int level, int maxLevel) {
    if (!Node::init()) return false;
    starFrame_ = starFrame;
    maxLevel_ = maxLevel;
    setLevel(level);
    return true;
}

void RZStarSprite::setLevel(int level) {
    level_ = level;
    removeAllChildren();
    float x = 0;
    // A level above the maximum still shows all its stars, up to the limit.
    for (int i = 0; i < std::min(std::max(level_, maxLevel_), kMostStars); ++i) {
        const bool isLit = i < level_;
        auto* star = engine::Sprite::createWithSpriteFrameName(isLit ? starFrame_ : "star_nonactivated.png");
        star->setAnchorPoint(0, 0.5f);
        star->setPosition(x, 0);
        addChild(star, 0, isLit ? i : kUnlit + i);
        x += star->getContentSize().width;
    }
}
