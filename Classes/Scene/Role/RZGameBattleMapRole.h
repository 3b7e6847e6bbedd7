#pragma once

#include "Protocol/GoForwardRequest.h"
#include "Scene/RZGameBattleMapInfo.h"

#include <optional>
#include <vector>

namespace RZ {

/// The player on the road of an adventure map. Each walk has to be accepted by the server:
///
///     Idle ──readyToGoForward──▶ Asking ──goForward──▶ Walking ──endJump──▶ Arrived ──arrivedAtLoaction──▶ Idle
///                                   └───cancelMove───▶ Idle
class RZGameBattleMapRole {
public:
    enum class State { Idle, Asking, Walking, Arrived };

    RZGameBattleMapRole(RZGameBattleMapInfo& road, RZFootPoint& location);

    State getState() const { return state_; }
    bool isMoving() const { return state_ != State::Idle; }
    const RZFootPoint& getCurrentFootPoint() const { return *currentFootPoint_; }

    /// The points to which the player's next step can lead. One of them is selected (`getSelectedIndex`). Empty during
    /// a walk, also while the server continues it, and at the end of the road.
    const std::vector<RZFootPoint*>& getNextFootPointList() const;
    int getSelectedIndex() const { return selectedIndex_; }
    void swtichDirections();

    /// Plans a walk of up to `steps` points towards the next point with the index `choice` (-1: the selected point),
    /// and closes the other roads. Returns the request for the server; empty if the player can't walk.
    std::optional<GoForwardRequest> readyToGoForward(int choice, int steps);
    /// The server has accepted the walk.
    void goForward() { state_ = State::Walking; }
    /// The server has refused the walk.
    void cancelMove();
    /// The points of the current walk, in their order.
    const std::vector<RZFootPoint*>& getRoute() const { return route_; }
    /// The walk's animation has ended.
    void endJump();
    /// The server has handled what waited at the point where the walk ended. With `isContinued`, the next walk follows
    /// at once, without the player's choice.
    void arrivedAtLoaction(bool isContinued);

    /// The server moves the player to another point. False if he already stands there.
    bool resetCurrentPoint(RZFootPoint& point);

private:
    void standAt(RZFootPoint& point);

    RZGameBattleMapInfo& road_;
    RZFootPoint* currentFootPoint_ = nullptr;
    int selectedIndex_ = 0;
    State state_ = State::Idle;
    bool isContinued_ = false;  // the server has continued the walk
    std::vector<RZFootPoint*> route_;
};

}  // namespace RZ
