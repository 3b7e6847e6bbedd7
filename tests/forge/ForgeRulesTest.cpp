/*
 * Checks the forge's rules without a server or a window: first the free functions that calculate
 * prices and gains, then ForgeChoice, which decides which cards a mode lists, accepts and uses up.
 * The fixture writes small config tables, then creates the role data, and each test hands out its
 * cards with give(). Most tests then change a ForgeChoice by toggle(), takeBack() or addGem() and
 * read the outcome from getMain(), getOthers(), isReady() or getPrice(). The player's data is
 * shared by the whole process, so the fixture's destructor clears it after each test.
 */
#include "Data/Ids.h"
#include "Protocol/QueueUnit.h"
#include "UserData/Missions.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZSkillUserData.h"
#include "UserData/RZUserData.h"
#include "UserData/Teams.h"
#include "Views/forge/ForgeChoice.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

using engine::Ref;

/// The rows of the card table: 1 and 2 are two ranks of the same card, 3 is another card, 4 a drill master for card 1,
/// 5 another drill master, 6 a legendary card. 7 and 10 are both the next rank of 6.
class Forge : public testing::Test {
protected:
    Forge() {
        tables_.write("CardPropInfo",
                      "FID CardType Quality Rank RankLimit Level LevelLimit GrowClassic CardUsage Price Feed EatExp HP "
                      "Attack Defense Intelligence Agile HPX AtkX DefX IntX AgiX\n"
                      "1 2 3 1 2 1 20 1 1 601 4 60 100 10 10 10 10 10000 1000 1000 1000 1000\n"
                      "2 2 3 2 2 1 40 1 1 1200 4 120 150 15 15 15 15 15000 1500 1500 1500 1500\n"
                      "3 2 2 1 1 1 60 1 1 80 3 20 100 10 10 10 10 10000 1000 1000 1000 1000\n"
                      "4 7 1 1 1 1 1 1 0 50 0 30 1 1 1 1 1 0 0 0 0 0\n"
                      "5 7 2 1 1 1 1 1 0 50 0 30 1 1 1 1 1 0 0 0 0 0\n"
                      "6 2 5 1 1 1 60 1 1 80 6 20 100 10 10 10 10 10000 1000 1000 1000 1000\n"
                      "7 2 5 2 2 1 60 1 1 80 6 20 100 10 10 10 10 10000 1000 1000 1000 1000\n"
                      "10 2 5 2 2 1 60 1 1 80 6 20 100 10 10 10 10 10000 1000 1000 1000 1000\n");
        // A weighs the square of the levels gained, B those levels, and C is the start value. A
        // counts in ten-thousandths, so 3333 stands for 0.3333. JumpValue is added above
        // JumpLevel, thus from level 11 on.
        tables_.write("CardBaseParam", "FID A B C JumpLevel JumpValue\n1 3333 7 100 10 50\n");
        // Each level takes 100 experience, so the 378 experience in a case below is worth three
        // whole levels. Seventy rows reach beyond 60, the highest LevelLimit in the card table.
        std::string levels = "FID Exp\n";
        for (int level = 1; level <= 70; ++level) levels += std::to_string(level) + " 100\n";
        tables_.write("UserUpgrade", levels);
        // The factors are ten-thousandths. In group 11, 100000 and 50000 are the 10 and the 5 of
        // the experience formula below. In group 12, 1, 5000 and 3333 weigh the fourth power of
        // the level, its square and the level itself in a sale: at level 11 the first one gives
        // 14641 * 0.0001 = 1.4641.
        tables_.write("FormulaParameter",
                      "FID BelongTo Parameter Factor\n"
                      "1 2 1BF 2000\n2 2 2BF 15000\n3 11 a 100000\n4 11 b 50000\n5 12 a 1\n6 12 b 0\n7 12 c 5000\n"
                      "8 12 d 3333\n9 13 a 8000\n10 13 b 12000\n11 14 2 50000\n12 14 3 101234\n13 16 a 20000\n"
                      "14 17 a 15000\n");
        tables_.write("SkillInfo", "FID StuntGrowType\n50 1\n");
        tables_.write("SkillUpgrade", "FID TC1Exp\n1 100\n2 100\n");
        tables_.write("ItemInfo", "FID ItemType\n");
        tables_.write("CardUnited", "FID CardD\n");
        RZ::RZUserData::sharedInstance()->setRoleData(RZRoleUserData::create().get());
        RZ::player().level = 5;
    }
    // This body runs before tables_ is destroyed, so the user data goes while the tables still
    // exist. Without it, the next test would start with this test's cards.
    ~Forge() override { RZ::RZUserData::clearSharedInstance(); }

    // Adds a new card to the player and returns a plain pointer, to be used only as long as the
    // player keeps the card. The level isn't held against LevelLimit, so a test can ask for level
    // 334 of a card whose limit is 60.
    RZCardUserData* give(int id, int level) {
        const auto card = RZCardUserData::create();
        card->initWithIDC(id);
        // The number is the count of cards so far, so guids are unique only while no card is
        // removed. After four cards and one removal, the next would be a second "card3". A test
        // must therefore give all its cards before it erases one.
        card->guid = "card" + std::to_string(RZ::player().cardUserDatas.size());
        card->level = level;
        card->skill = RZSkillUserData::create();
        card->skill->initWithIDC(50);
        card->skill->level = 1;
        card->skill->levelMax = 20;
        RZ::player().addCardUserData(card.get());
        return card.get();
    }
    // Keeps order and duplicates, so comparing its result also checks how a list is sorted.
    static std::vector<int> idsOf(const RZ::Records<RZCardUserData>& cards) {
        std::vector<int> ids;
        for (const auto& card : cards) ids.push_back(card->resIDC);
        return ids;
    }

    Tables tables_;
};

TEST_F(Forge, PricesAndGainsAreCalculatedAsOnTheServer) {
    auto* low = give(1, 1);
    // The evolution check at the end needs this value: 10 % of 57 is 5.7, which is rounded down to
    // a gain of 5.
    low->combatPower = 57;
    const auto *full = give(1, 20), *other = give(3, 7), *evolved = give(2, 3), *old = give(3, 40);
    // The last card is far above its limit of 60, because only a high level makes the difference
    // between single and double precision visible in the sale.
    const auto *almostFull = give(1, 19), *strong = give(3, 60), *young = give(3, 21), *ancient = give(3, 334);
    const auto *ownMaster = give(4, 1), *master = give(5, 1), *legend = give(6, 11);
    // The calls run while this table is built, before the first comparison. In the case with three
    // eaten cards, each share is rounded down before the sum: 7.5 counts as 7, so 7 + 7 + 1 gives
    // 15.
    const struct {
        const char* what;
        int counted, expected;
    } cases[] = {
        {"lessons", getSkillExp(full, {master, master}), 60},
        {"the price of lessons", getSkillPrice(*full, {master, ownMaster}), 90 + 225},
        // 100 * (7 / 20) * (2 * 5 + 10) / 100 + 0.5
        {"experience", getEatenExp(*full, {other}), 7},
        {"each is counted for itself", getEatenExp(*full, {other, other, low}), 15},
        {"experience in single precision, where it would be 11 otherwise", getEatenExp(*old, {young}), 10},
        // For each level that the card will be above the player's level, the price grows by a fifth. It is rounded down
        // before it grows, and again at the end.
        {"the price of experience", getEatPrice(*low, {other}, 5), 112},
        {"two levels above the role", getEatPrice(*other, {low}, 5), 4},
        // 378 experience would raise the card by three levels, but its highest level is 20. That is 15 above the
        // player's level.
        {"no more levels than there are", getEatPrice(*almostFull, CardsView(6, strong), 5), 4652},
        {"an evolution", getEvolvePrice(*full), 3606},
        // 1 * 0.0001 + 0.5 + 0.3333 + 601, and 11 * 11 * 0.5 + 11 * 0.3333 + 1.4641 + 80
        {"a sale", getSellPrice({low}), 602},
        {"a higher card", getSellPrice({low, legend}), 602 + 146},
        {"a sale in single precision, where it would be 1300443 otherwise", getSellPrice({ancient}), 1300444},
        {"a rebirth", getReincarnatePrice({other, low, master, ownMaster}), 20},
    };
    // A sale is rounded for each card: 601.8334 becomes 602 and 145.6304 becomes 146, together
    // 748. Rounding only the sum would give 747.
    for (const auto& [what, counted, expected] : cases) EXPECT_EQ(counted, expected) << what;

    // At level 20: 19 * 0.3333 * 19 + 19 * 7 + 100 + 50. At level 1, the value stands in the card's row.
    EXPECT_EQ(getBaseValues(*full->getCfgdata(), 20)[0], 403);
    // 10 * 0.3333 * 10 + 10 * 7 + 100 + 50 = 253.33. The next check shows that the result is cut
    // and not rounded: 26.9973 + 63 + 100 = 189.9973 becomes 189.
    EXPECT_EQ(getBaseValues(*full->getCfgdata(), 11)[0], 253);
    // the formula's last term, + 50, counts only from level 11 on
    EXPECT_EQ(getBaseValues(*full->getCfgdata(), 10)[0], 189);
    EXPECT_EQ(getBaseValues(*evolved->getCfgdata(), 1)[0], 150);
    EXPECT_EQ(getNextRankCard(*full->getCfgdata()), evolved->getCfgdata());
    EXPECT_EQ(getNextRankCard(*evolved->getCfgdata()), nullptr);
    // Ids are compared as texts, where 10 comes before 7.
    EXPECT_EQ(getNextRankCard(*legend->getCfgdata())->getFID(), 10);
    // The gain is 30 % of a fully levelled card's values, or 10 % of another card's, plus what the next rank adds.
    EXPECT_EQ(getEvolveGain(nullptr, full)[0], 30);
    EXPECT_EQ(getEvolveGain(nullptr, low)[0], 10);
    // The next rank has factors one and a half times as high, so its life at level 20 is 403.32 *
    // 1.5 = 604.98, cut to 604. The other values have a tenth of that factor: 60 - 40 = 20 from
    // the rank, plus 30 % of 10, makes 23.
    EXPECT_EQ(getEvolveGain(full, full), (std::array{30 + 604 - 403, 23, 23, 23, 23, 150}));
    // Without a next rank, the combat power grows by 10 % of the other card's, too.
    EXPECT_EQ(getEvolveGain(evolved, low), (std::array{10, 1, 1, 1, 1, 5}));
    // Without a second card there is nothing to gain from, so all six values are zero, even though
    // the first card has a next rank.
    EXPECT_EQ(getEvolveGain(full, nullptr), (std::array<int, 6>{}));
}

TEST_F(Forge, ARebirthCostsNothingWhileFreeRebirthsAreLeft) {
    ForgeChoice choice(kCardMakeReincarnate);
    choice.toggle(give(3, 1));
    EXPECT_EQ(choice.getPrice(), 5);
    // The choice isn't touched between the two checks, so getPrice() must look at the free
    // rebirths on each call and not keep an earlier price.
    RZ::player().freeReincarnate = 1;
    EXPECT_EQ(choice.getPrice(), 0);
}

TEST_F(Forge, ListsOnlyTheCardsThatItsModeCanUse) {
    give(1, 20);
    give(1, 20);
    give(3, 7);
    give(5, 1);
    give(6, 1);
    give(3, 1)->isServant = true;
    give(3, 2)->isMainCard = true;
    // There are three cards 3: a plain one, a servant and the main card. No mode lists all three,
    // so the count of threes tells how strict a mode is. The drill master, 5, is listed for skills
    // only.
    const struct {
        CardMakeTypeEnum mode;
        std::vector<int> listed;
    } cases[] = {{kCardMakeSkill, {6, 1, 1, 5, 3, 3}}, {kCardMakeEvolve, {1, 1}},
                 {kCardMakeEmpower, {6, 1, 1, 3, 3}},  {kCardMakeSell, {6, 1, 1, 3}},
                 {kCardMakeEat, {6, 1, 1, 3, 3}},      {kCardMakeReincarnate, {6, 1, 1, 3}}};
    for (const auto& [mode, listed] : cases) EXPECT_EQ(idsOf(ForgeChoice(mode).getListed()), listed) << mode;
}

TEST_F(Forge, TheFirstChosenCardIsTheMainCard) {
    auto *main = give(1, 5), *food = give(3, 7), *other = give(3, 2), *legend = give(6, 1), *master = give(5, 1);
    ForgeChoice choice(kCardMakeEat);
    EXPECT_TRUE(choice.isDisabled(master));
    choice.toggle(main);
    EXPECT_FALSE(choice.isReady());
    choice.toggle(food);
    choice.toggle(legend);  // disabled: too good to be eaten
    EXPECT_EQ(choice.getMain(), main);
    EXPECT_EQ(choice.getOthers(), std::vector{food});
    EXPECT_TRUE(choice.isReady());

    // Taking back the main card leaves the other cards chosen. The price is 0 until a new main
    // card is there, and the next toggled card fills that place instead of joining the others.
    choice.takeBack(main->guid);
    EXPECT_FALSE(choice.isReady());
    EXPECT_EQ(choice.getPrice(), 0);
    choice.toggle(other);
    EXPECT_EQ(choice.getMain(), other);
    EXPECT_EQ(choice.getOthers(), std::vector{food});
    choice.toggle(food);
    EXPECT_TRUE(choice.getOthers().empty());
}

TEST_F(Forge, CardsInUseCannotBeUsedUp) {
    auto *main = give(1, 5), *hero = give(3, 1), *served = give(3, 2), *fighter = give(3, 3);
    hero->isMainCard = true;
    served->isHasServant = true;
    RZ::QueueUnit away;
    away.index = 1;
    away.positionUnits.resize(1);
    away.positionUnits[0].index = 1;
    away.positionUnits[0].cardID = fighter->guid;
    const auto team = RZQueueUserData::create();
    team->putDataWithUnit(away);
    // The fighter's team counts as away only while the player is at war. Being in a team alone
    // doesn't hold a card back.
    RZ::player().setIsAtWar(true);
    RZ::teams().setQueueUserDatas({team}, "");
    for (const CardMakeTypeEnum mode : {kCardMakeEat, kCardMakeSell, kCardMakeReincarnate}) {
        ForgeChoice choice(mode);
        // Eating needs a main card first. Without one, the served card could take that place
        // itself and wouldn't be disabled, as the end of this test shows.
        if (mode == kCardMakeEat) choice.toggle(main);
        EXPECT_TRUE(choice.isDisabled(served)) << mode;
    }
    ForgeChoice eating(kCardMakeEat);
    eating.toggle(main);
    EXPECT_TRUE(eating.isDisabled(hero) && eating.isDisabled(fighter));
    // Such a card can still be the main card, because the main card isn't used up.
    ForgeChoice choice(kCardMakeEat);
    choice.toggle(served);
    EXPECT_EQ(choice.getMain(), served);
}

TEST_F(Forge, EachModeLimitsTheCountOfCards) {
    RZCardUserData* main = give(1, 5);
    std::vector<RZCardUserData*> cards;
    // More cards than the highest limit, 255, so each of the three choices has to refuse some.
    for (int i = 0; i < 300; ++i) cards.push_back(give(3, 1));

    ForgeChoice eaten(kCardMakeEat), sold(kCardMakeSell), reborn(kCardMakeReincarnate);
    eaten.toggle(main);
    for (auto* card : cards) {
        eaten.toggle(card);
        sold.toggle(card);
        reborn.toggle(card);
    }
    EXPECT_EQ(eaten.getOthers().size(), 8u);
    EXPECT_EQ(sold.getOthers().size(), 255u);  // a request has no room for more cards
    EXPECT_EQ(reborn.getOthers().size(), 1u);  // one card of each evolution line

    ForgeChoice empowered(kCardMakeEmpower);
    empowered.addGem(0);
    EXPECT_EQ(empowered.getGemCount(), 0);
    empowered.toggle(main);
    // The colours alternate, which makes five gems of colour 0 and four of colour 1. The ninth, of
    // colour 0, is over the limit of eight and is refused, so four of each remain.
    for (int i = 0; i < 9; ++i) empowered.addGem(i % 2);
    EXPECT_EQ(empowered.getGemCount(), 8);
    EXPECT_EQ(empowered.getGemCount(1), 4);
    // The gems belong to the main card's place: when it is taken back, they go too.
    empowered.takeBack(main->guid);
    EXPECT_TRUE(empowered.getThings().empty());
}

TEST_F(Forge, SetGemsAreAddedToThoseOfTheCard) {
    RZCardUserData* card = give(1, 5);
    card->getGemUnitByIndex(1)->count = 2;
    ForgeChoice choice(kCardMakeEmpower);
    choice.toggle(card);
    for (const int colour : {1, 3, 1}) choice.addGem(colour);
    // Moves the set gems into the card: 2 + 2 of colour 1 and 0 + 1 of colour 3. The choice loses
    // its gems but keeps its main card, so the player can go on with the same card.
    choice.gemUnitFinished();
    EXPECT_EQ(card->getGemUnitByIndex(1)->count, 4);
    EXPECT_EQ(card->getGemUnitByIndex(3)->count, 1);
    EXPECT_EQ(choice.getGemCount(), 0);
    EXPECT_EQ(choice.getMain(), card);
}

TEST_F(Forge, ALessonAllowsOnlyItsOwnCardAsTheMainCard) {
    constexpr int kEatingLesson = 60060012, kHero = 70014101;
    tables_.write("MissionInfo", "FID\n60060012\n");
    const auto mission = RZMissionUserData::create();
    mission->initWithIDC(kEatingLesson);
    RZ::missions().mainMission = mission;
    auto *pupil = give(1, 5), *food = give(3, 7), *more = give(3, 2);
    // The funcID is what marks a card as the lesson's own. The other cards keep theirs and are
    // refused as the main card.
    pupil->funcID = kHero;

    ForgeChoice choice(kCardMakeEat);
    EXPECT_TRUE(choice.isDisabled(food));
    EXPECT_FALSE(choice.isDisabled(pupil));
    choice.toggle(pupil);
    // No card is marked as food for the lesson, so the player may choose any card. The lesson needs two.
    choice.toggle(food);
    EXPECT_FALSE(choice.isReady());
    choice.toggle(more);
    EXPECT_TRUE(choice.isReady());

    // The lesson's card has reached its highest level, so the lesson disables no other card.
    pupil->level = pupil->levelMax;
    EXPECT_FALSE(ForgeChoice(kCardMakeEat).isDisabled(more));
}

TEST_F(Forge, TheLessonAboutEvolvingPointsAtItsCards) {
    constexpr int kToEvolve = 70014201;
    tables_.write("MissionInfo", "FID\n60010008\n");
    const auto mission = RZMissionUserData::create();
    mission->initWithIDC(MissionId::Evolving);
    RZ::missions().mainMission = mission;
    auto *marked = give(1, 20), *other = give(1, 20);
    // Both cards have the same id and level, so only the funcID can tell them apart.
    marked->funcID = kToEvolve;
    const ForgeChoice choice(kCardMakeEvolve);
    EXPECT_TRUE(choice.isPointedTo(marked));
    EXPECT_FALSE(choice.isPointedTo(other));
}

TEST_F(Forge, TwoFullyLevelledCardsOfALineCanEvolve) {
    auto *full = give(1, 20), *another = give(1, 20), *third = give(1, 20), *low = give(1, 19);
    ForgeChoice choice(kCardMakeEvolve);
    EXPECT_TRUE(choice.isDisabled(low));
    choice.toggle(full);
    EXPECT_FALSE(choice.isReady());
    choice.toggle(another);
    EXPECT_TRUE(choice.isReady());
    EXPECT_TRUE(choice.isDisabled(third));

    // The main card is gone, so the next card that is chosen becomes the main card.
    RZ::eraseInVector(RZ::player().cardUserDatas, full->guid);
    // The choice still holds the erased card until dropLost() compares it with the player's cards.
    // The second card stays chosen, so one more card makes the choice ready again. The pointer to
    // the erased card mustn't be used from here on.
    choice.dropLost();
    choice.toggle(third);
    EXPECT_EQ(choice.getMain(), third);
    EXPECT_TRUE(choice.isReady());
}

TEST_F(Forge, FullyLevelledCardsOfDifferentLinesCantEvolve) {
    give(1, 20);
    give(1, 3);
    // Card 6 has a RankLimit of 1 in its row, so rankMax is raised to let it evolve at all. Each
    // line now has two cards but only one at its highest level: 20 for card 1 and 60 for card 6.
    for (const int level : {60, 2}) give(6, level)->rankMax = 2;
    // Enough coins for the price, so that a lack of money can't be the reason for the refusal.
    RZ::player().coin = 1'000'000;
    EXPECT_FALSE(ForgeChoice::isPossible(kCardMakeEvolve));
    give(1, 20);
    EXPECT_TRUE(ForgeChoice::isPossible(kCardMakeEvolve));
}

}  // namespace
