// Stores the server's messages about the player's role and cards.

#include "Data/Ids.h"
#include "Login/RZGamePassportInfo.h"
#include "Protocol/AddCardExpResponse.h"
#include "Protocol/CardUpgradeResponse.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoginServerResponse.h"
#include "Protocol/PatrolViewResponse.h"
#include "Protocol/RaidsViewResponse.h"
#include "Protocol/ReincarnateInitResultResponse.h"
#include "Protocol/ServantViewResponse.h"
#include "Protocol/StartLootDataResponse.h"
#include "Protocol/StartLootRequest.h"
#include "Protocol/UpdateCardPropResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "Protocol/UpdateClearBoxDataResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Filing.h"
#include "UserData/Mail.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "UserData/Teams.h"
#include "UserData/Warehouse.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace RZ {

namespace {

/// The hours for which a team loots or patrols: one to three steps.
int hoursOf(int step) {
    constexpr int kMostSteps = 3;
    return std::clamp(step, 0, kMostSteps) * StartLootRequest::kHoursPerStep;
}

RZRoleUserData* role() {
    return RZUserData::sharedInstance()->getRoleData();
}

/// Stores the counts of unread letters and of new things in the warehouse, which the server sends with the role's
/// values. Once the mail or the warehouse is loaded, the game counts them itself.
void countNewThings(const std::vector<PropertyUnit>& values) {
    for (const PropertyUnit& unit : values) {
        if (unit.name == "noticeNumber") mail().unreadBeforeLoading = boundedNumber(unit.value);
        if (unit.name == "itemNumber" && !warehouse().isLoaded) warehouse().setNewItemCount(unit.value);
    }
}

/// Stores the money. It isn't limited like other values, since it is only shown and compared. `gold` is another name
/// for the coins.
void putMoney(RZRoleUserData& role, const std::vector<PropertyUnit>& units, std::string_view gold = "coin") {
    for (const PropertyUnit& unit : units) {
        if (unit.name == "coin" || unit.name == gold) role.coin = unit.value;
        if (unit.name == "unionDoller") role.unionDoller = unit.value;
    }
}

void loadRole(const LoadGameRoleDataResponse& response) {
    // Every role has an id and at least one card. A message with neither contains no role.
    if (response.guid.empty() && response.cardUnits.empty()) return engine::log("The server sent no role.");
    countNewThings(response.propUnits);
    const engine::Ref<RZRoleUserData> loaded = role() ? engine::Ref(role()) : RZRoleUserData::create();
    loaded->putDataWithMessage(response);
    putMoney(*loaded, response.propUnits);
    if (!role()) return RZUserData::sharedInstance()->setRoleData(loaded.get());
    RZUserData::sharedInstance()->spreadRoleData();
}

void updateRole(const UpdateRolePropResponse& response) {
    if (!role()) return;
    countNewThings(response.propUnits);
    role()->putProperties(response.propUnits);
    putMoney(*role(), response.propUnits, "cash");
}

void updateCounter(const UpdateNumbericValueResponse& response) {
    if (!role()) return;
    if (response.tag == Counter::LootingTime) role()->PVPLootingTime = response.value;
    if (response.tag == Counter::PatrolingTime) role()->PVPPatrolingTime = response.value;
    if (response.tag == Counter::MainSceneType) role()->mainSceneType = response.value;
}

void startLoot(const StartLootDataResponse& response) {
    if (role()) role()->PVPLootingTime = response.cdTime;
}

void endLoot(const EndLootResultResponse& response) {
    if (!role()) return;
    role()->PVPLootingTime = response.cdTime;
    role()->PVPLootTableTndex = hoursOf(response.timeIdx);
}

void viewPatrol(const PatrolViewResponse& response) {
    if (!role()) return;
    role()->PVPPatrolingTime = response.cdTime;
    role()->PVPPatrolTableIndex = hoursOf(response.timeIdx);
}

void viewSweep(const RaidsViewResponse& response) {
    if (!role()) return;
    role()->sweepRemainTime = response.remainTime;
    role()->hasAskedForSweep = role()->sweepRequests.takeAnswer();
}

/// Counts the boxes that the player has found on his stage. They are told when he reaches them, so he may have gone
/// home by then.
void countBoxes(const UpdateClearBoxDataResponse& response) {
    // These ids name the two counters. As an item, the wooden box has another id.
    constexpr int kWooden = 30016201, kGolden = 30016202;
    // After the stage, both counts stay 0.
    if (!role() || !role()->getIsAtWar()) return;
    if (response.boxID == kWooden) role()->bag1 = response.count;
    if (response.boxID == kGolden) role()->bag2 = response.count;
}

void hearLogin(const LoginServerResponse& response) {
    constexpr int kElsewhere = 3;
    if (response.loginResult != kElsewhere) return;
    engine::log("其他地方登录，踢出来了");
    if (RZGamePassportInfo* passport = getGamePassportInfo()) passport->isTakenOver = true;
    // Some servers leave the connection open, but don't answer any more.
    hangUp();
}

// --- Cards.

RZCardUserData* cardOf(const std::string& guid) {
    return role() ? role()->getCardUserData(guid) : nullptr;
}

void updateCards(const UpdateCardsResponse& response) {
    if (!role()) return;
    role()->updateDataWithMessage(response);
    teams().findCards();
}

void addCardExp(const AddCardExpResponse& response) {
    RZCardUserData* card = cardOf(response.cardUID);
    if (!card) return;
    card->exp = boundedNumber(response.exp);
    if (card->isMainCard) role()->exp = card->exp;
}

void updateCardProperties(const UpdateCardPropResponse& response) {
    if (RZCardUserData* card = cardOf(response.guid)) card->putProperties(response.propUnits);
}

void loadServants(const ServantViewResponse& response) {
    if (RZCardUserData* card = cardOf(response.cardId)) card->putCardServantDataWithMessage(response);
}

void upgradeCard(const CardUpgradeResponse& response) {
    RZCardUserData* card = cardOf(response.cardUnit.guid);
    if (!card) return;
    card->putDataWithUnit(response.cardUnit);
    if (card->isMainCard) role()->updateDataWithMainCard(card);
}

void prepareReincarnation(const ReincarnateInitResultResponse& response) {
    if (!role()) return;
    role()->reincarnate = boundedNumber(response.reqTimes);
    role()->freeReincarnate = response.reqFreeTimes;
    role()->clearReincarnateData();
    const auto mark = [](const std::vector<std::string>& guids, bool isEnd) {
        for (const std::string& guid : guids) {
            RZCardUserData* card = cardOf(guid);
            if (!card) continue;
            card->isReincarnate = true;
            card->isReincarnateEnd = isEnd;
        }
    };
    mark(response.cardIDs, false);
    mark(response.endCardIDs, true);
}

}  // namespace

Filing fileRole() {
    return {on(loadRole),   on(updateRole),  on(updateCounter),        on(startLoot),    on(endLoot),
            on(viewPatrol), on(viewSweep),   on(countBoxes),           on(hearLogin),    on(updateCards),
            on(addCardExp), on(upgradeCard), on(updateCardProperties), on(loadServants), on(prepareReincarnation)};
}

}  // namespace RZ
