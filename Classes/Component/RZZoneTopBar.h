#pragma once

#include "engine/drawing/Sprite.h"

/// The bar above the adventure map: stamina, energy, experience and level, and below them gold and the boxes found on
/// the road.
class RZZoneTopBar : public engine::Sprite {
public:
    static RZZoneTopBar* create();
};
