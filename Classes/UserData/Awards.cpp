/*
 * Tracks which awards the player can collect, has collected or is being offered. View messages
 * replace the lists and values for one kind of award, and receive messages then mark a single
 * entry as collected, without a new list. The `is...Ready` and `is...Left` queries work out their
 * answer from this state at each call, so no flag has to be kept in step with it.
 */
#include "UserData/Awards.h"

#include "Data/AwardTables.h"
#include "Data/RZDataCache.h"
#include "Protocol/ContinueLoginAwardRecResponse.h"
#include "Protocol/ContinueLoginAwardViewResponse.h"
#include "Protocol/LevelAwardRecieveResponse.h"
#include "Protocol/LevelAwardViewResponse.h"
#include "Protocol/LoginAwardRecieveResponse.h"
#include "Protocol/LoginAwardViewResponse.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "Protocol/SetUpViewResponse.h"
#include "UserData/Filing.h"
#include "UserData/Reward.h"

#include <algorithm>

namespace RZ {

namespace {

constexpr int kReady = 1, kReceived = 2;

void loadLoginAwards(const LoginAwardViewResponse& response) {
    awards().loginAwardDatas =
        makeRecords<RZLoginAwardUserData>(response.awardTypeUnits, [](auto& award, const auto& unit) {
            award.initWithIDC(unit.type);
            award.statue = unit.statue;
        });
}

void loadLevelAwards(const LevelAwardViewResponse& response) {
    awards().levelAwardDatas = RZLevelAwardsUserData::putDatasWithMessage(response);
}

void receiveLoginAward(const LoginAwardRecieveResponse& response) {
    if (!response.isSuccess) return;
    auto& all = awards().loginAwardDatas;
    // The response names the award by its number of login days and not by the id that
    // loadLoginAwards sets, so the search compares `getLoginDays()`. If no award matches, nothing
    // changes.
    const auto received =
        std::ranges::find(all, response.recieveDays, [](auto& award) { return award->getLoginDays(); });
    if (received != all.end()) (*received)->statue = kReceived;
}

void receiveLevelAward(const LevelAwardRecieveResponse& response) {
    if (!response.isSuccess) return;
    // Unlike login awards, level awards are looked up directly by id. An unknown one is ignored.
    if (auto* award = findByIDC(awards().levelAwardDatas, response.type)) award->status = kReceived;
}

void updateOnlineAward(const OnlineAwardViewResponse& response) {
    awards().onlineAwardType = response.onlineType;
    awards().onlineAwaredCountDownTime = response.countdownTime;
}

void offerContinueLoginAward(const ContinueLoginAwardViewResponse& response) {
    constexpr int kMostCards = 3;
    awards().isShowContinueLoginAward = response.isShow;
    awards().continueLoginAwardDay = response.recieveDays;
    // One card for each day in a row, up to three: 2 days allow 2 cards, and 5 days allow 3. The
    // day count itself is stored uncapped in the line above.
    awards().canTurnCardNumber = std::min(response.recieveDays, kMostCards);
    awards().continueLoginAwardItems = makeWares(response.itemUnits);
}

/// The player is turning the cards, so they needn't be offered again. The server may have repeated its offer meanwhile.
void turnCard(const ContinueLoginAwardRecResponse& response) {
    if (response.isSuccess) awards().isShowContinueLoginAward = false;
}

void loadInvitations(const SetUpViewResponse& response) {
    awards().isShowInviteBox = response.isShowKeyCode;
    awards().inviteNumber = response.keyCode;
    awards().inviteTimes = response.times;
    int row = 0;
    awards().inviteAwardDatas =
        makeRecords<RZInviteAwardUserData>(response.keyCodeUtils, [&](auto& award, const auto& unit) {
            // The units are numbered by their position, starting at 1, so the server has to send
            // them in the order of the ids.
            award.initWithIDC(++row);
            award.status = unit.statue;
        });
}

}  // namespace

bool Awards::isLoginAwardReady() const {
    // Collected awards have status 2 and don't count here. An empty list gives false.
    return std::ranges::any_of(loginAwardDatas, [](const auto& award) { return award->statue == kReady; });
}

bool Awards::isLevelAwardReady() const {
    return std::ranges::any_of(levelAwardDatas, [](const auto& award) { return award->status == kReady; });
}

bool Awards::isOnlineAwardLeft() const {
    const auto& rows = RZDataCache::sharedRZDataCache()->rzDatasByName(RZOnlineAwardData::getAliasName());
    // With 6 rows, the types 0 to 6 give true and 7 gives false. The initial -1 also gives false,
    // so nothing is promised before the server's first message.
    return onlineAwardType >= 0 && onlineAwardType <= static_cast<int>(rows.size());
}

Filing fileAwards() {
    return {on(loadLoginAwards),   on(receiveLoginAward),       on(loadLevelAwards), on(receiveLevelAward),
            on(updateOnlineAward), on(offerContinueLoginAward), on(turnCard),        on(loadInvitations)};
}

}  // namespace RZ
