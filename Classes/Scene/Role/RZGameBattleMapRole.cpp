/*
 * Takes the player through a walk in steps: plan it, wait for the server, land, settle. Planning
 * fills the route and closes roads in the shared map info, and landing makes the route's last
 * point the current one. Cancelling, landing and settling do nothing in the wrong state, while a
 * move by the server works in any state.
 */
#include "Scene/Role/RZGameBattleMapRole.h"

namespace RZ {

RZGameBattleMapRole::RZGameBattleMapRole(RZGameBattleMapInfo& road, RZFootPoint& location) : road_(road) {
    standAt(location);
}

void RZGameBattleMapRole::standAt(RZFootPoint& point) {
    currentFootPoint_ = &point;
    point.isVisit = true;
    selectedIndex_ = 0;
    route_.clear();
}

const std::vector<RZFootPoint*>& RZGameBattleMapRole::getNextFootPointList() const {
    // Static, because the function returns a reference that must outlive the call.
    static const std::vector<RZFootPoint*> none;
    const bool isChoosing = state_ == State::Idle || (state_ == State::Asking && !isContinued_);
    return isChoosing ? currentFootPoint_->links : none;
}

void RZGameBattleMapRole::swtichDirections() {
    const int count = static_cast<int>(getNextFootPointList().size());
    if (count > 1) selectedIndex_ = (selectedIndex_ + 1) % count;
}

std::optional<GoForwardRequest> RZGameBattleMapRole::readyToGoForward(int choice, int steps) {
    const std::vector<RZFootPoint*>& next = getNextFootPointList();
    const int index = choice < 0 ? selectedIndex_ : choice;
    if (isMoving() || index >= std::ssize(next)) return {};
    selectedIndex_ = index;
    if (steps < 1) return {};
    if (next.size() > 1) road_.choose(*currentFootPoint_, *next[index]);

    GoForwardRequest request;
    // After the first step, the walk follows each point's first link. With 4 steps and a stop at
    // the second point, the route gets two points, and the event is the second one's.
    for (RZFootPoint* point = next[index]; point; point = point->links.empty() ? nullptr : point->links.front()) {
        route_.push_back(point);
        request.steps.push_back(point->getIndex());
        if (point->isStop() || std::ssize(route_) == steps) break;
    }
    request.eventId = route_.back()->eventId;
    state_ = State::Asking;
    return request;
}

void RZGameBattleMapRole::cancelMove() {
    if (state_ != State::Asking) return;
    state_ = State::Idle;
    route_.clear();
    road_.reopen(*currentFootPoint_);
}

void RZGameBattleMapRole::endJump() {
    if (state_ != State::Walking) return;
    // standAt clears the route, but the point itself belongs to the road and stays valid.
    standAt(*route_.back());
    state_ = State::Arrived;
}

void RZGameBattleMapRole::arrivedAtLoaction(bool isContinued) {
    if (state_ != State::Arrived) return;
    state_ = State::Idle;
    isContinued_ = isContinued;
}

bool RZGameBattleMapRole::resetCurrentPoint(RZFootPoint& point) {
    if (&point == currentFootPoint_) return false;
    // Must come before standAt, which replaces the current point.
    currentFootPoint_->isEmpty = currentFootPoint_->isVisit = false;
    road_.reopen(point);
    standAt(point);
    point.isEmpty = true;
    state_ = State::Idle;
    return true;
}

}  // namespace RZ
