#pragma once

#include "UserData/RZRivalUserData.h"
#include "engine/drawing/Sprite.h"

/// Another player to fight against. Shows his cards in a row, and below them his head, name and combat power.
class RZRivalSprite : public engine::Sprite {
public:
    /// With a `rivalCount` above 1, a hint says that the player can swipe to other rivals.
    static RZRivalSprite* create(const RZRivalUserData& rival, int rivalCount);
};
