#pragma once

#include "Views/map/MapBoard.h"
#include "engine/scene/Layer.h"

/// The overview of an adventure map: the whole road, with the monsters and treasures that are left. It covers the map's
/// page, which is paused meanwhile. A touch closes it, but not the second tap of a double tap.
class RZGameBattleMapDetailLayer : public engine::ColorLayer {
public:
    /// Opens above the map's page. `location`: the player's position, or null.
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
    /// Adds a picture that hops above the point.
    void addPointer(const RZ::RZFootPoint& point, const char* frame);
    void addTip(int text, const char* icon, float height);

    engine::Node* page_ = nullptr;     ///< the map's page, which lives as long as the scene
    const MapBoard* board_ = nullptr;  ///< belongs to the page
};
