#pragma once

#include "Component/Buttons.h"
#include "Fight/script/RZFightUnitData.h"
#include "Protocol/UseItemRequest.h"
#include "Scene/Role/RZGameBattleMapRole.h"
#include "Views/framework/LoadingData.h"

#include <functional>

/// What an adventure map does for the player. Its controls call it, and know nothing else of the map.
class MapActions {
public:
    virtual ~MapActions() = default;

    /// Nothing happens that the player has to wait for.
    virtual bool isCtrlLayerEnabled() const = 0;
    /// The map gives way to a fight.
    virtual bool isPushingScene() const = 0;
    /// He can go home also before the server has said where he stands, but not past somebody who is in his way, nor
    /// once he is leaving.
    virtual bool canGoHome() const = 0;
    /// Null until the server has said where he stands.
    virtual RZ::RZGameBattleMapRole* getRole() const = 0;

    /// Throws the die for the choice; -1 stands for the marked one.
    virtual void readyToGoForward(int choice = -1) = 0;
    /// Shows the whole road at a glance.
    virtual void showOverview() = 0;
    enum LeaveType { kGoHome = 1, kGiveUp = 2 };
    virtual void leaveZone(LeaveType type, LoadingData* next) = 0;
    /// Opens a screen above the map, once no other one is open there.
    virtual void insertWaitingData(LoadingData* opener) = 0;

    // --- He can walk on while he waits for the answers to these.
    virtual void swapFighters(const RZFightUnitData& chosen) = 0;
    virtual void useItem(const RZ::UseItemRequest& request) = 0;

    /// A button that goes with the map's page, for the caller to place.
    using Pressed = std::function<void(RZControlButton* button)>;
    virtual RZControlButton* makeButton(const ButtonStyle& style, Pressed pressed) = 0;
};
