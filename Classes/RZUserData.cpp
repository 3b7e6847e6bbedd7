/*
 * Keeps the state of one login in a single hub that is created on first use. Teams are numbered
 * from 1 for callers but stored from 0. Order matters when a login is filled in: the role comes
 * before the teams, whose cards it supplies, and the formations come before them too, since the
 * default team's formation is looked up there.
 */
#include "RZUserData.h"

#include <algorithm>
#include <memory>

namespace RZ {

namespace {
std::unique_ptr<RZUserData> instance;
}

RZUserData* RZUserData::sharedInstance() {
    if (!instance) instance = std::make_unique<RZUserData>();
    return instance.get();
}

// After the reset, plain pointers to the hub are invalid; the next `sharedInstance` makes an empty
// one.
void RZUserData::clearSharedInstance() {
    if (instance && instance->role_) instance.reset();
}

void RZUserData::setRoleData(RZRoleUserData* role) {
    if (!role_) role_ = role;
}

void RZUserData::clearReincarnateData() {
    if (!role_) return;
    for (const auto& card : role_->cardUserDatas) card->isReincarnate = card->isReincarnateEnd = false;
}

void RZUserData::setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid) {
    teams_ = {};
    // Teams beyond the third are ignored, and places without a team stay null.
    for (std::size_t i = 0; i < teams.size() && i < teams_.size(); ++i) {
        teams_[i] = teams[i];
        teams_[i]->processCardDataWithGUID(role_.get());
        if (teams_[i]->guid != defaultGuid) continue;
        defaultQueueIndex_ = static_cast<int>(i) + 1;
        setDefaultFormationId(teams_[i]->formationID);
    }
    if (!role_) return;
    // Each place has its own duty: team 1 is away at war, team 2 looting, team 3 patrolling.
    const std::array isAway{role_->getIsAtWar(), role_->PVPLootingTime > 0, role_->PVPPatrolingTime > 0};
    for (std::size_t i = 0; i < teams_.size(); ++i) {
        if (teams_[i]) teams_[i]->isFight = isAway[i];
    }
}

RZQueueUserData* RZUserData::getQueue(int number) const {
    if (number < 1 || number > static_cast<int>(teams_.size())) return nullptr;
    return teams_[number - 1].get();
}

RZQueueUserData* RZUserData::getQueueByGuid(std::string_view guid) const {
    for (const auto& team : teams_) {
        if (team && team->guid == guid) return team.get();
    }
    return nullptr;
}

void RZUserData::setDefaultQueueIndex(int number) {
    if (number != defaultQueueIndex_) {
        if (RZQueueUserData* previous = getDefaultQueue()) previous->isFight = false;
    }
    defaultQueueIndex_ = number;
    if (RZQueueUserData* next = getDefaultQueue()) next->isFight = true;
}

RZQueueUserData* RZUserData::setDefaultQueueByGUID(std::string_view guid) {
    const auto found = std::ranges::find_if(teams_, [&](const auto& team) { return team && team->guid == guid; });
    if (found == teams_.end()) return nullptr;
    // Places count from 0 and numbers from 1: a team found at place 1 becomes number 2.
    setDefaultQueueIndex(static_cast<int>(found - teams_.begin()) + 1);
    return found->get();
}

void RZUserData::setFormationDatas(const Records<RZFormationUserData>& formations) {
    if (formations_.empty()) formations_ = formations;
}

RZFormationUserData* RZUserData::addNewFormationWithId(int id) {
    const auto formation = RZFormationUserData::create();
    formation->initWithIDC(id);
    const auto cardsOf = [](const auto& one) { return one->getCfgdata()->getMaxUnitCount(); };
    // A new card count drops the old formations: if the player has some for 5 cards and gets one
    // for 6, the list is emptied and the new one gets index 0.
    if (!formations_.empty() && cardsOf(formations_.front()) != cardsOf(formation)) formations_.clear();
    formation->index = static_cast<int>(formations_.size());
    formations_.push_back(formation);
    return formation.get();
}

RZFormationUserData* RZUserData::getDefaultformation() const {
    if (defaultFormationIndex_ < 0 || defaultFormationIndex_ >= static_cast<int>(formations_.size())) return nullptr;
    return formations_[defaultFormationIndex_].get();
}

void RZUserData::setDefaultFormationId(int id) {
    // Relies on `index` being the formation's place in `formations_`. An unknown id leaves the
    // default as it was.
    if (const RZFormationUserData* formation = findByIDC(formations_, id)) defaultFormationIndex_ = formation->index;
}

}  // namespace RZ
