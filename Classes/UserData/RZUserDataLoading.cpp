// How the hub takes the lists that the server sends: after the login, and whenever a screen asks for one.

#include "Login/RZGamePassportInfo.h"
#include "Protocol/ActivityStatusResponse.h"
#include "Protocol/AllPatrolViewResponse.h"
#include "Protocol/GollumAwardViewResponse.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadCardImagesResultResponse.h"
#include "Protocol/LoadEnbaledFunctionsResponse.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/LoadGameWarehouseDataResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/LoadPayListResponse.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/LoginAwardViewResponse.h"
#include "Protocol/MysteryShopViewResponse.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "Protocol/RankAwardOnceResponse.h"
#include "Protocol/ReincarnateInitResultResponse.h"
#include "Protocol/SetUpViewResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "Protocol/WorldBossHurtResponse.h"
#include "RZUserData.h"
#include "UserData/RZZoneUserData.h"
#include "UserData/Reward.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"

#include <algorithm>

namespace RZ {

namespace {

constexpr int kTrainingPill = 30016001;
constexpr int kMainLine = 1;
constexpr int kOnSale = 1;
constexpr int kOwnRank = 3;
constexpr int kFirstPartOfRanking = -99;  // the number of challenges; below it a message goes on with the ranking

// Sends the values as they are at the moment of the call. setRoleData calls it last, when the role
// has been stored.
void tellHost(const RZRoleUserData& role) {
    const RZGamePassportInfo* passport = getGamePassportInfo();
    if (!passport) return;
    engine::log("服务器名称 ：%s", passport->serverName.c_str());
    engine::HostBridge::shared().send("sendMUData", engine::Dictionary{{"roleId", passport->fid},
                                                                       {"roleName", role.name},
                                                                       {"roleLevel", intToString(role.level)},
                                                                       {"zoneId", passport->serverSid},
                                                                       {"zoneName", passport->serverName},
                                                                       {"balance", intToString(role.coin)},
                                                                       {"vip", intToString(role.VIP)},
                                                                       {"partyName", "varu"}});
}

}  // namespace

// --- The login's lists.

void RZUserData::setRoleData(RZRoleUserData* role) {
    // The first role stays for the life of this object; a later call changes nothing, not even the
    // counts below.
    if (role_) return;
    role_ = role;
    // The number of training pills comes with the role, not with the bag's list, so it is copied
    // into the bag's record: a quantity of 5 gives a count of 5. updateRole repeats this copy
    // whenever the quantity changes.
    getItemUserDataById(kTrainingPill)->count = role->quantity;
    // If no map has this id, the fight map stays as it was.
    if (RZMapUserData* map = RZZoneUserData::sharedInstance()->getMapByResID(role->mapInfoID)) {
        RZZoneUserData::sharedInstance()->fightMapData = map;
    }
    // These counts serve until the lists themselves arrive. putWarehouseDataWithMessage and
    // putNoticeDataWithMessage then set their own.
    setNewItemCount(role->newItemCount);
    setNewMissionCount(role->newMissonCount);
    setNewNoticeCount(role->newNoticeCount);
    tellHost(*role);
}

void RZUserData::setItemDatas(const Records<RZItemUserData>& items) {
    // exchange sets the flag and returns its former value, so just the first list is taken, even
    // if it is empty. Later changes come one by one through updateBag.
    if (std::exchange(hasBag_, true)) return;
    for (const auto& item : items) {
        // The bag can already hold records, such as the training pills. A known one is changed in
        // place, so pointers to it stay good and the item isn't listed twice: a record with count
        // 0 takes the guid and the count of the listed item with the same id.
        if (RZItemUserData* known = findByIDC(items_, item->resIDC)) {
            known->guid = item->guid;
            known->count = item->count;
        } else {
            items_.push_back(item);
        }
    }
}

void RZUserData::setFormationDatas(const Records<RZFormationUserData>& formations) {
    // The first list that isn't empty is kept; later ones are ignored.
    if (formations_.empty()) formations_ = formations;
}

void RZUserData::setQueueUserDatas(const Records<RZQueueUserData>& teams, std::string_view defaultGuid) {
    // Empties every slot first, so a list shorter than the last one leaves the remaining slots
    // null. Teams beyond the number of slots are dropped.
    teams_ = {};
    for (std::size_t i = 0; i < teams.size() && i < teams_.size(); ++i) {
        teams_[i] = teams[i];
        // The role can still be null here, as teams may be stored before it.
        teams_[i]->processCardDataWithGUID(role_.get());
        if (teams_[i]->guid != defaultGuid) continue;
        // The default index counts from 1: a match in the first slot, i = 0, gives 1. If no team
        // has the default guid, the former index and formation stay.
        defaultQueueIndex_ = static_cast<int>(i) + 1;
        setDefaultFormationId(teams_[i]->formationID);
    }
    if (!role_) return;
    // A team's slot decides what can keep it away: the first goes to war, the second loots, the
    // third patrols. With a looting time of 120 and nothing else going on, only the second team is
    // marked. The array has three entries, so teams_ must not have more slots than that.
    const std::array isAway{role_->getIsAtWar(), role_->PVPLootingTime > 0, role_->PVPPatrolingTime > 0};
    for (std::size_t i = 0; i < teams_.size(); ++i) {
        if (teams_[i]) teams_[i]->isFight = isAway[i];
    }
}

void RZUserData::putMissionDataWithMessage(const LoadMissionDataResponse& response) {
    for (const MissionUnit& unit : response.missionUnits) putMissionDataWithUnit(unit);
    if (mainMission) {
        // Done after all units are stored, and over the whole list, so it can also lower the flag.
        // A single update through putMissionDataWithUnit raises the flag or hands it on, but
        // doesn't check whether the other missions are still new.
        mainMission->isHaveNew = std::ranges::any_of(missionDatas, [](const auto& mission) { return mission->isNew; });
    }
    // Adds to the ids already there; updateMissionFunction takes them out again one at a time.
    missionFunctions.insert(missionFunctions.end(), response.functionIDs.begin(), response.functionIDs.end());
}

// Changes a known mission in place or adds a new one, and returns it. The list holds the mission,
// so a caller that may erase it from there needs a Ref of its own.
RZMissionUserData* RZUserData::putMissionDataWithUnit(const MissionUnit& unit) {
    engine::Ref<RZMissionUserData> mission = getMissionByGuid(unit.guid);
    const bool isKnown = bool(mission);
    if (!isKnown) {
        mission = RZMissionUserData::create();
        missionDatas.push_back(mission);
    }
    mission->putDataWithUnit(unit);
    // The award depends on the role's level, so it isn't worked out before the role is stored.
    if (role_) mission->calcMissionAward(role_->level);
    if (isKnown) return mission.get();

    if (mission->getCfgdata()->getQuestType() == kMainLine) {
        // The flag has to be read from the old main mission before the next line replaces it. If
        // the old one had news and the new one isn't new itself, the mark still carries over.
        mission->isHaveNew = mainMission && mainMission->isHaveNew;
        mainMission = mission;
    }
    // Comes after the replacement, so a main mission that is new marks itself.
    if (mission->isNew && mainMission) mainMission->isHaveNew = true;
    return mission.get();
}

void RZUserData::putFunctionsDataWithMessage(const LoadEnbaledFunctionsResponse& response) {
    for (const int id : response.functionIDs) addFunctionStatus(id);
}

// --- The lists that screens ask for.

void RZUserData::setDrawoffDatas(const Records<RZDrawoffUserData>& pools) {
    pools_ = pools;
    for (const auto& pool : pools_) {
        // An id of 0 or less means that the pool has no cost item. Otherwise the pool points to
        // the bag's own record, and changes that updateBag makes to the count show there too.
        const int id = pool->getCfgdata()->getCostItem();
        pool->item = id > 0 ? getItemUserDataById(id) : nullptr;
    }
}

void RZUserData::putFragmentsItemdataWithMessage(const LoadGameFragmentsDataResponse& response) {
    // Empties only this list. Its entries are records of the bag, which stay there.
    fragmentItemDatas.clear();
    for (const ContainerUnit& unit : response.itemUnits) {
        RZItemUserData* item = getItemUserDataById(unit.cfgID);
        item->putDataWithUnit(unit);
        fragmentItemDatas.push_back(item);
    }
}

void RZUserData::putWarehouseDataWithMessage(const LoadGameWarehouseDataResponse& response) {
    warehouseItems = RZWareUserData::putDatasWithMessage(response);
    // From now on updateWarehouse changes the list instead of only counting.
    isWarehouseLoaded = true;
    setNewItemCount(0);  // the player sees it now
}

void RZUserData::putNoticeDataWithMessage(const LoadGameNoticeDataResponse& response) {
    noticeItems = RZNoticeUserData::putDatasWithMessage(response);
    // Makes updateMail change the list from now on. The count below is taken from the new list, so
    // it must follow the assignment.
    isMailLoaded = true;
    setNewNoticeCount(countUnreadNotices());
}

void RZUserData::putOpenBoxItemsWithMessage(const LockBoxAwardRecResponse& response) {
    // A failed opening leaves the things from the last box as they were.
    if (response.isSuccess) openBoxItems = makeWares(response.itemUnits);
}

void RZUserData::putCardImagesDataWithMessage(const LoadCardImagesResultResponse& response) {
    cardImages = splitToNumbers(response.imageCards, ',');
}

void RZUserData::putReincarnateInitDataWithMessage(const ReincarnateInitResultResponse& response) {
    if (!role_) return;
    role_->reincarnate = response.reqTimes;
    role_->freeReincarnate = response.reqFreeTimes;
    // Sets both marks for the cards in one list and skips guids that the role has no card for.
    // Cards in neither list keep their marks.
    const auto mark = [&](const std::vector<std::string>& guids, bool isEnd) {
        for (const std::string& guid : guids) {
            RZCardUserData* card = role_->getCardUserData(guid);
            if (!card) continue;
            card->isReincarnate = true;
            card->isReincarnateEnd = isEnd;
        }
    };
    mark(response.cardIDs, false);
    // Runs second, so a card that stands in both lists counts as ended.
    mark(response.endCardIDs, true);
}

void RZUserData::putShopUserDatasWithMessage(const LoadShopListResponse& response) {
    // Changes just the times of the listed entries; the others keep theirs. The sort waits until
    // all entries are set.
    for (const ShopUnit& unit : response.ShopUnitss) getShopUserDataById(unit.shopId)->allowTimes = unit.buyTimes;
    sortInVector(shopItems, &RZShopUserData::sortOrderComp);
}

void RZUserData::putUpdateShopUserDatasWithMessage(const UpdateShopResponse& response) {
    // Every type other than 1 takes the entry off sale: type 2 sets the flag, type 1 clears it.
    getShopUserDataById(response.shopId)->isUndercarriage = response.updateType != kOnSale;
    sortInVector(shopItems, &RZShopUserData::sortOrderComp);
}

void RZUserData::putMysteryShopUserDatasWithMessage(const MysteryShopViewResponse& response) {
    mysteryShopRemainTime = response.remainTime;
    mysteryFreeRefaushTime = response.freeReflashCount;
    isShowMysteryFreeLimit = response.isShowFreeLimit;
    mesteryShopItems = makeRecords<RZMysteryShopUserData>(response.mysteryShopUnits);
}

void RZUserData::putPayInfoUserDatasWithMessage(const LoadPayListResponse& response) {
    isFirst = response.isFirst;
    upVipMoney = response.rmb;
    payInfoUserDatas = makeRecords<RZPayInfoUserData>(response.payUnits);
}

void RZUserData::putLoginAwardUserDataWithMessage(const LoginAwardViewResponse& response) {
    loginedDays = response.loginDays;
    loginAwardDatas = makeRecords<RZLoginAwardUserData>(response.awardTypeUnits, [](auto& award, const auto& unit) {
        // The unit's type serves as the id of the award's record.
        award.initWithIDC(unit.type);
        award.statue = unit.statue;
    });
}

void RZUserData::putOnlineAwaredStatusWithMessage(const OnlineAwardViewResponse& response) {
    onlineAwardType = response.onlineType;
    onlineAwaredCountDownTime = response.countdownTime;
    isOnlineAwaredHaveNext = response.isHaveNextLayer;
}

void RZUserData::putInviteAwardUserDataWithMessage(const SetUpViewResponse& response) {
    isShowInviteBox = response.isShowKeyCode;
    inviteNumber = response.keyCode;
    inviteTimes = response.times;
    // The units carry no id that is used here, so their position gives it, counted from 1: the
    // third unit becomes row 3. The order in the message therefore matters.
    int row = 0;
    inviteAwardDatas = makeRecords<RZInviteAwardUserData>(response.keyCodeUtils, [&](auto& award, const auto& unit) {
        award.initWithIDC(++row);
        award.status = unit.statue;
    });
}

void RZUserData::putActivityUserDataWithMessage(const ActivityStatusResponse& response) {
    activityDatas = makeRecords<RZActivityUserData>(response.activityUnitLoops, [](auto& activity, const auto& unit) {
        activity.initWithIDC(unit.actId);
        activity.status = unit.status;
    });
    sortInVector(activityDatas, &RZActivityUserData::sortOrder);
}

void RZUserData::putGollumAwardViewResponse(const GollumAwardViewResponse& response) {
    gollumFreeTimes = response.freeTimes;
    gollumGoldTimes = response.goldTimes;
    gollumUnionTimes = response.unionTimes;
}

// A long ranking comes in several messages. One with times 5 and some ranks sets the counters and
// starts a new list; one with times -100 adds its ranks to that list and leaves the counters
// alone. Returns true if the message brought counters but no ranks, in which case the old ranking
// stays.
bool RZUserData::putAllianceRankUserDatasWithMessage(const LoadAllianceRankResponse& response) {
    if (response.times >= kFirstPartOfRanking) {
        challengeTimes = response.times;
        allianceScore = response.score;
        if (response.allianceRanks.empty()) return true;
        allianceRankDatas.clear();
    }
    for (const AllianceRankUnit& unit : response.allianceRanks) {
        allianceRankDatas.push_back(RZAllianceRankUserData::create());
        allianceRankDatas.back()->putDataWithUnit(unit);
        if (unit.status == kOwnRank) myRankNumber = unit.rank;
    }
    // Sorted after each part, so the list is in order even while more parts are on their way.
    sortInVector(allianceRankDatas, &RZAllianceRankUserData::sortRank);
    return false;
}

void RZUserData::putAllianceAwardUserdatasWithMessage(const RankAwardOnceResponse& response) {
    // The same field that the ranking's first part sets; the later message wins.
    allianceScore = response.score;
    allianceRemainTime = response.remainTime;
    allianceAwardsOnceDatas = makeRecords<RZArenaAwardsOnceUserData>(response.allianceRanks);
}

void RZUserData::putPatrolCardDatasWithMessage(const AllPatrolViewResponse& response) {
    remainPatrolTime = response.remainPatrolTimes;
    patrolDataVector = makeRecords<RZRivalUserData>(response.fightAgainstUnits);
}

void RZUserData::putWorldBossHurtDataWithMessage(const WorldBossHurtResponse& response) {
    // Added behind the entries already there, which aren't replaced.
    worldBossHurtData.insert(worldBossHurtData.end(), response.worldBossHurtLoops.begin(),
                             response.worldBossHurtLoops.end());
}

// Makes separate records for the award, with only an id and a count. The bag's records aren't
// touched.
void RZUserData::putDataWithFightBossAward(const std::vector<ItemUnit>& units) {
    fightBossAward = makeRecords<RZItemUserData>(units, [](auto& item, const auto& unit) {
        item.initWithIDC(unit.itemID);
        item.count = unit.count;
    });
}

}  // namespace RZ
