/*
 * Checks cards and the data around them: experience, prices, gems, places for servants, skills and
 * recruiting pools. The fixture writes small tables before each test, card() makes a card from a
 * row, and messages built from property() and skillUnit() then change it as the server would.
 * Expected numbers come from those rows, so changing a table changes the results of several tests.
 * The last test reads the sample world instead and checks that the pictures exist.
 */
#include "UserData/RZCardUserData.h"

#include "Protocol/CardUnit.h"
#include "Protocol/DrawableCardListResponse.h"
#include "Protocol/ServantViewResponse.h"
#include "UserData/RZCardServantUserData.h"
#include "UserData/RZCardUnitedUserData.h"
#include "UserData/RZDrawoffUserData.h"
#include "UserData/RZSkillUserData.h"
#include "engine/files/Files.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

class CardTest : public testing::Test {
protected:
    void SetUp() override {
        // Card 7 may reach level 4, and card 12011109 level 9, which is more than the table of
        // levels covers. The picture x.png of row 12010100 is also what a card without a row
        // shows, though such a card has no name.
        tables_.write("CardPropInfo",
                      "FID Name ResName Quality Rank Level LevelLimit HP GrowClassic Price Feed\n"
                      "7 影牙 rogue.png 3 2 1 4 100 2 60 70\n"
                      "12011109 债主 rogue.png 4 1 1 9 100 1 60 0\n"
                      "12010100 ？？？ x.png 1 0 1 1 0 0 0 0\n");
        // Exp2 is what a level costs and ExpTotal2 is the sum of the levels before it: level 4
        // starts at 10 + 20 + 30 = 60.
        tables_.write("UserUpgrade",
                      "FID Exp Exp2 ExpTotal2\n"
                      "1 9 10 0\n"
                      "2 9 20 10\n"
                      "3 9 30 30\n"
                      "4 9 40 60\n");
        tables_.write("CardUpgrade", "FID Cost1 Cost2 Cost3\n2 10 20 30\n");
        // Two of the three rows belong to card 7, so its list cardUniteds has two entries.
        tables_.write("CardUnited", "FID CardD\n1 70\n2 71\n3 70\n");
        tables_.write("SkillInfo", "FID Name StuntGrowType\n50 霜刃 2\n51 火矢 2\n");
        // Both skills have StuntGrowType 2, so their levels cost TC2Exp: 5 at level 18 and 6 at
        // level 19. TC1Exp differs, so that reading the wrong column is noticed. Row 21 exists to
        // show that the limit of 20 comes from the code and not from the end of the table.
        tables_.write("SkillUpgrade", "FID TC1Exp TC2Exp\n18 1 5\n19 1 6\n20 777 888\n21 1 9\n");
        tables_.write("ItemInfo", "FID Name\n30011101 红宝石\n30011301 蓝宝石\n");
        tables_.write("DrawoffCardStyle", "FID CostItem\n");
        // Rows 101 and 102 are two steps of place 1, and rows 103 and 104 two steps of place 2.
        // The next step of a row is the following one, provided that it has the same PositionID.
        tables_.write("CardServa",
                      "FID PositionID CharLevel CoinType Price AttributeAdd\n"
                      "101 1 20 1 200 500\n"
                      "102 1 30 2 300 2500\n"
                      "103 2 40 1 400 500\n"
                      "104 2 120 1 500 900\n");
    }

    static engine::Ref<RZCardUserData> card(int id = 7) {
        auto result = RZCardUserData::create();
        result->initWithIDC(id);
        return result;
    }

    Tables tables_;
};

RZ::PropertyUnit property(const char* name, int value) {
    RZ::PropertyUnit unit;
    unit.name = name;
    unit.value = value;
    return unit;
}

RZ::SkillUnit skillUnit(int id, int level) {
    RZ::SkillUnit unit;
    unit.resID = id;
    unit.level = static_cast<std::int16_t>(level);
    unit.exp = 4;
    unit.expMax = 100;
    return unit;
}

}  // namespace

TEST_F(CardTest, ExperienceRaisesACardsLevel) {
    // With 5 points at level 1, 24 more make 29 and pay for one level (10), while 25 more make 30
    // and pay for two (10 + 20). Card 7 stops at level 4, so it gains 3 levels at most, and none
    // from level 4 or 9. Negative additions gain nothing even if the card already holds 50 points.
    // The last case would overflow an int if the points were simply added up as ints.
    const struct {
        int level, exp, added, levels;
    } cases[] = {
        {1, 0, 0, 0},  {1, 0, 9, 0},          {1, 0, 10, 1},    {1, 9, 1, 1},   {1, 5, 24, 1},  {1, 5, 25, 2},
        {1, 0, 60, 3}, {1, 0, 2147483647, 3}, {4, 39, 1000, 0}, {1, 50, -1, 0}, {9, 0, 100, 0}, {2, 2147483647, 1, 2},
    };
    const auto sample = card();
    for (const auto& expected : cases) {
        sample->level = expected.level;
        sample->exp = expected.exp;
        EXPECT_EQ(sample->getLevelWithExp(expected.added), expected.levels)
            << expected.level << " " << expected.exp << " " << expected.added;
    }

    // The table of levels ends below this card's highest level.
    EXPECT_EQ(card(12011109)->getLevelWithExp(1000), 4);
}

TEST_F(CardTest, ReadsPricesAndNeededExperienceFromTheTables) {
    const auto sample = card();
    sample->level = 3;
    sample->exp = 5;
    // The total is the 30 points below level 3 plus the 5 held. The next maximum, 40, is the Exp2
    // of row 4.
    EXPECT_EQ(sample->getExpTotal(), 35);
    EXPECT_EQ(sample->getNextExpMax(), 40);
    // The price stands in row 2, the card's rank, under Cost3, its quality. Quality 6 has no
    // column, which gives 0.
    EXPECT_EQ(sample->getCardEvolvePrice(), 30);
    sample->quality = 6;
    EXPECT_EQ(sample->getCardEvolvePrice(), 0);
    EXPECT_EQ(sample->getHeadIco(), "iphone/ico/rogue.png");
    EXPECT_EQ(card(404)->getName(), "");
    EXPECT_EQ(card(404)->getHeadIco(), "iphone/ico/x.png") << "a card whose row has gone is invisible";
}

TEST_F(CardTest, ACardTakesTheServersValuesByTheirNames) {
    const auto sample = card();
    RZ::CardUnit unit;
    unit.guid = "c1";
    // The number sent for "name" must not disturb the card's name, which comes from the table. A
    // value of 10 for "reincarnate" marks the card as reincarnated, and 11 in the update below
    // marks the end of it.
    unit.propUnits = {property("hp", 40), property("hpmax", 90), property("haveServant", 1), property("name", 3),
                      property("reincarnate", 10)};
    unit.skillUnits = {skillUnit(50, 1), skillUnit(51, 2)};
    sample->putDataWithUnit(unit);
    EXPECT_EQ(sample->getDiffHP(), 50);
    EXPECT_TRUE(sample->isHasServant);
    EXPECT_EQ(sample->getName(), "影牙");
    EXPECT_TRUE(sample->isReincarnate);
    EXPECT_FALSE(sample->isReincarnateEnd);
    // Of several skills in one message, the last one stays.
    EXPECT_EQ(sample->skill->getName(), "火矢");
    EXPECT_EQ(sample->cost, 60);
    EXPECT_EQ(sample->cardUniteds.size(), 2u);

    // An update contains only the values that have changed.
    unit = {};
    unit.guid = "c1";
    // A main card costs nothing, so cost falls from the 60 of the table to 0.
    unit.isMainCard = true;
    unit.propUnits = {property("reincarnate", 11)};
    sample->putDataWithUnit(unit);
    EXPECT_TRUE(sample->isReincarnateEnd);
    EXPECT_EQ(sample->currentHP, 40);
    EXPECT_EQ(sample->cost, 0);
    // Filling the card again must not append the same two rows once more.
    EXPECT_EQ(sample->cardUniteds.size(), 2u);
    EXPECT_EQ(sample->skill->getName(), "火矢");

    // The two lists of names run in parallel, so one index serves both. Each PY name gets its own
    // number, 100 for the first and 104 for the fifth, which reveals a swapped binding. The plain
    // value at the same index must stay 40.
    for (std::size_t i = 0; i < RZCardUserData::CARD_XKPROP_VALUE.size(); ++i) {
        sample->setValue(100 + static_cast<int>(i), RZCardUserData::CARD_XKPROP_PYVALUE[i]);
    }
    EXPECT_EQ(sample->PYHP, 100);
    EXPECT_EQ(sample->PYAgile, 104);
    EXPECT_EQ(sample->getIntValue(RZCardUserData::CARD_XKPROP_VALUE[0]), 40);
}

TEST_F(CardTest, ACardShowsOnlyTheGainsOfItsLastChange) {
    const auto sample = card();
    sample->putGains({property("hp", 40), property("attack", 3)});
    // putGains() clears the earlier gains before it stores the new ones; otherwise addHP would
    // still be 40.
    sample->putGains({property("attack", 2)});
    EXPECT_EQ(sample->addAttack, 2);
    EXPECT_EQ(sample->addHP, 0);
}

TEST_F(CardTest, ACardKeepsItsGemsInOneSlotForEachColour) {
    const auto sample = card();
    // The slot is made on the first request and then reused, so the same pointer comes back. Index
    // 2 stands for gem 30011301, as the ids of the colours are 100 apart.
    RZItemUserData* slot = sample->getGemUnitByIndex(2);
    EXPECT_EQ(slot->getCfgdata()->getName(), "蓝宝石");
    EXPECT_EQ(sample->getGemUnitByIndex(2), slot);

    RZ::CardUnit unit;
    for (int colour = 0; colour < 5; ++colour) {
        EXPECT_FALSE(sample->getIsGemUnitMax());
        RZ::GemUnit gems;
        gems.gemID = 30011101 + colour * 100;
        gems.count = 10;
        unit.gemUnits.push_back(gems);
        // The message grows by one colour each time and repeats the earlier ones. Known gems are
        // updated in their slots, so five remain at the end, and the maximum is reached with the
        // fifth colour.
        sample->putDataWithUnit(unit);
    }
    EXPECT_TRUE(sample->getIsGemUnitMax());
    EXPECT_EQ(sample->gemUnits.size(), 5u);
}

TEST_F(CardTest, StrongerCardsComeFirst) {
    // The best card has quality 4 and wins at level 1 against quality 3 at level 3. Between two
    // cards of the same row the level decides.
    const auto best = card(12011109), strong = card(), weak = card();
    strong->level = 3;
    EXPECT_TRUE(RZCardUserData::sortPowerComp(best.get(), strong.get()));
    EXPECT_TRUE(RZCardUserData::sortPowerComp(strong.get(), weak.get()));
    EXPECT_FALSE(RZCardUserData::sortPowerComp(weak.get(), strong.get()));
    // A card must not come before itself, because std::sort requires a strict order.
    EXPECT_FALSE(RZCardUserData::sortPowerComp(weak.get(), weak.get()));
}

TEST_F(CardTest, APlaceForAServantShowsThePriceOfItsNextLevel) {
    // A closed place uses its own row and shows level 0, whatever level was sent. An open one uses
    // the next row: 101 shows the 30, 2 and 300 of row 102. With no further step the price is 0,
    // the required level is 100 and the coin type is that of its own row.
    const struct {
        int row;
        bool isOpen;
        int level, positionLevel, requireLevel;
        Money coinType;
        int price;
    } cases[] = {
        {101, false, 5, 0, 20, Money::Gold, 200},         // the price for unlocking the place
        {101, true, 1, 1, 30, Money::UnionDollers, 300},  // the price for the next level of the place
        {102, true, 2, 2, 100, Money::UnionDollers, 0},   // the place has its highest level, so there is no next price
        {103, true, 1, 1, 120, Money::Gold, 500},        {104, true, 2, 2, 100, Money::Gold, 0},
    };
    const auto sample = card();
    RZ::ServantViewResponse response;
    for (const auto& expected : cases) {
        RZ::ServantUnit unit;
        unit.resId = expected.row;
        unit.isOpen = expected.isOpen;
        unit.positionLevel = static_cast<std::uint8_t>(expected.level);
        unit.propUnits = {property("hp", 12), property("combatpower", 5)};
        response.servantUnits.push_back(unit);
    }
    sample->putCardServantDataWithMessage(response);
    ASSERT_EQ(sample->servantDatas.size(), std::size(cases));
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        SCOPED_TRACE(i);
        const auto& place = sample->servantDatas[i];
        EXPECT_EQ(place->positionLevel, cases[i].positionLevel);
        EXPECT_EQ(place->getRequireLevel(), cases[i].requireLevel);
        EXPECT_EQ(place->getCoinType(), cases[i].coinType);
        EXPECT_EQ(place->getPrice(), cases[i].price);
        EXPECT_EQ(place->hasNextStep(), cases[i].price > 0);
        EXPECT_EQ(place->HP, 12);
    }
    // AttributeAdd counts in ten-thousandths: 2500 gives 0.25.
    EXPECT_FLOAT_EQ(sample->servantDatas[2]->getAttributeAdd(), 0.25f);
    // Two entries have position 2, and the search returns the first of them.
    EXPECT_EQ(sample->getCardServantDataWithPositionID(2), sample->servantDatas[3].get());

    // An update contains only the changed values, and the other ones stay. They are reset only when another servant
    // takes the place.
    RZ::ServantUnit news = response.servantUnits[1];
    news.propUnits = {property("attack", 7)};
    sample->servantDatas[1]->putDataWithUnit(news);
    EXPECT_EQ(sample->servantDatas[1]->HP, 12);
    EXPECT_EQ(sample->servantDatas[1]->attack, 7);
    // Another card id means another servant, so the 12 HP of the previous one must not remain,
    // although this message doesn't mention them.
    news.servantCardId = "other";
    sample->servantDatas[1]->putDataWithUnit(news);
    EXPECT_EQ(sample->servantDatas[1]->HP, 0);

    // Nine units arrive, but a card keeps six places at most.
    response.servantUnits.resize(9, response.servantUnits.front());
    sample->putCardServantDataWithMessage(response);
    EXPECT_EQ(sample->servantDatas.size(), 6u);
}

TEST_F(CardTest, ASkillRisesToLevel20AtMost) {
    const auto sample = card();
    // A card without a skill gains no levels, however much experience is offered.
    EXPECT_EQ(sample->getSkillLevelWithExp(100), 0);
    const struct {
        int level, shownLevel, exp, expMax;
    } cases[] = {{19, 19, 4, 100}, {20, 20, 777, 777}, {25, 20, 777, 777}};
    // From level 20 on, both exp and expMax show the 777 of row 20, so the bar is full, and higher
    // levels are shown as 20.
    for (const auto& expected : cases) {
        sample->putDataWithSkillUnit(skillUnit(50, expected.level));
        EXPECT_EQ(sample->skill->level, expected.shownLevel);
        EXPECT_EQ(sample->skill->exp, expected.exp);
        EXPECT_EQ(sample->skill->expMax, expected.expMax);
    }
    sample->putDataWithSkillUnit(skillUnit(50, 18));
    EXPECT_EQ(sample->getSkillLevelWithExp(0), 0);
    // The skill already holds 4 points, so one more pays the 5 for level 19. Even 5000 points give
    // just two levels, as 20 is the last.
    EXPECT_EQ(sample->getSkillLevelWithExp(1), 1);
    EXPECT_EQ(sample->getSkillLevelWithExp(5000), 2);
}

TEST_F(CardTest, RecruitingPoolsAreListedInReverseOrder) {
    RZ::DrawableCardListResponse response;
    for (const int type : {1, 2, 3}) {
        response.drawableCards.emplace_back().type = type;
        response.drawableCards.back().costNum = type * 10;
    }
    const auto pools = RZDrawoffUserData::putDatasWithMessage(response);
    ASSERT_EQ(pools.size(), 3u);
    // The pool sent last, type 3, comes first, and its picture is named after the type. Its style
    // has no row in the empty table, so the count of items is 0.
    EXPECT_EQ(pools[0]->getResName(), "iphone/promotion/promotion3.png");
    EXPECT_EQ(pools[2]->offer.costNum, 10);
    EXPECT_EQ(pools[0]->getItemCount(), 0);
}

TEST(SampleCards, HaveTheirPictures) {
    // Tables cached by earlier tests would hide the sample world, so the cache is emptied before
    // the paths change, and again at the end for the tests that follow.
    RZDataCache::purgeSharedRZDataCache();
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    for (RZCardPropInfoData* row : RZDataCache::sharedRZDataCache()->rows<RZCardPropInfoData>()) {
        const auto card = RZCardUserData::create();
        card->initWithData(row);
        EXPECT_TRUE(engine::Files::shared().exists(card->getResName())) << card->getResName();
        for (const std::string& file : {card->getIcoName(), card->getHeadIco()}) {
            EXPECT_TRUE(engine::Files::shared().exists(file)) << file;
        }
    }
    EXPECT_GT(RZCardUserData::getBlankCardSize().width, 0);
    engine::Files::shared().setSearchPaths({});
    RZDataCache::purgeSharedRZDataCache();
}
