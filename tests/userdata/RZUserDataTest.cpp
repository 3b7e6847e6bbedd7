#include "UserData/RZUserData.h"

#include "Component/RZControlButtonNumberManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Protocol/AnnounceResponse.h"
#include "Protocol/ContinueLoginAwardViewResponse.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/ReincarnateInitResultResponse.h"
#include "Protocol/SetUpViewResponse.h"
#include "Protocol/UpdateMissionFunctionIDResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Protocol/UpdateQueueDataResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "UserData/RZZoneUserData.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "tests/support/LogLines.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

RZ::CardUnit cardUnit(const std::string& guid, int row = 1, int power = 0) {
    RZ::CardUnit unit;
    unit.guid = guid;
    unit.resID = row;
    unit.propUnits.emplace_back().name = "combatpower";
    unit.propUnits.back().value = power;
    return unit;
}

RZ::CardUnit heroUnit(const std::string& guid, int level) {
    RZ::CardUnit unit = cardUnit(guid, 12010003);
    unit.isMainCard = true;
    unit.propUnits.emplace_back().name = "level";
    unit.propUnits.back().value = level;
    return unit;
}

RZ::PositionUnit position(int index, const std::string& card) {
    RZ::PositionUnit unit;
    unit.index = static_cast<std::uint8_t>(index);
    unit.cardID = card;
    return unit;
}

RZ::QueueUnit teamUnit(int index, std::vector<RZ::PositionUnit> cards, std::vector<RZ::PositionUnit> replacers = {}) {
    RZ::QueueUnit unit;
    unit.guid = "t" + std::to_string(index);
    unit.index = static_cast<std::uint8_t>(index);
    unit.formationID = 300 + index;
    unit.positionUnits = std::move(cards);
    unit.replacerPositionUnits = std::move(replacers);
    return unit;
}

struct Badge : RZNumberBadge {
    int count = 0;
    void setNewCount(int newCount) override { count = newCount; }
};

/// A player at war with the cards a (500), b (900) and c (70), and the hero h.
class Player : public testing::Test {
protected:
    void SetUp() override {
        tables_.write("CardPropInfo", "FID Name CardType\n1 古尔塔 2\n2 矿石 7\n12010003 芬恩 5\n");
        tables_.write("CardUnited", "FID CardD\n");
        tables_.write("UserUpgrade", "FID ExpHero\n5 640\n");
        tables_.write("FormationInfo", "FID MaxUnitCount Number1 Number5\n301 3 2 1\n302 3 1 2\n303 5 1 1\n");
        RZ::LoadGameRoleDataResponse response;
        response.propUnits.emplace_back().name = "level";
        response.propUnits.back().value = 5;
        response.cardUnits = {cardUnit("a", 1, 500), cardUnit("b", 1, 900), cardUnit("c", 1, 70), heroUnit("h", 5),
                              cardUnit("a", 2)};
        response.isAtWar = true;
        response.mapInfoID = 44;
        role_ = RZRoleUserData::create();
        role_->putDataWithMessage(response);
        hub()->setRoleData(role_.get());
    }
    void TearDown() override { RZ::RZUserData::clearSharedInstance(); }

    static RZ::RZUserData* hub() { return RZ::RZUserData::sharedInstance(); }
    static void setTeams(std::vector<RZ::QueueUnit> units, const std::string& defaultGuid = "t1") {
        RZ::LoadGameQueueDataResponse response;
        response.queueUnits = std::move(units);
        hub()->setQueueUserDatas(RZQueueUserData::putDatasWithMessage(response), defaultGuid);
    }
    RZCardUserData* card(const char* guid) const { return role_->getCardUserData(guid); }

    Tables tables_;
    engine::Ref<RZRoleUserData> role_;
};

}  // namespace

TEST_F(Player, HasTheRoleThatTheServerSent) {
    EXPECT_EQ(role_->expMax, 640);
    EXPECT_EQ(role_->cardUserDatas.size(), 4u);
    EXPECT_EQ(card("a")->resIDC, 1);
    EXPECT_EQ(hub()->getMainCard(), card("h"));
    EXPECT_EQ(role_->getMainCardIndex(), 2);
    role_->setIsAtWar(true);
    EXPECT_EQ(role_->mapInfoID, 44);
    role_->setIsAtWar(false);
    EXPECT_EQ(role_->mapInfoID, 0);

    hub()->setRoleData(RZRoleUserData::create().get());
    EXPECT_EQ(hub()->getRoleData(), role_.get());
}

TEST_F(Player, GainsCardsAndLosesThem) {
    Badge badge;
    RZControlButtonNumberManager::sharedInstance()->setControler("cardNumber", &badge, 0);
    RZ::UpdateCardsResponse gains;
    gains.updateType = 1;
    gains.addCardUnits = {cardUnit("n1"), cardUnit("ore", 2), cardUnit("a"), cardUnit("n2")};
    role_->updateDataWithMessage(gains);
    EXPECT_EQ(role_->cardUserDatas.size(), 7u);
    EXPECT_EQ(badge.count, 2);

    const engine::Ref<RZCardUserData> shown = card("n1");
    RZ::UpdateCardsResponse losses;
    losses.updateType = 2;
    losses.deleteCardUIDs = {"n1", "ore", "b", "nobody"};
    role_->updateDataWithMessage(losses);
    EXPECT_EQ(role_->cardUserDatas.size(), 4u);
    EXPECT_EQ(badge.count, 1);
    EXPECT_EQ(shown->getName(), "古尔塔");
    EXPECT_EQ(shown->roleData, nullptr);
}

TEST_F(Player, GetsANewHeroOnlyWithANewCard) {
    RZ::UpdateCardsResponse gains;
    gains.updateType = 1;
    gains.addCardUnits = {heroUnit("a", 99)};
    role_->updateDataWithMessage(gains);
    EXPECT_EQ(hub()->getMainCard(), card("h"));
    EXPECT_EQ(role_->level, 5);

    gains.addCardUnits = {heroUnit("h2", 12)};
    role_->updateDataWithMessage(gains);
    EXPECT_EQ(hub()->getMainCard(), card("h2"));
    EXPECT_EQ(role_->level, 12);
}

TEST_F(Player, FillsTheFivePlacesOfATeam) {
    setTeams({teamUnit(1, {position(1, "a"), position(3, "c"), position(0, "h"), position(6, "h"), position(5, "gone")},
                       {position(1, "b"), position(2, "h")})});
    card("h")->combatPower = 30;
    RZQueueUserData* team = hub()->getQueue(1);
    EXPECT_EQ(team->getCardByIndex(RZQueueTypeEnum::MainCard, 2), card("c"));
    EXPECT_EQ(team->getCardByIndex(RZQueueTypeEnum::Replacer, 0), card("b"));
    EXPECT_EQ(team->getCardByIndex(RZQueueTypeEnum::MainCard, 5), nullptr);
    EXPECT_EQ(team->countOfCards(), 4);
    EXPECT_EQ(team->getCombatPower(), 500 + 30 + 70);

    std::vector<int> ids;
    team->setContainAllID(ids);
    EXPECT_EQ(ids, (std::vector{1, 1, 1, 12010003}));
    ids.clear();
    team->selIndex = 1;
    team->setContainAllID(ids);
    EXPECT_EQ(ids, (std::vector{1, 12010003}));
}

TEST_F(Player, HasCardsAwayWithTheTeamsThatAreOut) {
    setTeams({teamUnit(1, {position(1, "a")}), teamUnit(2, {position(1, "b")}), teamUnit(3, {position(2, "c")})});
    EXPECT_TRUE(card("a")->getIsFighting());
    EXPECT_FALSE(card("b")->getIsFighting());

    role_->PVPPatrolingTime = 60;
    setTeams({teamUnit(1, {}), teamUnit(2, {position(1, "b")}), teamUnit(3, {position(2, "c")})});
    EXPECT_FALSE(card("b")->getIsFighting());
    EXPECT_TRUE(card("c")->getIsFighting());

    role_->PVPPatrolingTime = 0;
    role_->PVPLootingTime = 60;
    setTeams({teamUnit(1, {position(1, "c")}), teamUnit(2, {position(1, "b")})});
    EXPECT_FALSE(card("a")->getIsFighting());
    EXPECT_TRUE(card("b")->getIsFighting());
    EXPECT_TRUE(card("c")->getIsFighting());
    EXPECT_EQ(hub()->getQueue(3), nullptr);

    hub()->getQueue(2)->isFight = false;
    EXPECT_FALSE(card("b")->getIsFighting());
    EXPECT_EQ(hub()->setDefaultQueueByGUID("t2"), hub()->getQueue(2));
    EXPECT_TRUE(card("b")->getIsFighting());
    EXPECT_FALSE(card("c")->getIsFighting());
    EXPECT_EQ(hub()->setDefaultQueueByGUID("t9"), nullptr);
    EXPECT_EQ(hub()->getDefaultQueueIndex(), 2);
}

TEST_F(Player, OwnsFormationsForOneNumberOfCards) {
    RZ::LoadAllFormationSetResponse response;
    response.formationIDs = {302, 301};
    hub()->setFormationDatas(RZFormationUserData::putDatasWithMessage(response));
    setTeams({teamUnit(1, {}), teamUnit(2, {})});
    ASSERT_NE(hub()->getDefaultformation(), nullptr);
    EXPECT_EQ(hub()->getDefaultformation()->resIDC, 301);
    EXPECT_EQ(hub()->getDefaultformation()->getPositionByIndex(1), 2);
    EXPECT_EQ(hub()->getDefaultformation()->getPositionByIndex(6), 0);

    EXPECT_EQ(hub()->addNewFormationWithId(303)->index, 0);
    EXPECT_EQ(hub()->getFormationDatas().size(), 1u);
    EXPECT_EQ(hub()->getDefaultformation(), nullptr);
}

TEST_F(Player, ComesBackToTheStageWhereHeFought) {
    RZ::RZUserData::clearSharedInstance();
    const auto stage = RZMapUserData::create();
    stage->resIDC = 44;
    RZZoneUserData::sharedInstance()->mapUserDatas = {stage};
    hub()->setRoleData(role_.get());
    EXPECT_EQ(RZZoneUserData::sharedInstance()->fightMapData, stage);
}

TEST_F(Player, IsReportedToTheHost) {
    RZ::RZUserData::clearSharedInstance();
    RZ::setGamePassportInfo(RZ::RZGamePassportInfo({.fId = "f", .serverSid = "7"}, {}, "灯下"));
    std::string report;
    engine::HostBridge::shared().setHandler([&](const std::string& message, const engine::Value& values) {
        report = message + ' ' + values["roleId"].asText() + ' ' + values["zoneName"].asText() + ' ' +
                 values["roleLevel"].asText() + ' ' + values["partyName"].asText();
    });
    engine::setLogSink([](std::string_view) {});
    hub()->setRoleData(role_.get());
    engine::setLogSink({});
    engine::HostBridge::shared().setHandler({});
    RZ::setGamePassportInfo({});
    EXPECT_EQ(report, "sendMUData f 灯下 5 varu");
}

TEST_F(Player, HasOneBag) {
    tables_.write("ItemInfo", "FID Name\n8 Soup\n9 Rope\n");
    RZItemUserData* early = hub()->getItemUserDataById(8);
    early->count = 1;
    RZ::LoadGameContainerDataResponse bag;
    bag.itemUnits = {{.guid = "rope", .cfgID = 9, .count = 2}, {.guid = "soup", .cfgID = 8, .count = 3}};
    for (int i = 0; i < 2; ++i) {
        hub()->setItemDatas(RZItemUserData::putDatasWithMessage(bag));
        bag.itemUnits[1].count = 99;
    }
    EXPECT_EQ(hub()->getItemUserDataByGuid("soup"), early);
    EXPECT_EQ(early->count, 3);
    EXPECT_EQ(hub()->getItemUserDataByGuid(""), nullptr);

    RZ::LoadGameFragmentsDataResponse fragments;
    fragments.itemUnits = {{.guid = "rope", .cfgID = 9, .count = 5}};
    for (int i = 0; i < 2; ++i) hub()->putFragmentsItemdataWithMessage(fragments);
    ASSERT_EQ(hub()->fragmentItemDatas.size(), 1u);
    EXPECT_EQ(hub()->getItemUserDataById(9)->count, 5);
}

TEST_F(Player, SeesTheShopChange) {
    tables_.write("ItemInfo", "FID Name\n8 Soup\n");
    tables_.write("ShopInfo", "FID Showoder ItemID\n1 3 8\n2 1 8\n3 2 8\n");
    RZ::LoadShopListResponse list;
    list.ShopUnitss = {{.shopId = 1, .buyTimes = 4}, {.shopId = 2}};
    hub()->putShopUserDatasWithMessage(list);
    const auto update = [&](int type, int id) {
        RZ::UpdateShopResponse response;
        response.updateType = static_cast<std::uint8_t>(type);
        response.shopId = id;
        hub()->putUpdateShopUserDatasWithMessage(response);
    };
    update(2, 1);
    EXPECT_TRUE(hub()->getShopUserDataById(1)->isUndercarriage);
    update(1, 1);
    update(1, 3);
    EXPECT_FALSE(hub()->getShopUserDataById(1)->isUndercarriage);
    std::string order;
    for (const auto& entry : hub()->shopItems) order += std::to_string(entry->resIDC);
    EXPECT_EQ(order, "231");
}

TEST_F(Player, SeesTheArenaInSeveralParts) {
    const auto put = [&](int times, std::vector<int> ranks) {
        RZ::LoadAllianceRankResponse response;
        response.times = times;
        response.score = times * 10;
        for (const int rank : ranks) {
            response.allianceRanks.push_back({.rank = rank, .status = static_cast<std::uint8_t>(rank == 4 ? 3 : 0)});
        }
        return hub()->putAllianceRankUserDatasWithMessage(response);
    };
    const auto state = [&] {
        std::string text = std::to_string(hub()->challengeTimes) + ':' + std::to_string(hub()->myRankNumber) + ':';
        for (const auto& line : hub()->allianceRankDatas) text += std::to_string(line->rank);
        return text;
    };
    EXPECT_FALSE(put(5, {1, 4}));
    EXPECT_EQ(state(), "5:4:41");
    EXPECT_FALSE(put(-100, {3}));
    EXPECT_EQ(state(), "5:4:431");
    EXPECT_TRUE(put(3, {}));
    EXPECT_EQ(state(), "3:4:431");
    EXPECT_FALSE(put(2, {7}));
    EXPECT_EQ(state(), "2:4:7");
}

TEST_F(Player, SeesOnTheButtonsHowMuchIsNew) {
    const std::pair<const char*, void (RZ::RZUserData::*)(int)> numbers[] = {
        {"itemNumber", &RZ::RZUserData::setNewItemCount},
        {"missonNumber", &RZ::RZUserData::setNewMissionCount},
        {"noticeNumber", &RZ::RZUserData::setNewNoticeCount},
    };
    for (const auto& [key, set] : numbers) {
        Badge badge;
        RZControlButtonNumberManager::sharedInstance()->setControler(key, &badge, 0);
        (hub()->*set)(3);
        EXPECT_EQ(badge.count, 3) << key;
        (hub()->*set)(-1);
        EXPECT_EQ(badge.count, 0) << key;
    }
}

TEST_F(Player, TakesTheNewsOfTheServer) {
    const auto hear = [](auto response) { hub()->process(&response); };
    const auto count = [&](int tag, int value) {
        RZ::UpdateNumbericValueResponse response;
        response.tag = static_cast<std::int16_t>(tag);
        response.value = value;
        hear(response);
    };
    count(21, 2);
    count(20, 5);
    EXPECT_EQ(role_->mainSceneType, 2);

    role_->PVPLootingTime = 60;
    RZ::EndLootResultResponse looted;
    looted.cdTime = -1;
    hear(looted);
    EXPECT_EQ(role_->PVPLootingTime, 0);

    RZ::AnnounceResponse news;
    news.content = "x";
    hear(news);
    EXPECT_FALSE(hub()->isReadAnnounce);
    hear(RZ::AnnounceResponse());
    EXPECT_TRUE(hub()->isReadAnnounce);

    for (const auto& [type, id] : {std::pair(1, 7), {1, 8}, {1, 7}, {2, 7}, {2, 9}, {3, 8}}) {
        RZ::UpdateMissionFunctionIDResponse response;
        response.updateType = static_cast<std::uint8_t>(type);
        response.functionID = id;
        hear(response);
    }
    EXPECT_EQ(hub()->missionFunctions, (std::vector{8, 7}));

    for (const int days : {2, 5}) {
        RZ::ContinueLoginAwardViewResponse award;
        award.recieveDays = days;
        award.itemUnits = {{.type = 1, .itemID = 1, .count = days}};
        hear(award);
        EXPECT_EQ(hub()->canTurnCardNumber, std::min(days, 3));
        ASSERT_EQ(hub()->continueLoginAwardItems.size(), 1u);
        EXPECT_EQ(hub()->continueLoginAwardItems[0]->count, days);
    }
}

TEST_F(Player, LeavesATeamToTheScreenThatHasChangedItAlready) {
    setTeams({teamUnit(1, {position(1, "a")})});
    RZ::UpdateQueueDataResponse response;
    response.isSuccess = true;
    response.queueUnit = teamUnit(1, {position(1, "b")});
    response.processMessage();
    hub()->process(&response);
    EXPECT_TRUE(hub()->getQueue(1)->containOf(card("a")));
}

TEST_F(Player, TakesWhatScreensAskFor) {
    RZ::ReincarnateInitResultResponse reincarnation;
    reincarnation.reqFreeTimes = 2;
    reincarnation.cardIDs = {"a", "nobody"};
    reincarnation.endCardIDs = {"b"};
    hub()->putReincarnateInitDataWithMessage(reincarnation);
    EXPECT_EQ(role_->freeReincarnate, 2);
    EXPECT_TRUE(card("a")->isReincarnate && !card("a")->isReincarnateEnd);
    EXPECT_TRUE(card("b")->isReincarnate && card("b")->isReincarnateEnd);
    hub()->clearReincarnateData();
    EXPECT_FALSE(card("a")->isReincarnate || card("b")->isReincarnate || card("b")->isReincarnateEnd);

    tables_.write("InviteAward", "FID InviteNum\n1 10\n2 20\n");
    RZ::SetUpViewResponse invitations;
    invitations.keyCodeUtils = {{.statue = 2}, {.statue = 1}};
    for (int i = 0; i < 2; ++i) hub()->putInviteAwardUserDataWithMessage(invitations);
    ASSERT_EQ(hub()->inviteAwardDatas.size(), 2u);
    EXPECT_EQ(hub()->inviteAwardDatas[1]->getInviteNum(), 20);
    EXPECT_EQ(hub()->inviteAwardDatas[1]->status, 1);

    RZ::LockBoxAwardRecResponse box;
    box.isSuccess = true;
    box.itemUnits = {{.type = 1, .itemID = 1, .count = 1}};
    hub()->putOpenBoxItemsWithMessage(box);
    hub()->putOpenBoxItemsWithMessage({});
    EXPECT_EQ(hub()->openBoxItems.size(), 1u) << "a box that stayed shut";

    tables_.write("DrawoffCardStyle", "FID CostItem\n4 8\n");
    const auto pool = RZDrawoffUserData::create();
    pool->initWithIDC(4);
    hub()->setDrawoffDatas({pool});
    hub()->getItemUserDataById(8)->count = 6;
    EXPECT_EQ(pool->getItemCount(), 6);
}

TEST_F(Player, MayUseWhatIsOpen) {
    EXPECT_TRUE(hub()->getFunctionStatus(-1));
    EXPECT_TRUE(hub()->getFunctionStatus(70010000));
    EXPECT_FALSE(hub()->getFunctionStatus(70014000));
    hub()->addFunctionStatus(70014001);
    EXPECT_TRUE(hub()->getFunctionStatus(70014000));
}

TEST_F(Player, IsLedByTheMainMissionFirst) {
    tables_.write("MissionInfo", "FID QuestType UIArrow\n1 2 70,71\n2 1 72\n3 1\n");
    EXPECT_EQ(hub()->getCtrlMission(), nullptr);
    const auto lead = [&](int id) {
        RZ::MissionUnit unit;
        unit.guid = std::to_string(id);
        unit.cfgID = id;
        hub()->putMissionDataWithUnit(unit);
        return hub()->getCtrlMission()->resIDC;
    };
    EXPECT_EQ(lead(1), 1);
    EXPECT_EQ(lead(2), 2);
    EXPECT_TRUE(hub()->getMainMissionContainOfFuncID(72));
    EXPECT_EQ(lead(3), 1) << "the new main mission points nowhere";
    EXPECT_FALSE(hub()->getMainMissionContainOfFuncID(72));
    EXPECT_EQ(hub()->getCtrlMissionContainOfID(3), nullptr);
}

TEST(Role, AndCardsKnowTheServersNames) {
    const auto check = [](RZBaseUserData& record, const std::vector<const char*>& names) {
        for (std::size_t i = 0; i < names.size(); ++i) record.setValue(100 + static_cast<int>(i), names[i]);
        for (std::size_t i = 0; i < names.size(); ++i) {
            EXPECT_EQ(record.getIntValue(names[i]), 100 + static_cast<int>(i)) << names[i];
        }
    };
    check(*RZRoleUserData::create(), {"level",
                                      "vip",
                                      "coin",
                                      "unionDoller",
                                      "quantity",
                                      "exp",
                                      "expmax",
                                      "act",
                                      "actmax",
                                      "acttime",
                                      "energy",
                                      "energymax",
                                      "energytime",
                                      "missonNumber",
                                      "noticeNumber",
                                      "itemNumber",
                                      "bag1",
                                      "bag2",
                                      "cardcapacity",
                                      "mainSceneType",
                                      "mapinfoid",
                                      "PVPLootingTime",
                                      "PVPPatrolingTime"});
    check(*RZCardUserData::create(), {"quality",
                                      "growthtype",
                                      "rankmax",
                                      "rank",
                                      "levelmax",
                                      "level",
                                      "expmax",
                                      "exp",
                                      "hp",
                                      "hpmax",
                                      "attack",
                                      "defense",
                                      "intelligence",
                                      "agile",
                                      "hpadd",
                                      "attackadd",
                                      "defenseadd",
                                      "intelligenceadd",
                                      "agileadd",
                                      "combatpoweradd",
                                      "combatpower",
                                      "hppy",
                                      "attackpy",
                                      "defensepy",
                                      "intelligencepy",
                                      "agilepy",
                                      "combatpowerpy",
                                      "potentialitypy",
                                      "potentiality",
                                      "reincarnate",
                                      "cost"});
}

TEST(Role, WithoutALevelIsReportedAndLoaded) {
    const Tables tables;
    tables.write("UserUpgrade", "FID ExpHero\n5 640\n");
    const LogLines log;
    const auto role = RZRoleUserData::create();
    role->putDataWithMessage({});
    EXPECT_TRUE(log.mention("Invalid Role's level, Must >0."));
    EXPECT_EQ(role->expMax, 0);
    EXPECT_EQ(role->getMainCard(), nullptr);
}
