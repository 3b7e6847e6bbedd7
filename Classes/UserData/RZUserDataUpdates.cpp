// What the hub makes of the news that the server sends by itself, whichever screen is showing.

#include "Component/RZConfirmSprite.h"
#include "Data/Tips.h"
#include "Protocol/AddCardExpResponse.h"
#include "Protocol/AddEnbaledFunctionsResponse.h"
#include "Protocol/AnnounceResponse.h"
#include "Protocol/BulletinResponse.h"
#include "Protocol/CardUpgradeResponse.h"
#include "Protocol/ContinueLoginAwardViewResponse.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/LoginServerResponse.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "Protocol/StartLootDataResponse.h"
#include "Protocol/UpdateCardPropResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "Protocol/UpdateMissionFunctionIDResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Protocol/UpdateQueueDataResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "Protocol/UpdateVipLevelResponse.h"
#include "Protocol/UpdateWarehouseItemResponse.h"
#include "Protocol/UpdateZoneDataResponse.h"
#include "Protocol/ZLoadFightScriptResponse.h"
#include "RZUserData.h"
#include "UserData/RZGutUserData.h"
#include "UserData/RZZoneUserData.h"
#include "UserData/Reward.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/NewsScreens.h"
#include "Views/framework/PendingScreens.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <functional>
#include <typeindex>
#include <unordered_map>

namespace RZ {

namespace {

// --- The role and his cards.

constexpr int kTrainingPill = 30016001;
constexpr int kMainSceneType = 21;

// Before the role is stored the changes are dropped, as there is nothing to apply them to.
void updateRole(RZUserData& hub, const UpdateRolePropResponse& response) {
    RZRoleUserData* role = hub.getRoleData();
    if (!role) return;
    for (const PropertyUnit& unit : response.propUnits) {
        // The server says "cash" for the value that the role keeps as "coin"; other names are
        // passed on unchanged.
        role->setValue(unit.value, unit.name == "cash" ? "coin" : unit.name);
        // The bag has its own record of the pills, which must follow the role. The copy comes
        // after setValue, so it takes the new quantity.
        if (unit.name == "quantity") hub.getItemUserDataById(kTrainingPill)->count = role->quantity;
    }
}

void updateCounter(RZUserData& hub, const UpdateNumbericValueResponse& response) {
    // Other tags are ignored here.
    if (hub.getRoleData() && response.tag == kMainSceneType) hub.getRoleData()->mainSceneType = response.value;
}

void updateVip(RZUserData& hub, const UpdateVipLevelResponse& response) {
    // Kept on the hub, so it is stored even before there is a role.
    hub.upVipMoney = response.rmb;
    if (hub.getRoleData()) hub.getRoleData()->VIP = response.vip;
}

void startLoot(RZUserData& hub, const StartLootDataResponse& response) {
    // setQueueUserDatas takes a looting time above 0 to mean that the second team is away.
    if (hub.getRoleData()) hub.getRoleData()->PVPLootingTime = static_cast<float>(response.cdTime);
}

void endLoot(RZUserData& hub, const EndLootResultResponse& response) {
    // Times below 0 become 0, so -5 is stored as 0 and the looting counts as over.
    if (hub.getRoleData()) hub.getRoleData()->PVPLootingTime = static_cast<float>(std::max(response.cdTime, 0));
}

void updateCards(RZUserData& hub, const UpdateCardsResponse& response) {
    if (hub.getRoleData()) hub.getRoleData()->updateDataWithMessage(response);
}

// Null if there is no role yet or the role has no such card. A card therefore proves that there is
// a role, and the callers use the role after checking only the card.
RZCardUserData* cardOf(const RZUserData& hub, const std::string& guid) {
    return hub.getRoleData() ? hub.getRoleData()->getCardUserData(guid) : nullptr;
}

void addCardExp(RZUserData& hub, const AddCardExpResponse& response) {
    RZCardUserData* card = cardOf(hub, response.cardUID);
    if (!card) return;
    // The message brings the card's new total, not the gain. The role repeats the experience of
    // its main card, so both must change together.
    card->exp = response.exp;
    if (card->isMainCard) hub.getRoleData()->exp = card->exp;
}

void updateCardProperties(RZUserData& hub, const UpdateCardPropResponse& response) {
    if (RZCardUserData* card = cardOf(hub, response.guid)) card->putProperties(response.propUnits);
}

void upgradeCard(RZUserData& hub, const CardUpgradeResponse& response) {
    RZCardUserData* card = cardOf(hub, response.cardUnit.guid);
    if (!card) return;
    // The card comes first, because the role is then updated from it.
    card->putDataWithUnit(response.cardUnit);
    if (card->isMainCard) hub.getRoleData()->updateDataWithMainCard(card);
}

// --- The teams. Their screens take the same messages; whoever sees one first applies it.

void loadTeams(RZUserData& hub, LoadGameQueueDataResponse& response) {
    // The mark is kept in the message itself, so the hub and a screen that get the same object
    // don't both apply it. It is set before the teams change.
    if (response.isProcessed()) return;
    response.processMessage();
    hub.setQueueUserDatas(RZQueueUserData::putDatasWithMessage(response), response.defaultQueueUID);
}

void updateTeam(RZUserData& hub, UpdateQueueDataResponse& response) {
    // A refused change is left unmarked and has no effect here.
    if (!response.isSuccess || response.isProcessed()) return;
    response.processMessage();
    RZQueueUserData* team = hub.getQueueByGuid(response.queueUnit.guid);
    if (!team) return;
    team->putDataWithUnit(response.queueUnit);
    // Set after the unit's data, so the team counts as being at home whatever the unit brought.
    team->isFight = false;
    // The unit may have changed who is in the team, so the cards are looked up in the role again.
    team->processCardDataWithGUID(hub.getRoleData());
}

// --- Things.

void updateBag(RZUserData& hub, const UpdateContainerItemResponse& response) {
    constexpr int kRemoved = 2;
    const bool isRemoved = response.updateType == kRemoved;
    const ContainerUnit& unit = response.addItemUnit;
    // A removal names its item in a field of its own; for the other types the guid is in the unit.
    const std::string& guid = isRemoved ? response.deleteItemUID : unit.guid;
    if (guid.empty()) return engine::log(" UpdateContainerItemResponse items is NULL...");

    RZItemUserData* item = hub.getItemUserDataByGuid(guid);
    // Removing an item that the bag doesn't know changes nothing. This must come before the lookup
    // by id, which is meant for items that were added or changed.
    if (!item && isRemoved) return;
    // An unknown guid takes over the bag's record for the same kind of item, for example one whose
    // count had dropped to 0.
    if (!item) item = hub.getItemUserDataById(unit.cfgID);
    item->guid = guid;
    // A removed item keeps its record with count 0, because pools and the fragment list can still
    // point to it.
    item->count = isRemoved ? 0 : unit.count;
}

void updateWarehouse(RZUserData& hub, const UpdateWarehouseItemResponse& response) {
    // Until the list has been loaded, only the number is kept up to date. Three things added and
    // one deleted raise it by 2; two deleted and none added lower it by 2, which is why the sizes
    // are taken as signed numbers.
    if (!hub.isWarehouseLoaded) {
        const auto change = std::ssize(response.addItemUnits) - std::ssize(response.deleteItemUIDs);
        return hub.setNewItemCount(hub.getNewItemCount() + static_cast<int>(change));
    }
    for (const WarehouseUnit& unit : response.addItemUnits) {
        hub.warehouseItems.push_back(RZWareUserData::create());
        hub.warehouseItems.back()->putDataWithUnit(unit);
    }
    // Deleting comes after adding, so a thing that is in both lists ends up deleted.
    for (const std::string& guid : response.deleteItemUIDs) eraseInVector(hub.warehouseItems, guid);
    // With the list loaded, the count is the number of all things in the warehouse, not just of
    // those added now.
    hub.setNewItemCount(static_cast<int>(hub.warehouseItems.size()));
}

void updateMail(RZUserData& hub, const UpdateNoticeItemResponse& response) {
    if (!hub.isMailLoaded) {
        // Counts the added notices that are unread. Deleted ones come as bare guids, which don't
        // tell whether they had been read, so they don't lower the count before the list is
        // loaded.
        const auto unread = std::ranges::count(response.addNoticeUnits, false, &NoticeUnit::isRead);
        return hub.setNewNoticeCount(hub.getNewNoticeCount() + static_cast<int>(unread));
    }
    for (const NoticeUnit& unit : response.addNoticeUnits) {
        hub.noticeItems.push_back(RZNoticeUserData::create());
        hub.noticeItems.back()->putDataWithUnit(unit);
    }
    for (const std::string& guid : response.deleteNoticeUIDs) eraseInVector(hub.noticeItems, guid);
    // With the list loaded, the number is counted afresh, which also covers deleted notices.
    hub.setNewNoticeCount(hub.countUnreadNotices());
}

// --- The world, and what is open in it.

void updateZone(RZUserData&, const UpdateZoneDataResponse& response) {
    constexpr int kAdded = 1, kChanged = 3;
    RZZoneUserData* root = RZZoneUserData::sharedInstance();
    const ZoneUnit& unit = response.zoneUnit;
    if (response.updateType == kAdded) {
        // A new zone goes under its parent, or directly under the root if the parent isn't known.
        RZZoneUserData* parent = root->getZoneByResID(unit.worldZoneID);
        (parent ? parent : root)->putDataWithAddResponseInMap(unit);
    }
    if (response.updateType == kChanged) {
        // A change to an unknown zone is ignored, and so are types other than these two.
        if (RZZoneUserData* zone = root->getZoneByResID(unit.resID)) zone->putDataWithUpResponseInMap(unit);
    }
}

void addFunction(RZUserData& hub, const AddEnbaledFunctionsResponse& response) {
    hub.addFunctionStatus(response.functionID);
}

void updateMissionFunction(RZUserData& hub, const UpdateMissionFunctionIDResponse& response) {
    constexpr int kAdded = 1, kRemoved = 2;
    if (response.updateType == kAdded) hub.missionFunctions.push_back(response.functionID);
    if (response.updateType != kRemoved) return;
    const auto found = std::ranges::find(hub.missionFunctions, response.functionID);
    // Erases a single entry, the first that matches. An id that isn't there is ignored.
    if (found != hub.missionFunctions.end()) hub.missionFunctions.erase(found);
}

void offerContinueLoginAward(RZUserData& hub, const ContinueLoginAwardViewResponse& response) {
    constexpr int kMostCards = 3;
    hub.isShowContinueLoginAward = response.isShow;
    hub.continueLoginAwardDay = response.recieveDays;
    // One card for each day, up to three: day 2 gives 2 cards, day 7 gives 3.
    hub.canTurnCardNumber = std::min(response.recieveDays, kMostCards);
    hub.continueLoginAwardItems = makeWares(response.itemUnits);
}

// --- News to read and to watch.

void hearLogin(RZUserData&, const LoginServerResponse& response) {
    constexpr int kElsewhere = 3;
    if (response.loginResult == kElsewhere) engine::log("其他地方登录，踢出来了");
}

void addBulletin(RZUserData& hub, const BulletinResponse& response) {
    constexpr int kAtOnce = 2;
    const auto bulletin = RZBulletinUserData::create();
    bulletin->putDataWithMessage(response);
    // The newest bulletin stands first. An urgent one goes into the list too, besides being shown
    // at once.
    hub.bulletins.insert(hub.bulletins.begin(), bulletin);
    if (bulletin->level == kAtOnce) RZConfirmSprite::show(bulletin->description);
}

void announce(RZUserData& hub, const AnnounceResponse& response) {
    hub.announceTitle = response.title;
    hub.announceContext = response.content;
    // Empty content counts as read, as there is nothing to show. Any other content makes the
    // announcement unread again, even if the last one had been read.
    hub.isReadAnnounce = response.content.empty();
}

void showReplay(RZUserData&, const ZLoadFightScriptResponse& response) {
    // A response without a script opens nothing.
    if (!response.fightScript) return;
    openNews(LoadingFightData::create(*response.fightScript), NewsWay::Page, NewsWay::Page);
}

// --- Missions. Those of the main line and the lessons tell their stories and show their rewards by themselves.

constexpr int kMainLine = 1, kLesson = 6;
constexpr int kNightWatch = 60050121;
constexpr int kFinished = 2;
constexpr int kCoins = 30014401;

// Decides by the mission's type, except for one mission that is chosen by its id whatever its
// type.
bool showsItself(const RZMissionUserData& mission) {
    const int type = mission.getCfgdata()->getQuestType();
    return type == kMainLine || type == kLesson || mission.resIDC == kNightWatch;
}

/// Some lessons let the player finish what he is doing.
NewsWay popupOf(const RZMissionUserData& mission) {
    const bool isLate = mission.resIDC == 60060013 || mission.resIDC == 60060014 || mission.resIDC == 60010008;
    return isLate ? NewsWay::LatePopup : NewsWay::Popup;
}

bool waitsForStage(const RZMissionUserData& mission) {
    return mission.getCfgdata()->getPlayType() == 1;
}

NewsWay onMapOf(const RZMissionUserData& mission) {
    return waitsForStage(mission) ? NewsWay::AfterStage : NewsWay::OnMap;
}

void tellStory(const RZUserData& hub, const RZMissionUserData& mission) {
    // The status is the index: 1 picks the script for accepting, 2 the one for the award, 3 the
    // one for failing. Status 0 and those from 4 up have no story. The status must not be
    // negative, as only the upper end is checked.
    const int scripts[] = {0, mission.acceptScript, mission.awardScript, mission.failScrpit};
    const int script = mission.status < std::ssize(scripts) ? scripts[mission.status] : 0;
    if (script <= 0) return;
    LoadingData* opener = LoadingGutData::create(
        RZGutUserData::create(script, hub.getRoleData() ? hub.getRoleData()->getMainCardIndex() : 0));
    // A mission that waits for the stage tells its story at once in the second way, but its
    // rewards still use the mission's popup way.
    openNews(opener, onMapOf(mission), waitsForStage(mission) ? NewsWay::AtOnce : popupOf(mission));
}

void showFormation(RZFormationUserData* formation, NewsWay popup) {
    openNews(LoadingWaringData::create({.kind = kWarningFormation,
                                        .title = getLanguageText(500045),
                                        .message = getLanguageText(140017),
                                        .data = engine::Ref<RZBaseUserData>(formation),
                                        .okButton = getLanguageText(500100),
                                        .cancelButton = ""}),
             NewsWay::OnMap, popup);
}

LoadingData* openerOf(const AwardUnit& award) {
    // Null if no record can be made for the award; showAwards then skips it. A card gets its own
    // screen and is marked as new, and everything else shares the item screen.
    const engine::Ref<RZBaseUserData> reward = makeReward(award);
    if (!reward) return nullptr;
    if (auto* card = dynamic_cast<RZCardUserData*>(reward.get())) {
        card->isNew = true;
        return LoadingCardData::create(Records<RZCardUserData>{card});
    }
    return LoadingItemInfoData::create(reward);
}

void showAwards(const std::vector<AwardUnit>& awards, const RZMissionUserData& mission) {
    // Coins alone aren't worth a screen. A single award of coins shows nothing, but coins together
    // with an item are both shown.
    if (awards.empty() || (awards.size() == 1 && awards[0].itemID == kCoins)) return;
    const NewsWay popup = popupOf(mission);
    // Queued before the rewards so that it comes ahead of them, and only while there is no map.
    if (!getNewsMap()) openNews(LoadingStreamerData::create(), popup, popup);
    for (const AwardUnit& award : awards) {
        if (LoadingData* opener = openerOf(award)) openNews(opener, onMapOf(mission), popup);
    }
}

// Stores the mission, keeps the count of new ones right and, for missions that show themselves,
// opens the story, the new formation and the rewards, in that order.
void updateMission(RZUserData& hub, const UpdateMissionDataResponse& response) {
    // Must be asked before the next line, which adds an unknown mission to the list.
    const bool isKnown = hub.getMissionByGuid(response.missionUnit.guid);
    // The Ref keeps the mission alive for the calls further down, since it may be erased from the
    // list before them.
    const engine::Ref<RZMissionUserData> mission = hub.putMissionDataWithUnit(response.missionUnit);
    if (!isKnown && mission->isNew) hub.setNewMissionCount(hub.getNewMissionCount() + 1);
    // Other missions end here. They stay in the list even when finished, and their rewards aren't
    // opened from here.
    if (!showsItself(*mission)) return;

    tellStory(hub, *mission);
    // The map still shows what was finished on it.
    if (mission->status >= kFinished && !getNewsMap()) {
        eraseInVector(hub.missionDatas, mission->guid);
        // A mission that leaves while still new must no longer be counted. One that arrives new
        // and already finished adds 1 above and takes it away here.
        if (mission->isNew) hub.setNewMissionCount(hub.getNewMissionCount() - 1);
    }
    if (response.isAchieveNewFormation) {
        showFormation(hub.addNewFormationWithId(response.newFormationId), popupOf(*mission));
    }
    showAwards(response.finishAwards, *mission);
}

// --- Which class of message does what.

using Handler = std::function<void(RZUserData&, RZServerResponse&)>;
using Handlers = std::unordered_map<std::type_index, Handler>;

// Takes the message class from the function's parameter and files the function under it. The cast
// is right because process looks handlers up by the exact class. Response may be const or not:
// typeid ignores that, and loadTeams and updateTeam need to mark their message.
template <class Response>
Handlers::value_type on(void (*take)(RZUserData&, Response&)) {
    return {typeid(Response),
            [take](RZUserData& hub, RZServerResponse& response) { take(hub, static_cast<Response&>(response)); }};
}
// The same for methods of the hub. The hub is passed in with each call, so the table isn't tied to
// one object and outlives a change of player.
template <class Response>
Handlers::value_type on(void (RZUserData::*take)(const Response&)) {
    return {typeid(Response), [take](RZUserData& hub, RZServerResponse& response) {
                (hub.*take)(static_cast<const Response&>(response));
            }};
}

const Handlers& handlers() {
    // Each class of message can have one handler: of two entries for the same class the map would
    // keep just one. To handle a further message, add its function here.
    static const Handlers all{
        on(updateRole),
        on(updateCounter),
        on(updateVip),
        on(startLoot),
        on(endLoot),
        on(updateCards),
        on(addCardExp),
        on(updateCardProperties),
        on(upgradeCard),
        on(loadTeams),
        on(updateTeam),
        on(updateBag),
        on(updateWarehouse),
        on(updateMail),
        on(&RZUserData::putShopUserDatasWithMessage),
        on(&RZUserData::putUpdateShopUserDatasWithMessage),
        on(updateZone),
        on(addFunction),
        on(updateMissionFunction),
        on(&RZUserData::putOnlineAwaredStatusWithMessage),
        on(offerContinueLoginAward),
        on(hearLogin),
        on(addBulletin),
        on(announce),
        on(showReplay),
        on(updateMission),
    };
    return all;
}

}  // namespace

void RZUserData::process(RZServerResponse* response) {
    // The hub accepts every message code, so messages without an entry arrive here too and are
    // passed over without a log line.
    const auto handler = handlers().find(typeid(*response));
    if (handler == handlers().end()) return;
    engine::log("userdata receive messagecode = %d", response->msgCode());
    handler->second(*this, *response);
}

}  // namespace RZ
