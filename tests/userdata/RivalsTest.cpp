/*
 * Fills the records of rivals, fight results and rankings directly from message structures,
 * without a server or a shared player. Levels, counts and guids must come from the message, while
 * names, attack and health are looked up by id in small tables written before each test. The tests
 * also cover messages that arrive twice, awards that name nothing, and sorting.
 */
#include "Protocol/AllianceRankUnit.h"
#include "Protocol/PVPFightResultResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "UserData/RZAllianceRankUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZRivalResultUserData.h"
#include "UserData/RZSkillUserData.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

class Rivals : public testing::Test {
protected:
    void SetUp() override {
        // Card 1 has skill 5, which is "Frost" in the skill table. Card 2 has 0 there, so it names
        // no skill.
        tables_.write("CardPropInfo", "FID Attack HP Stunt\n1 10 70 5\n2 20 80 0\n");
        tables_.write("ItemInfo", "FID Name\n30 Soup\n");
        tables_.write("SkillInfo", "FID Name\n5 Frost\n");
    }

    static RZ::FightAgainstUnit rival(const std::string& guid) {
        RZ::FightAgainstUnit unit;
        unit.guid = guid;
        unit.resourceID = 2;
        unit.cards = {{.cardId = 1, .level = 7}, {.cardId = 2, .level = 9}};
        return unit;
    }

    Tables tables_;
};

}  // namespace

TEST_F(Rivals, EachOfferedRivalHasTheCardsOfHisTeam) {
    RZ::ReadyToPVPResponse response;
    response.fightAgainstUnits = {rival("a"), rival("b")};
    const auto offer = RZPVPRivalUserData::create();
    // The second time must replace the rivals. If it appended them, there would be four.
    for (int i = 0; i < 2; ++i) offer->putDataWithMessage(response);
    ASSERT_EQ(offer->rivalDatas.size(), 2u);
    const RZRivalUserData& second = *offer->rivalDatas[1];
    EXPECT_EQ(second.guid, "b");
    EXPECT_EQ(second.getResourceID(), 2);
    ASSERT_EQ(second.cardUserDatas.size(), 2u);
    EXPECT_EQ(second.cardUserDatas[1]->level, 9);
    // The level 9 was in the message, but the attack 20 is in the table's row for card 2.
    EXPECT_EQ(second.cardUserDatas[1]->attack, 20);
}

TEST_F(Rivals, AFightsResultListsItsRewards) {
    RZ::PVPFightResultResponse response;
    response.fightAgainstUnit = rival("a");
    // The award of type 3 names neither an item nor a card and gives no entry, so three awards
    // become two.
    response.awardUnits = {
        {.type = 2, .itemID = 30, .firstCount = 5, .count = 3}, {.type = 3}, {.type = 1, .cardID = 1}};
    const auto result = RZRivalResultUserData::create();
    // A result counts as won until a message says otherwise. This one leaves its win flag unset,
    // so the value must change.
    EXPECT_TRUE(result->isWin);
    result->putDataWithMessage(response);
    EXPECT_FALSE(result->isWin);
    EXPECT_EQ(result->rivalData->guid, "a");
    ASSERT_EQ(result->itemDatas.size(), 2u);
    // Items and cards share one list, so the cast also checks which kind the entry is.
    const auto* item = dynamic_cast<const RZItemUserData*>(result->itemDatas[0].get());
    ASSERT_NE(item, nullptr);
    EXPECT_EQ(item->firstCount, 5);
    EXPECT_EQ(item->changedCount, 3);
    const auto* card = dynamic_cast<const RZCardUserData*>(result->itemDatas[1].get());
    ASSERT_NE(card, nullptr);
    // The award contains no health, so the card gets the full 70 from the table.
    EXPECT_EQ(card->currentHP, 70) << "a card that he has just got is wounded";
    ASSERT_TRUE(card->skill);
    EXPECT_EQ(card->skill->getName(), "Frost");
}

TEST_F(Rivals, AreRankedFromTheLastToTheFirst) {
    RZ::Records<RZAllianceRankUserData> ranking;
    for (const int rank : {3, 5, 1}) {
        ranking.push_back(RZAllianceRankUserData::create());
        ranking.back()->putDataWithUnit({.rank = rank, .cards = rival("").cards});
    }
    // The highest number comes first: 3, 5, 1 becomes 5, 3, 1. The cards must move along with
    // their rank.
    RZ::sortInVector(ranking, &RZAllianceRankUserData::sortRank);
    EXPECT_EQ(ranking[0]->rank, 5);
    EXPECT_EQ(ranking[2]->rank, 1);
    EXPECT_EQ(ranking[0]->cards[0]->level, 7);
}
