#pragma once

#include "engine/drawing/Sprite.h"

/// The bar above the adventure map: stamina, energy and experience, and below them gold, the level and the boxes found
/// on the road.
class RZZoneTopBar : public engine::Sprite {
public:
    static RZZoneTopBar* create();
};
