/*
 * Feeds server messages to the game's user data with hear() and checks what the player, teams,
 * bag, shop, missions and awards hold afterwards. Small builder functions make the messages; the
 * fixture Player first writes tables and then delivers a role message, so its tests begin from the
 * same known player. The user data is shared and outlives a test, so it has to be cleared before
 * the next one. Tests of the login itself use plain TEST, because the fixture would already have
 * loaded a role. Several tests deliver a message twice or in parts, since objects, read marks and
 * counts have to survive a second load.
 */
#include "UserData/RZUserData.h"

#include "Login/RZGamePassportInfo.h"
#include "Protocol/AnnounceResponse.h"
#include "Protocol/ContinueLoginAwardViewResponse.h"
#include "Protocol/DrawableCardListResponse.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/LoadAllFormationSetResponse.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/LoginAwardViewResponse.h"
#include "Protocol/ReincarnateInitResultResponse.h"
#include "Protocol/SetUpViewResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "Protocol/UpdateMissionFunctionIDResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Protocol/UpdateQueueDataResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Filing.h"
#include "UserData/News.h"
#include "UserData/PlayerState.h"
#include "UserData/RZZoneUserData.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "tests/support/Hear.h"
#include "tests/support/LogLines.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <limits>

namespace {

// The row becomes resID, which the tests match with FID in CardPropInfo. The power goes in as the
// property "combatpower" and not as a field of its own, so a card built without a power has 0
// there.
RZ::CardUnit cardUnit(const std::string& guid, int row = 1, int power = 0) {
    RZ::CardUnit unit;
    unit.guid = guid;
    unit.resID = row;
    unit.propUnits.emplace_back().name = "combatpower";
    unit.propUnits.back().value = power;
    return unit;
}

// Builds on cardUnit, so back() refers to "level" only after the second emplace_back; before that
// it is still "combatpower". The hero's power stays 0 unless a test sets it.
RZ::CardUnit heroUnit(const std::string& guid, int level) {
    RZ::CardUnit unit = cardUnit(guid, 12010003);
    unit.isMainCard = true;
    unit.propUnits.emplace_back().name = "level";
    unit.propUnits.back().value = level;
    return unit;
}

// Places in messages count from 1, while RZQueueUserData::getCardByIndex counts from 0: position 3
// is read back as index 2. Tests also pass 0 and 6 to try places that a team doesn't have.
RZ::PositionUnit position(int index, const std::string& card) {
    RZ::PositionUnit unit;
    unit.index = static_cast<std::uint8_t>(index);
    unit.cardID = card;
    return unit;
}

// The guid and the formation follow from the index: team 1 is "t1" with formation 301, team 2 is
// "t2" with 302. Indexes 1 to 3 thus match the rows that the fixture writes to FormationInfo.
RZ::QueueUnit teamUnit(int index, std::vector<RZ::PositionUnit> cards, std::vector<RZ::PositionUnit> replacers = {}) {
    RZ::QueueUnit unit;
    unit.guid = "t" + std::to_string(index);
    unit.index = static_cast<std::uint8_t>(index);
    unit.formationID = 300 + index;
    unit.positionUnits = std::move(cards);
    unit.replacerPositionUnits = std::move(replacers);
    return unit;
}

RZ::LoadGameRoleDataResponse roleMessage() {
    RZ::LoadGameRoleDataResponse response;
    response.guid = "role";
    response.propUnits.emplace_back().name = "level";
    response.propUnits.back().value = 5;
    // The guid "a" comes twice, first on row 1 with power 500 and last on row 2 with power 0. The
    // tests expect the first entry to win, so these five units make four cards.
    response.cardUnits = {cardUnit("a", 1, 500), cardUnit("b", 1, 900), cardUnit("c", 1, 70), heroUnit("h", 5),
                          cardUnit("a", 2)};
    response.isAtWar = true;
    response.mapInfoID = 44;
    return response;
}

// The default team is "t1" whatever units are passed. With an empty list, that guid belongs to no
// team in the message.
RZ::LoadGameQueueDataResponse teamsMessage(std::vector<RZ::QueueUnit> units) {
    RZ::LoadGameQueueDataResponse response;
    response.queueUnits = std::move(units);
    response.defaultQueueUID = "t1";
    return response;
}

// Status 1 stands for a mission that is still running; the tests treat 2 and 3 as ended. The guid
// is the id as text, so two units with the same id describe the same mission.
RZ::MissionUnit missionUnit(int id, int status = 1, bool isRead = false) {
    RZ::MissionUnit unit;
    unit.guid = std::to_string(id);
    unit.cfgID = id;
    unit.status = static_cast<std::uint8_t>(status);
    unit.isRead = isRead;
    return unit;
}

/// A player on a map, with the cards a, b and c, whose power is 500, 900 and 70, and with the hero h.
class Player : public testing::Test {
protected:
    // The tables have to be written before the role is heard, because loading the role looks up
    // rows: its level 5 finds the 640 in UserUpgrade that becomes expMax.
    void SetUp() override {
        // Rows 1 and 3 share name, type and Feed, and the tests use row 3 as the evolved form of
        // row 1. Row 2 differs in type and Feed, and gaining a card of it doesn't raise
        // newCardCount.
        tables_.write("CardPropInfo",
                      "FID Name CardType Feed\n1 古尔塔 2 1\n2 矿石 7 0\n3 古尔塔 2 1\n12010003 芬恩 5 12010003\n");
        tables_.write("CardUnited", "FID CardD\n");
        tables_.write("UserUpgrade", "FID ExpHero\n5 640\n");
        // Formations 301 and 302 have the same MaxUnitCount, so they can stand side by side.
        // Formation 303 has 5 and is the larger one that replaces them.
        tables_.write("FormationInfo", "FID MaxUnitCount Number1 Number5\n301 3 2 1\n302 3 1 2\n303 5 1 1\n");
        hear(roleMessage());
    }
    // gtest also runs this after a fatal ASSERT, so a test that stops early doesn't leave its
    // cards to the next one.
    void TearDown() override { RZ::RZUserData::clearSharedInstance(); }

    // Returns null for a card that the player doesn't own. The pointer doesn't keep the card
    // alive, so tests that look at a card after its removal hold it in an engine::Ref.
    static RZCardUserData* card(const char* guid) { return RZ::player().getCardUserData(guid); }

    // A member, so that a test can add further tables, such as ItemInfo, before it delivers the
    // messages that need them.
    Tables tables_;
};

}  // namespace

TEST(MessageHandlers, NoMessageHasTwoHandlers) {
    // Whatever mergeFilings writes to the log while it is captured fails the test, so a second
    // handler for a message has to be logged to be noticed here.
    const LogLines log;
    RZ::mergeFilings();
    EXPECT_EQ(log.text(), "");
}

TEST_F(Player, HasTheRoleThatTheServerSent) {
    EXPECT_EQ(RZ::player().expMax, 640);
    EXPECT_EQ(RZ::player().cardUserDatas.size(), 4u);
    EXPECT_EQ(card("a")->resIDC, 1);
    EXPECT_EQ(RZ::player().getMainCard(), card("h"));
    // The hero is the fourth card in the message, so the 2 isn't his place in that list.
    EXPECT_EQ(RZ::player().getMainCardIndex(), 2);
    // The role was already loaded as being at war. Setting the same state again must keep map 44;
    // leaving the war is what clears the map and the two box counters.
    RZ::player().setIsAtWar(true);
    EXPECT_EQ(RZ::player().mapInfoID, 44);
    RZ::player().bag1 = RZ::player().bag2 = 1;
    RZ::player().setIsAtWar(false);
    EXPECT_EQ(RZ::player().mapInfoID, 0);
    EXPECT_EQ(RZ::player().bag1 + RZ::player().bag2, 0) << "the next stage would begin with the boxes of this one";
}

TEST_F(Player, LoadingAgainUpdatesTheSameObjects) {
    const RZRoleUserData* role = &RZ::player();
    // The Ref keeps card b alive after the player has lost it; otherwise reading lost->roleData
    // below would touch a destroyed object.
    const engine::Ref<RZCardUserData> kept = card("a"), lost = card("b");
    RZ::LoadGameRoleDataResponse response = roleMessage();
    response.propUnits.emplace_back().name = "coin";
    response.propUnits.back().value = 12;
    std::erase_if(response.cardUnits, [](const RZ::CardUnit& unit) { return unit.guid == "b"; });
    response.cardUnits.push_back(cardUnit("n"));
    hear(response);
    // The checks for lost cards come after the teams message, because further cards may still
    // arrive between the role and the teams.
    hear(teamsMessage({}));
    EXPECT_EQ(&RZ::player(), role);
    EXPECT_EQ(RZ::player().coin, 12);
    EXPECT_EQ(card("a"), kept.get());
    EXPECT_EQ(card("b"), nullptr);
    EXPECT_EQ(lost->roleData, nullptr);
    // The cards a, c and h were known before, so n alone counts as new. Cards of the very first
    // load don't count either.
    EXPECT_TRUE(card("n")->isNew);
    EXPECT_EQ(RZ::player().newCardCount, 1);
    EXPECT_EQ(RZ::player().getMainCard(), card("h"));
}

/// A message has a limited length, so the role comes with only some of the player's cards if he has many.
TEST_F(Player, LoadingAgainKeepsCardsThatComeInAnotherMessage) {
    const engine::Ref<RZCardUserData> known = card("b"), lost = card("c");
    RZ::LoadGameRoleDataResponse response = roleMessage();
    // This time the role brings the hero alone. Card b follows in the second message and has to
    // remain the same object, while c comes in neither message and has to be dropped.
    response.cardUnits = {heroUnit("h", 5)};
    response.mainSceneType = 1;  // he is on a stage
    RZ::UpdateCardsResponse rest;
    rest.updateType = 1;
    // Card a returns on row 3 instead of row 1. It keeps its guid but counts as new because it has
    // evolved; b merely changes its power from 900 to 950.
    rest.addCardUnits = {cardUnit("b", 1, 950), cardUnit("a", 3)};
    // The second pass repeats the same three messages. It would show a count of new cards that
    // grows to 2, or a card b that is created anew and no longer equals the one held from before.
    for (int time = 1; time <= 2; ++time) {
        hear(response);
        hear(rest);
        hear(teamsMessage({teamUnit(1, {position(1, "b")})}));
        EXPECT_EQ(RZ::teams().getQueue(1)->getCards().front(), known) << time;
        EXPECT_EQ(known->combatPower, 950);
        EXPECT_EQ(RZ::player().cardUserDatas.size(), 3u);
        EXPECT_EQ(card("a")->resIDC, 3);
        EXPECT_EQ(lost->roleData, nullptr);
        EXPECT_EQ(RZ::player().newCardCount, 1) << "only the evolved card is new";
        EXPECT_TRUE(RZ::player().hasHome()) << "he can't go home any more";
    }
}

TEST_F(Player, GainsCardsAndLosesThem) {
    RZ::UpdateCardsResponse gains;
    gains.updateType = 1;
    // Four cards are sent, but a is already owned, so 4 + 3 = 7. Of the three added, n1 and n2
    // count as new and the card on row 2 doesn't.
    gains.addCardUnits = {cardUnit("n1"), cardUnit("ore", 2), cardUnit("a"), cardUnit("n2")};
    hear(gains);
    EXPECT_EQ(RZ::player().cardUserDatas.size(), 7u);
    EXPECT_EQ(RZ::player().newCardCount, 2);

    const engine::Ref<RZCardUserData> shown = card("n1");
    RZ::UpdateCardsResponse losses;
    losses.updateType = 2;
    // Three of these four exist, so 7 - 3 = 4 cards remain, and the unknown guid is ignored. Since
    // n1 was still new, its loss also lowers newCardCount from 2 to 1.
    losses.deleteCardUIDs = {"n1", "ore", "b", "nobody"};
    hear(losses);
    EXPECT_EQ(RZ::player().cardUserDatas.size(), 4u);
    EXPECT_EQ(RZ::player().newCardCount, 1);
    // A removed card that something else still holds has to stay readable; it just no longer
    // points to the role.
    EXPECT_EQ(shown->getName(), "古尔塔");
    EXPECT_EQ(shown->roleData, nullptr);
}

TEST_F(Player, AHeroCardThatThePlayerAlreadyHasDoesntReplaceTheHero) {
    RZ::UpdateCardsResponse gains;
    gains.updateType = 1;
    // The unit claims to be a main card at level 99, but its guid is already owned. Neither the
    // hero nor the role's level 5 may change.
    gains.addCardUnits = {heroUnit("a", 99)};
    hear(gains);
    EXPECT_EQ(RZ::player().getMainCard(), card("h"));
    EXPECT_EQ(RZ::player().level, 5);

    // An unknown guid makes the difference: h2 is a new card, so it becomes the hero and its level
    // 12 becomes the level of the role.
    gains.addCardUnits = {heroUnit("h2", 12)};
    hear(gains);
    EXPECT_EQ(RZ::player().getMainCard(), card("h2"));
    EXPECT_EQ(RZ::player().level, 12);
}

TEST_F(Player, CardsOfATeamStandInThePlacesThatTheServerSent) {
    // Among the main cards, places 0 and 6 are out of range and "gone" isn't owned, which leaves a
    // and c. With the reserves b and h the team has four cards.
    hear(teamsMessage(
        {teamUnit(1, {position(1, "a"), position(3, "c"), position(0, "h"), position(6, "h"), position(5, "gone")},
                  {position(1, "b"), position(2, "h")})}));
    card("h")->combatPower = 30;
    RZQueueUserData* team = RZ::teams().getQueue(1);
    EXPECT_EQ(team->getCardByIndex(RZQueueTypeEnum::MainCard, 2), card("c"));
    EXPECT_EQ(team->getCardByIndex(RZQueueTypeEnum::Replacer, 0), card("b"));
    EXPECT_EQ(team->getCardByIndex(RZQueueTypeEnum::MainCard, 5), nullptr);
    EXPECT_EQ(team->countOfCards(), 4);
    // The sum takes in a, the hero and c. The 900 of b, who is in reserve, stays out.
    EXPECT_EQ(team->getCombatPower(), 500 + 30 + 70);
    // Changes the id of a card that is already in the team. The team has to compare with the
    // card's present id, so "knight" is found and "b" no longer is.
    card("b")->setValue("knight", "id");
    EXPECT_TRUE(team->containOfCardId("knight"));
    EXPECT_FALSE(team->containOfCardId("b"));
}

TEST_F(Player, ATeamCantContainACardAndItsEvolvedForm) {
    RZ::LoadGameRoleDataResponse role = roleMessage();
    role.cardUnits.push_back(cardUnit("evolved", 3));
    hear(role);
    hear(teamsMessage({teamUnit(1, {position(1, "evolved"), position(2, "h")})}));
    const RZQueueUserData& team = *RZ::teams().getQueue(1);
    // Without a place the card would be an addition, and place 2 would put it beside its evolved
    // form; both are refused. Place 1 is allowed because the evolved form would leave the team.
    // These places count from 1, as in the messages.
    EXPECT_FALSE(team.canTake(*card("a")));
    EXPECT_FALSE(team.canTake(*card("a"), 2));
    EXPECT_TRUE(team.canTake(*card("a"), 1)) << "the card can't replace its own evolved form";
}

TEST_F(Player, CardsOfTeamsThatAreAwayCountAsFighting) {
    hear(teamsMessage(
        {teamUnit(1, {position(1, "a")}), teamUnit(2, {position(1, "b")}), teamUnit(3, {position(2, "c")})}));
    // The role is at war, which concerns team 1 here, so a fights while b in team 2 doesn't.
    EXPECT_TRUE(card("a")->getIsFighting());
    EXPECT_FALSE(card("b")->getIsFighting());

    // A running patrol time makes the cards of team 3 count as fighting, and those of team 2 not.
    RZ::player().PVPPatrolingTime = 60;
    hear(teamsMessage({teamUnit(1, {}), teamUnit(2, {position(1, "b")}), teamUnit(3, {position(2, "c")})}));
    EXPECT_FALSE(card("b")->getIsFighting());
    EXPECT_TRUE(card("c")->getIsFighting());

    RZ::player().PVPPatrolingTime = 0;
    // A running looting time does the same for team 2. Team 1 is still at war, so c now fights
    // there, while a is in no team and is free again.
    RZ::player().PVPLootingTime = 60;
    hear(teamsMessage({teamUnit(1, {position(1, "c")}), teamUnit(2, {position(1, "b")})}));
    EXPECT_FALSE(card("a")->getIsFighting());
    EXPECT_TRUE(card("b")->getIsFighting());
    EXPECT_TRUE(card("c")->getIsFighting());
    // Team 3 isn't in the latest message, so it has to be gone and not kept from the one before.
    EXPECT_EQ(RZ::teams().getQueue(3), nullptr);

    // While a team is away, cards that join it or become its reserves also count as away until the team comes home.
    RZ::UpdateQueueDataResponse change;
    change.isSuccess = true;
    change.queueUnit = teamUnit(1, {position(1, "a")}, {position(1, "c")});
    hear(change);
    EXPECT_TRUE(card("a")->getIsFighting() && card("c")->getIsFighting());
    change.isSuccess = false;
    change.queueUnit = teamUnit(1, {});
    hear(change);
    EXPECT_TRUE(card("a")->getIsFighting()) << "a refused change was stored";
    // The end of the war has to free the main card a and the reserve c without another teams
    // message.
    RZ::player().setIsAtWar(false);
    EXPECT_FALSE(card("a")->getIsFighting() || card("c")->getIsFighting());
    EXPECT_EQ(RZ::teams().setDefaultQueueByGUID("t2"), RZ::teams().getQueue(2));
    // An unknown guid gives null and leaves the default team as it was, so the index is still 2.
    EXPECT_EQ(RZ::teams().setDefaultQueueByGUID("t9"), nullptr);
    EXPECT_EQ(RZ::teams().getDefaultQueueIndex(), 2);
}

TEST_F(Player, ALargerFormationReplacesTheSmallerOnes) {
    RZ::LoadAllFormationSetResponse response;
    // Formation 999 isn't in the table and is skipped. Although 302 comes before 301, the default
    // is 301, the formation of the default team t1.
    response.formationIDs = {999, 302, 301};
    hear(response);
    hear(teamsMessage({teamUnit(1, {}), teamUnit(2, {})}));
    ASSERT_NE(RZ::teams().getDefaultformation(), nullptr);
    EXPECT_EQ(RZ::teams().getDefaultformation()->resIDC, 301);
    // Index 1 reads the 2 from column Number1 of row 301. Index 6 has no column in the table and
    // gives 0.
    EXPECT_EQ(RZ::teams().getDefaultformation()->getPositionByIndex(1), 2);
    EXPECT_EQ(RZ::teams().getDefaultformation()->getPositionByIndex(6), 0);

    EXPECT_EQ(RZ::teams().addNewFormationWithId(999), nullptr);
    EXPECT_EQ(RZ::teams().getFormationDatas().size(), 2u) << "a formation that the tables lack replaced the others";
    // Its 5 units exceed the 3 of both 301 and 302, so 303 removes the two, takes index 0 and
    // becomes the default.
    EXPECT_EQ(RZ::teams().addNewFormationWithId(303)->index, 0);
    EXPECT_EQ(RZ::teams().getFormationDatas().size(), 1u);
    EXPECT_EQ(RZ::teams().getDefaultformation()->resIDC, 303) << "the larger formation isn't the default one";
}

/// A server may send the login's messages in any order.
TEST(Login, MessagesMayComeInAnyOrder) {
    const Tables tables;
    tables.write("CardPropInfo", "FID Name\n1 古尔塔\n");
    tables.write("CardUnited", "FID CardD\n");
    tables.write("FormationInfo", "FID MaxUnitCount\n301 3\n302 3\n");
    tables.write("ZoneInfo", "FID FatherID\n100 0\n101 100\n");
    // Row 44 is the mapInfoID of roleMessage, and its map point 101 is the zone inside 100. The
    // fight map therefore needs both the role and the zones, whichever comes first.
    tables.write("ZoneMapInfo", "FID BattleMapPointID Level\n44 101 1\n");
    RZ::LoadGameZoneDataResponse zones;
    zones.worldZones.resize(1);
    zones.worldZones[0].resID = 100;
    zones.worldZones[0].subZones.resize(1);
    zones.worldZones[0].subZones[0].resID = 101;
    RZ::LoadAllFormationSetResponse formations;
    formations.formationIDs = {302, 301};
    std::vector<std::function<void()>> messages{
        [&] { hear(zones); },
        [] { hear(roleMessage()); },
        [&] { hear(formations); },
        [] { hear(teamsMessage({teamUnit(1, {position(1, "a")})})); },
    };
    // Tries four rotations, not all 24 orders. Order 0 is zones, role, formations, teams; order 1
    // starts with the role and ends with the zones. Each message thus comes first once and last
    // once.
    for (int order = 0; order < 4; ++order) {
        for (const auto& message : messages) message();
        EXPECT_TRUE(RZ::player().getCardUserData("a")->getIsFighting()) << order;
        EXPECT_EQ(RZ::teams().getDefaultformation()->resIDC, 301) << order;
        ASSERT_TRUE(RZZoneUserData::sharedInstance()->fightMapData) << order;
        std::ranges::rotate(messages, messages.begin() + 1);
        // Without this the next order would find the data of the last one, and a message that
        // comes too early would go unnoticed.
        RZ::RZUserData::clearSharedInstance();
    }
}

TEST(Login, ALoginWithoutARoleLeavesThePlayerEmpty) {
    const LogLines log;
    hear(RZ::LoadGameRoleDataResponse());
    // No role data is stored, yet RZ::player() can still be called and gives an empty role with 0
    // coins and no hero.
    EXPECT_FALSE(RZ::RZUserData::sharedInstance()->getRoleData());
    EXPECT_EQ(RZ::player().coin, 0);
    EXPECT_EQ(RZ::player().getMainCard(), nullptr);
    RZ::RZUserData::clearSharedInstance();
}

TEST_F(Player, IsReportedToTheHost) {
    // SetUp has already loaded a role. Clearing it makes the message below the first login of an
    // empty player, with the passport set beforehand.
    RZ::RZUserData::clearSharedInstance();
    RZ::setGamePassportInfo(RZ::RZGamePassportInfo({.fId = "f", .serverSid = "7"}, {}, "灯下"));
    std::string report;
    engine::HostBridge::shared().setHandler([&](const std::string& message, const engine::Value& values) {
        report = message + ' ' + values["roleId"].asText() + ' ' + values["zoneName"].asText() + ' ' +
                 values["roleLevel"].asText() + ' ' + values["partyName"].asText();
    });
    engine::setLogSink([](std::string_view) {});
    hear(roleMessage());
    engine::setLogSink({});
    // The handler refers to the local report, so it has to be removed before this test returns.
    engine::HostBridge::shared().setHandler({});
    RZ::setGamePassportInfo({});
    // The roleId in the report is the passport's "f" and not the role's guid "role". The zone name
    // comes from the passport too, and the 5 is the role's level.
    EXPECT_EQ(report, "sendMUData f 灯下 5 varu");
}

TEST_F(Player, TheBagMatchesTheServersData) {
    tables_.write("ItemInfo", "FID Name\n8 Soup\n9 Rope\n");
    // Asks for the item before the server has listed it. The entry obtained this way has to be the
    // one that later receives the guid "soup".
    RZItemUserData* early = RZ::bag().getItemUserDataById(8);
    early->count = 1;
    RZ::LoadGameContainerDataResponse bag;
    bag.itemUnits = {{.guid = "rope", .cfgID = 9, .count = 2}, {.guid = "soup", .cfgID = 8, .count = 3}};
    hear(bag);
    EXPECT_TRUE(RZ::bag().getItemUserDataByGuid("soup") == early) << "the soup has got a second entry in the bag";
    EXPECT_EQ(early->count, 3);
    hear(RZ::LoadGameContainerDataResponse());
    EXPECT_EQ(early->count, 0) << "the bag still counts an item that the server no longer lists";
    hear(bag);
    // Looking for an empty guid has to find nothing, and not some entry that hasn't been given a
    // guid.
    EXPECT_EQ(RZ::bag().getItemUserDataByGuid(""), nullptr);

    RZ::LoadGameFragmentsDataResponse fragments;
    // The rope is now listed among the fragments with 5. Hearing the list twice must leave one
    // entry, and an empty bag list afterwards must not reset it, since that list doesn't speak for
    // fragments.
    fragments.itemUnits = {{.guid = "rope", .cfgID = 9, .count = 5}};
    for (int i = 0; i < 2; ++i) hear(fragments);
    ASSERT_EQ(RZ::bag().fragmentItemDatas.size(), 1u);
    EXPECT_EQ(RZ::bag().getItemUserDataById(9)->count, 5);
    hear(RZ::LoadGameContainerDataResponse());
    EXPECT_EQ(RZ::bag().getItemUserDataById(9)->count, 5) << "fragments were lost because the bag doesn't list them";
}

TEST_F(Player, TheAmountsOfMoneyComeFromTheRoleAndNotFromTheBag) {
    tables_.write("ItemInfo", "FID Name\n30014401 金币\n30017001 联盟币\n30016001 训练丸\n");
    const auto ofRole = [](std::vector<std::pair<const char*, int>> values) {
        RZ::UpdateRolePropResponse change;
        for (const auto& [name, value] : values) {
            change.propUnits.emplace_back().name = name;
            change.propUnits.back().value = value;
        }
        hear(change);
    };
    // Compares each amount in two places, the field of the role and the count that the bag gives
    // for the matching item, so the two can't drift apart unnoticed.
    const auto has = [](int coins, int allianceCoins, int pills) {
        const RZRoleUserData& role = RZ::player();
        EXPECT_EQ(std::tie(role.coin, role.unionDoller, role.quantity), std::tie(coins, allianceCoins, pills));
        const auto count = [](int item) { return RZ::Bag::countOf(*RZ::bag().getItemUserDataById(item)); };
        EXPECT_EQ(std::tuple(count(30014401), count(30017001), count(30016001)),
                  std::tuple(coins, allianceCoins, pills));
    };
    EXPECT_TRUE(RZ::findByIDC(RZ::bag().getItemDatas(), 30016001)) << "the bag doesn't list the pills";
    // "cash" and "coin" both set the role's coin: here it becomes 50, and further down "coin"
    // replaces that with 20.
    ofRole({{"cash", 50}, {"unionDoller", 6}, {"quantity", 7}});
    has(50, 6, 7);
    RZ::LoadGameContainerDataResponse bag;
    RZ::UpdateContainerItemResponse change;
    // The server claims 30 of each item, first in single updates and then in a full list. Both
    // have to be ignored for these three items, so the amounts stay 50, 6 and 7.
    for (const int item : {30014401, 30017001, 30016001}) {
        change.addItemUnit = {.guid = std::to_string(item), .cfgID = item, .count = 30};
        hear(change);
        bag.itemUnits.push_back(change.addItemUnit);
    }
    hear(bag);
    has(50, 6, 7);
    ofRole({{"coin", 20}});
    has(20, 6, 7);
    // The amounts reach up to the largest int, so neither the role nor the bag may narrow them or
    // add to them on the way.
    ofRole({{"coin", 1'500'000'000}, {"unionDoller", INT32_MAX}});
    has(1'500'000'000, INT32_MAX, 7);
}

TEST_F(Player, TheShopOffersMatchTheServersData) {
    tables_.write("ItemInfo", "FID Name\n8 Soup\n");
    tables_.write("ShopInfo", "FID Showoder ItemID\n1 3 8\n2 1 8\n3 2 8\n");
    RZ::LoadShopListResponse list;
    // Offer 3 is in the table but not in this list; it arrives later by an update.
    list.ShopUnitss = {{.shopId = 1, .buyTimes = 4}, {.shopId = 2}};
    hear(list);
    const auto update = [&](int type, int id) {
        RZ::UpdateShopResponse response;
        response.updateType = static_cast<std::uint8_t>(type);
        response.shopId = id;
        hear(response);
    };
    // Type 2 takes offer 1 down but keeps its entry with a mark. Type 1 puts it up again, and for
    // offer 3 it adds an entry.
    update(2, 1);
    EXPECT_TRUE(RZ::shop().getShopUserDataById(1)->isUndercarriage);
    update(1, 1);
    update(1, 3);
    EXPECT_FALSE(RZ::shop().getShopUserDataById(1)->isUndercarriage);
    std::string order;
    for (const auto& entry : RZ::shop().shopItems) order += std::to_string(entry->resIDC);
    // The offers are sorted by Showoder: offer 2 has 1, offer 3 has 2 and offer 1 has 3. The late
    // offer 3 therefore has to go into the middle and not to the end.
    EXPECT_EQ(order, "231");
}

TEST_F(Player, TheLoginAwardsAreThoseInTheServersList) {
    tables_.write("LoginAward", "FID LoginDays\n3 30\n");
    RZ::LoginAwardViewResponse awards;
    awards.awardTypeUnits = {{.type = 3, .statue = 1}};
    hear(awards);
    ASSERT_EQ(RZ::awards().loginAwardDatas.size(), 1u);
    EXPECT_EQ(RZ::awards().loginAwardDatas[0]->getLoginDays(), 3);
}

TEST_F(Player, TheArenasRankingMayComeInSeveralParts) {
    // Status 3 marks the player's own line, which is rank 4 in these calls. The state text is the
    // challenge times, his own rank and then the listed ranks, the largest first.
    const auto put = [&](int times, std::vector<int> ranks) {
        RZ::LoadAllianceRankResponse response;
        response.times = times;
        response.score = times * 10;
        for (const int rank : ranks) {
            response.allianceRanks.push_back({.rank = rank, .status = static_cast<std::uint8_t>(rank == 4 ? 3 : 0)});
        }
        hear(response);
    };
    const auto state = [&] {
        std::string text =
            std::to_string(RZ::arena().challengeTimes) + ':' + std::to_string(RZ::arena().myRankNumber) + ':';
        for (const auto& line : RZ::arena().allianceRankDatas) text += std::to_string(line->rank);
        return text;
    };
    put(5, {1, 4});
    EXPECT_EQ(state(), "5:4:41");
    // The negative times mark a further part of the ranking: rank 3 is added to 4 and 1, and the
    // challenge times stay 5 instead of becoming -100.
    put(-100, {3});
    EXPECT_EQ(state(), "5:4:431");
    // A message without ranks updates the times alone. The next one has both times and a rank, so
    // it starts a new list, while his own rank 4 is kept.
    put(3, {});
    EXPECT_EQ(state(), "3:4:431");
    put(2, {7});
    EXPECT_EQ(state(), "2:4:7");
}

TEST_F(Player, NewMissionsAreCounted) {
    tables_.write("MissionInfo", "FID QuestType\n1 2\n2 5\n3 1\n4 2\n");
    RZ::LoadMissionDataResponse list;
    list.missionUnits = {missionUnit(1), missionUnit(2), missionUnit(3, 1, true), missionUnit(4, 2)};
    hear(list);
    EXPECT_EQ(RZ::missions().missionDatas.size(), 3u) << "a mission is listed that has ended";
    RZ::UpdateRolePropResponse role;
    role.propUnits.emplace_back().name = "missonNumber";
    // The role's property says 9, but the count has to come from the missions themselves: 1 and 2
    // are unread, 3 is read and 4 has ended.
    role.propUnits.back().value = 9;
    hear(role);
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 2);

    RZ::UpdateMissionDataResponse ended;
    ended.missionUnit = missionUnit(1, 2);
    hear(ended);
    RZ::missions().clearFinishedMissions();
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 1);
    // Mission 5 has no row in MissionInfo and still counts as new.
    ended.missionUnit = missionUnit(5);
    hear(ended);
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 2);
    RZ::missions().readMissions();
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 0);
    // Reading the missions sets the count to 0 but leaves the isNew mark of a mission in place, so
    // the two mustn't be taken for the same thing.
    EXPECT_TRUE(RZ::missions().getMissionById(2)->isNew);
    ended.missionUnit = missionUnit(2);
    hear(ended);
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 0) << "a mission counts as new, though he knew it already";
}

/// The server may send the missions in several lists, and a list without a request.
TEST_F(Player, OnlyAListThatTheGameHasAskedForReplacesTheMissions) {
    tables_.write("MissionInfo", "FID QuestType\n1 1\n2 5\n3 5\n4 5\n5 1\n");
    // Returns the missions with a space after each id and then the functions without one: "1 2 3
    // 78" means missions 1, 2 and 3 and functions 7 and 8.
    const auto load = [](std::vector<RZ::MissionUnit> units, int button) {
        RZ::LoadMissionDataResponse list;
        list.missionUnits = std::move(units);
        list.functionIDs = {button};
        hear(list);
        std::string ids;
        for (const auto& mission : RZ::missions().missionDatas) ids += std::to_string(mission->resIDC) + ' ';
        for (const int id : RZ::functions().missionFunctions) ids += std::to_string(id);
        return ids;
    };
    EXPECT_EQ(load({missionUnit(1)}, 7), "1 7");
    EXPECT_EQ(load({missionUnit(2), missionUnit(3)}, 8), "1 2 3 78");
    // The list adds to what is there: 3 has ended and is removed, 5 has ended and isn't added, and
    // function 8 isn't entered a second time.
    EXPECT_EQ(load({missionUnit(3, 3), missionUnit(4), missionUnit(5, 2)}, 8), "1 2 4 78");
    EXPECT_EQ(RZ::missions().mainMission->resIDC, 1) << "a mission that has ended replaced the current one";

    const RZMissionUserData* known = RZ::missions().getMissionById(4);
    RZ::missions().readMissions();
    // Sending this request is what lets the next mission list replace the old one. The list after
    // that is again a further part, so 4 joins 2.
    RZ::sendMsg(RZ::LoadGameRoleDataRequest());
    EXPECT_EQ(load({missionUnit(2)}, 9), "2 9");
    EXPECT_EQ(load({missionUnit(4)}, 9), "2 4 9");
    // Mission 4 is absent from the first part and returns with the second. It has to be the same
    // object, or the player would see a mission that he has read as new.
    EXPECT_EQ(RZ::missions().getMissionById(4), known);
    EXPECT_EQ(RZ::missions().getNewMissionCount(), 0);
    EXPECT_EQ(RZ::missions().mainMission, nullptr) << "a mission is current that the server no longer lists";
}

TEST_F(Player, TheMainMissionIsTheLatestUnfinishedOneIfThereIsOne) {
    tables_.write("MissionInfo", "FID QuestType\n1 1\n2 1\n3 1\n4 2\n");
    const struct {
        std::vector<RZ::MissionUnit> missions;
        int expected;
    } logins[] = {{{missionUnit(1), missionUnit(2), missionUnit(3, 2), missionUnit(4)}, 2},
                  {{missionUnit(1, 2), missionUnit(2, 3), missionUnit(4)}, 2}};
    for (const auto& [units, expected] : logins) {
        // Otherwise the second list would be added to the missions of the first login.
        RZ::RZUserData::clearSharedInstance();
        RZ::LoadMissionDataResponse list;
        list.missionUnits = units;
        hear(list);
        ASSERT_TRUE(RZ::missions().mainMission);
        EXPECT_EQ(RZ::missions().mainMission->resIDC, expected);
    }
}

TEST_F(Player, EachStoryThatThePlayerHasntFinishedIsToldOnce) {
    tables_.write("MissionInfo", "FID QuestType AcceptScript AwardScript\n1 1 11 12\n2 1 21 22\n");
    std::string told;
    RZ::setNewsListener([&](const RZ::News& news) {
        const auto* story = std::get_if<RZ::StoryToTell>(&news);
        if (!story) return;
        told += std::to_string(story->script) + ' ';
        // The listener records which status it has told. The loop below repeats status 1 twice
        // after the list, and the expected text still has each script once.
        story->mission->toldStatus = story->mission->status;
    });
    RZ::LoadMissionDataResponse list;
    list.missionUnits = {missionUnit(1), missionUnit(2)};
    // Script 21 is listed as finished, so accepting mission 2 tells nothing. Its AwardScript 22
    // isn't listed and is told when the status becomes 2.
    list.missionUnits[1].gutends = "21,";
    hear(list);
    RZ::UpdateMissionDataResponse progress;
    for (const int status : {1, 1, 2}) {
        // Works on a copy, so each update still carries the unit's gutends and the list keeps its
        // own status.
        for (RZ::MissionUnit unit : list.missionUnits) {
            unit.status = static_cast<std::uint8_t>(status);
            progress.missionUnit = unit;
            hear(progress);
        }
    }
    EXPECT_EQ(told, "11 12 22 ");
    // The listener refers to the local text, so it has to go before the test returns.
    RZ::setNewsListener({});
}

TEST_F(Player, UpdatesFromTheServerAreStored) {
    const auto count = [&](int tag, int value) {
        RZ::UpdateNumbericValueResponse response;
        response.tag = static_cast<std::int16_t>(tag);
        response.value = value;
        hear(response);
    };
    count(21, 2);
    // Tag 20 comes after tag 21 with another value, so the 2 below shows that it doesn't overwrite
    // the scene type.
    count(20, 5);
    count(13, 40);
    EXPECT_EQ(RZ::player().mainSceneType, 2);
    EXPECT_EQ(RZ::player().PVPPatrolingTime, 40);

    RZ::player().PVPLootingTime = 60;
    RZ::EndLootResultResponse looted;
    // A negative time has to end the looting at 0 and not be stored as it is.
    looted.cdTime = -1;
    hear(looted);
    EXPECT_EQ(RZ::player().PVPLootingTime, 0);

    RZ::AnnounceResponse news;
    news.content = "x";
    hear(news);
    EXPECT_FALSE(RZ::announcements().isReadAnnounce);
    RZ::announcements().isReadAnnounce = true;
    // The request covers one announcement: the next one with the same text belongs to the reload
    // and stays read, while the one after it counts as sent again.
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    hear(news);
    EXPECT_TRUE(RZ::announcements().isReadAnnounce)
        << "an announcement became unread because the game had loaded all data anew";
    hear(news);
    EXPECT_FALSE(RZ::announcements().isReadAnnounce) << "an announcement that the server has sent again counts as read";
    // An empty announcement leaves nothing to read, so it counts as read.
    hear(RZ::AnnounceResponse());
    EXPECT_TRUE(RZ::announcements().isReadAnnounce);

    for (const auto& [type, id] : {std::pair(1, 7), {1, 8}, {1, 7}, {2, 7}, {2, 9}, {3, 8}}) {
        RZ::UpdateMissionFunctionIDResponse response;
        response.updateType = static_cast<std::uint8_t>(type);
        response.functionID = id;
        hear(response);
    }
    // The result fits a list that keeps doubles: type 1 gives 7, 8, 7, type 2 takes out the first
    // 7, and neither the absent 9 nor type 3 changes anything.
    EXPECT_EQ(RZ::functions().missionFunctions, (std::vector{8, 7}));

    for (const int days : {2, 5}) {
        RZ::ContinueLoginAwardViewResponse award;
        award.recieveDays = days;
        award.itemUnits = {{.type = 1, .itemID = 1, .count = days}};
        hear(award);
        // The number of turns is limited to 3: 2 days give 2, and 5 days give 3. The items of the
        // second message replace those of the first.
        EXPECT_EQ(RZ::awards().canTurnCardNumber, std::min(days, 3));
        ASSERT_EQ(RZ::awards().continueLoginAwardItems.size(), 1u);
        EXPECT_EQ(RZ::awards().continueLoginAwardItems[0]->count, days);
    }
}

TEST_F(Player, TeamsHaveOnlyCardsThatThePlayerOwns) {
    hear(teamsMessage({teamUnit(1, {position(1, "a"), position(2, "late")})}));
    RZ::UpdateCardsResponse change;
    // The updateType is left at its default here, and the listed card still has to be removed.
    change.deleteCardUIDs = {"a"};
    hear(change);
    // Card a has left, and "late" isn't owned yet, so the team is empty for now. It has to
    // remember the guid, because the card takes its place as soon as it is gained, without another
    // teams message.
    EXPECT_EQ(RZ::teams().getQueue(1)->countOfCards(), 0);
    change.updateType = 1;
    change.addCardUnits = {cardUnit("late")};
    hear(change);
    EXPECT_TRUE(RZ::teams().getQueue(1)->containOf(card("late")));
}

TEST_F(Player, ReincarnationsInvitationsBoxesAndPoolsAreStored) {
    RZ::ReincarnateInitResultResponse reincarnation;
    reincarnation.reqFreeTimes = 2;
    // The unknown guid is skipped. Cards in endCardIDs get both marks, though b isn't listed in
    // cardIDs.
    reincarnation.cardIDs = {"a", "nobody"};
    reincarnation.endCardIDs = {"b"};
    hear(reincarnation);
    EXPECT_EQ(RZ::player().freeReincarnate, 2);
    EXPECT_TRUE(card("a")->isReincarnate && !card("a")->isReincarnateEnd);
    EXPECT_TRUE(card("b")->isReincarnate && card("b")->isReincarnateEnd);
    card("a")->reincarnate = 1;
    RZ::player().clearReincarnateData();
    // Updates the card once more after the marks were cleared, while its reincarnate is 1. That
    // must not bring the marks back.
    card("a")->putDataWithUnit(cardUnit("a"));
    EXPECT_FALSE(card("a")->isReincarnate || card("b")->isReincarnate || card("b")->isReincarnateEnd);

    tables_.write("InviteAward", "FID InviteNum\n1 10\n2 20\n");
    RZ::SetUpViewResponse invitations;
    // The entries carry no id, so they are matched by order: the second one, with 1, belongs to
    // row 2 with InviteNum 20. Hearing the list twice must not double the two awards.
    invitations.keyCodeUtils = {{.statue = 2}, {.statue = 1}};
    for (int i = 0; i < 2; ++i) hear(invitations);
    ASSERT_EQ(RZ::awards().inviteAwardDatas.size(), 2u);
    EXPECT_EQ(RZ::awards().inviteAwardDatas[1]->getInviteNum(), 20);
    EXPECT_EQ(RZ::awards().inviteAwardDatas[1]->status, 1);

    RZ::LockBoxAwardRecResponse box;
    box.isSuccess = true;
    box.itemUnits = {{.type = 1, .itemID = 1, .count = 1}};
    hear(box);
    hear(RZ::LockBoxAwardRecResponse());
    EXPECT_EQ(RZ::bag().openBoxItems.size(), 1u) << "a box that stayed locked has changed the content of the last one";

    tables_.write("DrawoffCardStyle", "FID CostItem\n4 8\n");
    RZ::DrawableCardListResponse pools;
    pools.drawableCards.resize(1);
    pools.drawableCards[0].type = 4;
    hear(pools);
    // The count is set after the pools were stored, so getItemCount has to look into the bag when
    // it is called. Item 8 is the CostItem of pool 4.
    RZ::bag().getItemUserDataById(8)->count = 6;
    EXPECT_EQ(RZ::recruiting().drawoffDatas[0]->getItemCount(), 6);
}

TEST_F(Player, CanUseOnlyUnlockedFeatures) {
    EXPECT_TRUE(RZ::functions().getFunctionStatus(-1));
    EXPECT_TRUE(RZ::functions().getFunctionStatus(70010000));
    EXPECT_FALSE(RZ::functions().getFunctionStatus(70014000));
    // Adding 70014001 also opens 70014000, so the status of a feature can depend on an id other
    // than its own.
    RZ::functions().addFunctionStatus(70014001);
    EXPECT_TRUE(RZ::functions().getFunctionStatus(70014000));
}

TEST_F(Player, ArrowsPointToTheMainMissionFirst) {
    tables_.write("MissionInfo", "FID QuestType UIArrow\n1 2 70,71\n2 1 72\n3 1\n");
    EXPECT_EQ(RZ::missions().getCtrlMission(), nullptr);
    RZ::LoadMissionDataResponse all;
    // The list grows with each call, so the three checks see missions 1, then 1 and 2, then 1 to
    // 3. The result is used without a null check, so some mission must have an arrow.
    const auto lead = [&](int id) {
        all.missionUnits.push_back(missionUnit(id));
        hear(all);
        return RZ::missions().getCtrlMission()->resIDC;
    };
    EXPECT_EQ(lead(1), 1);
    EXPECT_EQ(lead(2), 2);
    EXPECT_TRUE(RZ::missions().getMainMissionContainOfFuncID(72));
    // Mission 3 is now the main mission as the latest of QuestType 1, but it has no arrow, so the
    // side mission 1 leads. The arrow 72 belongs to mission 2, which is no longer the main one.
    EXPECT_EQ(lead(3), 1) << "the arrows don't point to the side mission, though the main mission has none";
    EXPECT_FALSE(RZ::missions().getMainMissionContainOfFuncID(72));
    EXPECT_EQ(RZ::missions().getCtrlMissionContainOfID(3), nullptr);
}

TEST(Role, ARoleWithoutALevelIsLoggedAndStillLoaded) {
    const Tables tables;
    tables.write("UserUpgrade", "FID ExpHero\n5 640\n");
    const LogLines log;
    // Works on a role of its own and calls putDataWithMessage directly, so the shared player data
    // isn't touched and needs no clearing.
    const auto role = RZRoleUserData::create();
    role->putDataWithMessage({});
    EXPECT_TRUE(log.mention("Invalid Role's level, Must >0."));
    EXPECT_EQ(role->expMax, 0);
    EXPECT_EQ(role->getMainCard(), nullptr);

    RZ::LoadGameRoleDataResponse strange;
    strange.cardUnits = {heroUnit("h", 1)};
    // The smallest int is the hardest case for arithmetic on the id; the hero's index has to come
    // out as 0 and not as a negative number.
    strange.cardUnits[0].resID = std::numeric_limits<int>::min();
    role->putDataWithMessage(strange);
    EXPECT_EQ(role->getMainCardIndex(), 0);
}
