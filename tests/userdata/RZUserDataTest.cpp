#include "RZUserData.h"

#include "Component/RZControlButtonNumberManager.h"
#include "engine/base/Log.h"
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

struct CardBadge : RZNumberBadge {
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
    CardBadge badge;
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

TEST(Role, WithoutALevelIsReportedAndLoaded) {
    const Tables tables;
    tables.write("UserUpgrade", "FID ExpHero\n5 640\n");
    std::string log;
    engine::setLogSink([&](std::string_view line) { log += line; });
    const auto role = RZRoleUserData::create();
    role->putDataWithMessage({});
    engine::setLogSink({});
    EXPECT_NE(log.find("Invalid Role's level, Must >0."), std::string::npos);
    EXPECT_EQ(role->expMax, 0);
    EXPECT_EQ(role->getMainCard(), nullptr);
}
