#pragma once

#include "Protocol/GoForwardRequest.h"
#include "Scene/RZGameBattleMapInfo.h"

#include <optional>
#include <vector>

namespace RZ {

/// The player on the road of an adventure map. He never walks without asking the server first:
///
///     Idle ──readyToGoForward──▶ Asking ──goForward──▶ Walking ──endJump──▶ Arrived ──arrivedAtLoaction──▶ Idle
///                                   └──────stay──────▶ Idle
class RZGameBattleMapRole {
public:
    enum class State { Idle, Asking, Walking, Arrived };

    RZGameBattleMapRole(RZGameBattleMapInfo& road, RZFootPoint& location);

    State getState() const { return state_; }
    bool isMoving() const { return state_ != State::Idle; }
    const RZFootPoint& getCurrentFootPoint() const { return *currentFootPoint_; }

    /// Where the next step may lead, one of them marked as the one that he takes unless told otherwise. None while he
    /// walks, and at the end of the road.
    const std::vector<RZFootPoint*>& getNextFootPointList() const;
    int getSelectedIndex() const { return selectedIndex_; }
    void swtichDirections();

    /// Leaves the other roads, and goes up to so many points along the one that was chosen; -1 stands for the marked
    /// one. Nothing when there is no way to go.
    std::optional<GoForwardRequest> readyToGoForward(int choice, int steps);
    /// The server agrees.
    void goForward() { state_ = State::Walking; }
    /// It doesn't.
    void stay();
    /// The points of the walk under way, in their order.
    const std::vector<RZFootPoint*>& getWay() const { return way_; }
    /// He stands at the end of his way.
    void endJump();
    /// The server has seen to what was there.
    void arrivedAtLoaction();

    /// The server puts him elsewhere. False when he stands there already.
    bool resetCurrentPoint(RZFootPoint& point);

private:
    void standAt(RZFootPoint& point);

    RZGameBattleMapInfo& road_;
    RZFootPoint* currentFootPoint_ = nullptr;
    int selectedIndex_ = 0;
    State state_ = State::Idle;
    std::vector<RZFootPoint*> way_;
};

}  // namespace RZ
