#pragma once

#include "engine/drawing/Sprite.h"

/// What the player has, over the adventure map: stamina, energy and experience, the level, and below that gold and what
/// the bags hold.
class RZZoneTopBar : public engine::Sprite {
public:
    static RZZoneTopBar* create();
};
