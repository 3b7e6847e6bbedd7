#pragma once

#include "UserData/RZRivalUserData.h"
#include "engine/drawing/Sprite.h"

/// Another player, to fight against: his cards in a row, and below them his head, name and strength.
class RZRivalSprite : public engine::Sprite {
public:
    /// With more than one rival to choose from, it says that there are others.
    static RZRivalSprite* create(const RZRivalUserData& rival, int rivalCount);
};
