/*
 * Stores the server's messages about teams and formations in the player's `Teams` object, and
 * answers questions about them. Teams sit in a fixed array of three places, numbered from 1 by
 * callers and from 0 inside. A place can be empty, so the loops test each reference before they
 * use it. After a team is stored or updated, its cards are looked up in the role's data, so
 * changes to the role's cards must come first.
 */
#include "UserData/Teams.h"

#include "Protocol/LoadAllFormationSetResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/UpdateQueueDataResponse.h"
#include "UserData/Filing.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"

#include <algorithm>

namespace RZ {

namespace {

/// Removes the cards that the server no longer lists. To be called when all of the player's data have been loaded
/// again.
void dropLostCards() {
    // The guids are gathered first, so that the loop over the cards is over before `loseCards`
    // removes anything.
    std::vector<std::string> lost;
    for (const auto& card : player().cardUserDatas) {
        if (!card->roleData) lost.push_back(card->guid);
    }
    player().loseCards(lost);
}

void loadTeams(const LoadGameQueueDataResponse& response) {
    Records<RZQueueUserData> loaded;
    for (const QueueUnit& unit : response.queueUnits) {
        // Existing teams stay the same objects, since pages keep a reference.
        const engine::Ref<RZQueueUserData> known = teams().getQueueByGuid(unit.guid);
        loaded.push_back(known ? known : RZQueueUserData::create());
        loaded.back()->putDataWithUnit(unit);
    }
    // The server sends the teams last, so all of the player's data have arrived.
    dropLostCards();
    // This has to follow the removal of lost cards, because it looks up the teams' cards in the
    // role again.
    teams().setQueueUserDatas(loaded, response.defaultQueueUID);
}

void updateTeam(const UpdateQueueDataResponse& response) {
    if (!response.isSuccess) return;
    RZQueueUserData* team = teams().getQueueByGuid(response.queueUnit.guid);
    // An update for an unknown team is ignored; new teams come in through `loadTeams`.
    if (!team) return;
    team->putDataWithUnit(response.queueUnit);
    team->processCardDataWithGUID(RZUserData::sharedInstance()->getRoleData());
}

void loadFormations(const LoadAllFormationSetResponse& response) {
    teams().setFormationDatas(RZFormationUserData::putDatasWithMessage(response));
}

}  // namespace

RZQueueUserData* Teams::getQueue(int number) const {
    // The default number -1 fails this test too, so `getDefaultQueue` returns null when no default
    // is set.
    if (number < 1 || number > static_cast<int>(teams_.size())) return nullptr;
    return teams_[number - 1].get();
}

RZQueueUserData* Teams::getQueueByGuid(std::string_view guid) const {
    for (const auto& team : teams_) {
        if (team && team->guid == guid) return team.get();
    }
    return nullptr;
}

bool Teams::isAway(int number) const {
    enum { Adventuring = 1, Looting, Patroling };
    const RZRoleUserData& role = player();
    return (number == Adventuring && role.getIsAtWar()) || (number == Looting && role.PVPLootingTime > 0) ||
           (number == Patroling && role.PVPPatrolingTime > 0);
}

bool Teams::isAway(const RZCardUserData* card) const {
    // Both conditions must hold for the same team: a card is free while its own team is at home,
    // even if another is out.
    return std::ranges::any_of(teams_,
                               [&](const auto& team) { return team && team->containOf(card) && isAway(team->index); });
}

RZQueueUserData* Teams::setDefaultQueueByGUID(std::string_view guid) {
    const auto found = std::ranges::find_if(teams_, [&](const auto& team) { return team && team->guid == guid; });
    if (found == teams_.end()) return nullptr;
    // `found` counts from 0 and the default from 1, so the third place gives 2 + 1 = 3. An unknown
    // guid has returned above and leaves the default as it was.
    setDefaultQueueIndex(static_cast<int>(found - teams_.begin()) + 1);
    return found->get();
}

void Teams::setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid) {
    // A list shorter than three leaves the remaining places empty, and teams after the third are
    // ignored. Teams that stay survive this line, since the caller's list also holds references to
    // them.
    teams_ = {};
    for (std::size_t i = 0; i < teams.size() && i < teams_.size(); ++i) {
        teams_[i] = teams[i];
        if (teams_[i]->guid == defaultGuid) defaultQueueIndex_ = static_cast<int>(i) + 1;
    }
    findCards();
}

void Teams::findCards() {
    for (const auto& team : teams_) {
        if (team) team->processCardDataWithGUID(RZUserData::sharedInstance()->getRoleData());
    }
}

RZFormationUserData* Teams::getFormation(const RZQueueUserData* team) const {
    RZFormationUserData* own = team ? findByIDC(formations_, team->formationID) : nullptr;
    // Reads as `(own || formations_.empty()) ? own : first`, so with an empty list the result is
    // null and `front()` isn't called.
    return own || formations_.empty() ? own : formations_.front().get();
}

void Teams::setFormationDatas(const Records<RZFormationUserData>& formations) {
    if (formations_.empty()) formations_ = formations;
}

RZFormationUserData* Teams::addNewFormationWithId(int id) {
    const auto formation = RZFormationUserData::createWithIDC(id);
    // Tested before the list is touched, so an unknown id leaves the formations unchanged.
    if (!formation->getCfgdata()->isBound()) return nullptr;
    const auto cardsOf = [](const auto& one) { return one->getCfgdata()->getMaxUnitCount(); };
    if (!formations_.empty() && cardsOf(formations_.front()) != cardsOf(formation)) {
        formations_.clear();
    }
    // Set after the possible `clear()`: a formation that replaces the others gets index 0, and one
    // added to two others gets 2.
    formation->index = static_cast<int>(formations_.size());
    formations_.push_back(formation);
    return formation.get();
}

Filing fileTeams() {
    return {on(loadTeams), on(updateTeam), on(loadFormations)};
}

}  // namespace RZ
