#pragma once

#include "Scene/Role/RZGameBattleMapRole.h"
#include "Views/map/MapBoard.h"
#include "engine/drawing/Sprite.h"

#include <functional>

/// The player's hero on the board of an adventure map.
class MapWalker : public engine::Sprite {
public:
    static MapWalker* create(MapBoard* board, const RZ::RZFootPoint& location);

    /// Hops along the points, followed by the camera.
    void walk(const std::vector<RZ::RZFootPoint*>& way, std::function<void()> onEnd);
    /// Stands at the point at once, and cancels a walk.
    void standAt(const RZ::RZFootPoint& location);

private:
    MapBoard* board_ = nullptr;  // the parent's parent, which lives longer
    engine::Point tile_;
};
