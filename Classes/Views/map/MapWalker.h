#pragma once

#include "Scene/Role/RZGameBattleMapRole.h"
#include "Views/map/MapBoard.h"
#include "engine/drawing/Sprite.h"

#include <functional>

/// The player's hero on the board of an adventure map.
class MapWalker : public engine::Sprite {
public:
    static MapWalker* create(MapBoard* board, const RZ::RZFootPoint& location);

    /// Hops along the points, with the camera after it.
    void walk(const std::vector<RZ::RZFootPoint*>& way, std::function<void()> atEnd);
    /// Stands there at once, wherever it was going.
    void standAt(const RZ::RZFootPoint& location);

private:
    MapBoard* board_ = nullptr;  // its parent's, which lives longer
    engine::Point tile_;
};
