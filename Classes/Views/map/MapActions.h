#pragma once

#include "Component/Buttons.h"
#include "Fight/script/RZFightUnitData.h"
#include "Protocol/UseItemRequest.h"
#include "Scene/Role/RZGameBattleMapRole.h"
#include "Views/framework/LoadingData.h"

#include <functional>

/// What the controls of an adventure map can ask the map to do. They know the map only by this interface.
class MapActions {
public:
    virtual ~MapActions() = default;

    /// Whether the player can act now. False while he has to wait, for instance for the server or for a popup that is
    /// about to open.
    virtual bool isCtrlLayerEnabled() const = 0;
    /// Whether the map is zooming into a fight.
    virtual bool isPushingScene() const = 0;
    /// Whether the player can go home: always when he can act, and even before the server has sent his position, but
    /// not while he is already leaving.
    virtual bool canGoHome() const = 0;
    /// Null until the server has sent the player's position.
    virtual RZ::RZGameBattleMapRole* getRole() const = 0;

    /// Throws the die and walks in the direction with this index; -1: in the selected one.
    virtual void readyToGoForward(int choice = -1) = 0;
    /// Shows the whole road at a glance.
    virtual void showOverview() = 0;
    enum LeaveType { kGoHome = 1, kGiveUp = 2 };
    virtual void leaveZone(LeaveType type, LoadingData* next) = 0;
    /// Opens a screen above the map as soon as no other one is open there.
    virtual void insertWaitingData(LoadingData* opener) = 0;

    // --- The player can walk on while these requests are open.
    virtual void swapFighters(const RZFightUnitData& chosen) = 0;
    virtual void useItem(const RZ::UseItemRequest& request) = 0;

    /// Creates a button that belongs to the map's page. The caller places it.
    using OnPressed = std::function<void(RZControlButton* button)>;
    virtual RZControlButton* makeButton(const ButtonStyle& style, OnPressed onPressed) = 0;
};
