#pragma once

#include "Views/map/MapBoard.h"
#include "engine/scene/Layer.h"

/// The whole road of an adventure map at a glance, with what still waits on it. It stands beside the map's page, which
/// stands still meanwhile, and any touch closes it.
class RZGameBattleMapDetailLayer : public engine::ColorLayer {
public:
    /// Over the map's page. `location` is where the player stands, or null.
    static void show(engine::Node* page, const MapBoard& board, const RZ::RZGameBattleMapInfo& road,
                     const RZ::RZFootPoint* location, const std::string& title);
    bool init(engine::Node* page, const MapBoard& board, const RZ::RZGameBattleMapInfo& road,
              const RZ::RZFootPoint* location, const std::string& title);

    bool onTouchBegan(engine::Touch& touch) override;
    void onEnter() override;

private:
    engine::Point getDrawPosition(const RZ::RZFootPoint& point) const;

    void addRoads(const RZ::RZFootPoint& point);
    void addMark(const RZ::RZFootPoint& point, const char* frame);
    /// One that hops above the point.
    void addPointer(const RZ::RZFootPoint& point, const char* frame);
    void addTip(int text, const char* icon, float height);

    engine::Node* page_ = nullptr;     ///< lives as long as the scene in which both stand
    const MapBoard* board_ = nullptr;  ///< the page's
};
