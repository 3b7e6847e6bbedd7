/*
 * Checks how messages about cards, skills, gems, training, forging, reincarnation and fragments
 * are turned into response objects. Each test joins encoded fields in wire order, reads them and
 * compares the members. Neighbouring fields mostly get different values, so that two swapped
 * fields show up. Small pieces such as a skill or a fragment are built once and nested in larger
 * messages. List counts differ in width, int16 in some places and one byte in others, and the
 * encoded strings must keep those widths.
 */
#include "Protocol/CardExtrResponse.h"
#include "Protocol/CardExtrSaveResponse.h"
#include "Protocol/CardUpgradeResponse.h"
#include "Protocol/EatExpResponse.h"
#include "Protocol/EmpowerResultResponse.h"
#include "Protocol/EvolveResultResponse.h"
#include "Protocol/ItemFragmentsDataResponse.h"
#include "Protocol/LoadCardImagesResultResponse.h"
#include "Protocol/LoadExCardDetailDataResponse.h"
#include "Protocol/LoadExCardTermsResponse.h"
#include "Protocol/LoadGameCardDataResponse.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/ReincarnateEndResultResponse.h"
#include "Protocol/ReincarnateInitResultResponse.h"
#include "Protocol/ReincarnateResultResponse.h"
#include "Protocol/SellCardsResultResponse.h"
#include "Protocol/SkillUpgradeResponse.h"
#include "Protocol/UpdateCardPropResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(CardMessages, ACardWithItsSkillsAndGemsIsParsed) {
    // The level is an int16 and the probability an unsigned byte. 300 read as a single byte would
    // give 44, and 200 read as a signed byte would give -56.
    const std::string skill = unit(str("s") + i32(2001) + i16(300) + i32(4) + i32(5) + u8(200));
    const std::string gem = unit(i32(3001) + u8(7));
    // The card holds three lists: properties with an int16 count, then skills and gems with a
    // one-byte count each. The response's own property list follows after the card, and its value
    // 3 differs from the card's 90 so that the two can't be confused.
    const auto upgrade = read<CardUpgradeResponse>(
        unit(str("c") + i32(1001) + u8(1) + i16(1) + property("hp", 90) + u8(1) + skill + u8(1) + gem) + u8(1) +
        property("hp", 3));
    // From here to the end of the test this name hides the helper unit(), so further encoded units
    // must be built above this line.
    const CardUnit& unit = upgrade.cardUnit;
    EXPECT_EQ(std::tie(unit.guid, unit.resID, unit.isMainCard, unit.propUnits[0].value),
              std::tuple("c", 1001, true, 90));
    const SkillUnit& first = unit.skillUnits[0];
    EXPECT_EQ(std::tie(first.guid, first.resID, first.level, first.exp, first.expMax, first.probability),
              std::tuple("s", 2001, 300, 4, 5, 200));
    EXPECT_EQ(std::tie(unit.gemUnits[0].gemID, unit.gemUnits[0].count), std::tuple(3001, 7));
    EXPECT_EQ(upgrade.propUnits[0].value, 3);
}

TEST(CardMessages, ResponsesWithAddedAndRemovedCardsAreParsed) {
    // The first byte selects the layout: 1 is followed by whole cards, 2 by ids alone, and 3 by
    // nothing. Checking the second entry proves that the reader stopped at the right byte after
    // the first.
    EXPECT_EQ(read<UpdateCardsResponse>(u8(1) + u8(2) + card("a") + card("b")).addCardUnits[1].guid, "b");
    EXPECT_EQ(read<UpdateCardsResponse>(u8(2) + u8(2) + str("a") + str("b")).deleteCardUIDs[1], "b");
    EXPECT_EQ(read<UpdateCardsResponse>(u8(3)).updateType, 3);

    const auto changed = read<UpdateCardPropResponse>(str("a") + i16(1) + property("hp", 9));
    EXPECT_EQ(std::tie(changed.guid, changed.propUnits[0].value), std::tuple("a", 9));
    EXPECT_EQ(read<LoadGameCardDataResponse>(i16(1) + card("a")).cardUnits[0].guid, "a");
    EXPECT_EQ(read<LoadCardImagesResultResponse>(str("3,15")).imageCards, "3,15");
    EXPECT_EQ(read<LoadExCardDetailDataResponse>(card("a")).cardUnit.guid, "a");

    // 5,000,000,000 is above the int32 maximum of 2,147,483,647, so the value has to stay 64 bits
    // wide all the way. Cut to 32 bits it would become 705,032,704.
    const auto terms =
        read<LoadExCardTermsResponse>(u8(1) + i64(5'000'000'000) + u8(1) + unit(i16(1) + i32(2) + i32(3)));
    EXPECT_EQ(terms.terms[0].value, 5'000'000'000);
    const ExchangeTermUnit& term = terms.terms[0].termUnits[0];
    EXPECT_EQ(std::tie(term.kind, term.first, term.second), std::tuple(1, 2, 3));
}

TEST(CardMessages, TrainingResponsesAreParsed) {
    // The numbers 1 to 6 follow the order on the wire, so each attribute can match only its own
    // position.
    const auto result = read<CardExtrResponse>(u8(1) + str("x") + i32(1) + i32(2) + i32(3) + i32(4) + i32(5) + i32(6));
    EXPECT_EQ(std::tie(result.extraText, result.HP, result.attack, result.defense, result.intelligence, result.agile,
                       result.potentiality),
              std::tuple("x", 1, 2, 3, 4, 5, 6));
    EXPECT_EQ(read<CardExtrSaveResponse>(u8(1) + str("x")).extraText, "x");
}

TEST(CardMessages, ForgeResponsesAreParsed) {
    const std::string skill = unit(str("s") + i32(2001) + i16(3) + i32(4) + i32(5) + u8(6));
    const auto fed = read<SkillUpgradeResponse>(u8(1) + str("a") + skill);
    EXPECT_EQ(std::tie(fed.baseCard, fed.skillUnit.guid), std::tuple("a", "s"));

    std::string extras;
    // The i-th unit holds one property with the value i. No count precedes the five units, so the
    // reader has to know their number; extraProps[4] must then hold 5.
    for (int i = 1; i <= 5; ++i) extras += unit(u8(1) + property("hp", i));
    const auto evolved = read<EvolveResultResponse>(u8(1) + card("a") + extras);
    EXPECT_EQ(std::tie(evolved.cardUnit.guid, evolved.extraProps[4].propUnits[0].value), std::tuple("a", 5));

    // Here a single unit of changed properties follows the card, where the evolve message has
    // five.
    const auto empowered = read<EmpowerResultResponse>(u8(1) + card("a") + unit(u8(1) + property("hp", 9)));
    EXPECT_EQ(std::tie(empowered.cardUnit.guid, empowered.changePropsUnit.propUnits[0].value), std::tuple("a", 9));

    const auto eaten = read<EatExpResponse>(u8(1) + str("a") + i32(5));
    EXPECT_EQ(std::tie(eaten.baseCard, eaten.extraValue), std::tuple("a", 5));
    EXPECT_TRUE(read<SellCardsResultResponse>(u8(1)).isSuccess);
}

TEST(CardMessages, ReincarnationResponsesAreParsed) {
    // After four int32 values come two id lists, each with its own int16 count. Checking the last
    // id of the first list and the first of the second shows that the border between them is
    // found.
    const auto start = read<ReincarnateInitResultResponse>(i32(1) + i32(2) + i32(3) + i32(4) + i16(2) + str("a") +
                                                           str("b") + i16(1) + str("c"));
    EXPECT_EQ(std::tie(start.reqTimes, start.reqFreeTimes, start.extraValue1, start.extraValue2, start.cardIDs[1],
                       start.endCardIDs[0]),
              std::tuple(1, 2, 3, 4, "b", "c"));
    // The source card is sent as text and the new card as an int32, so "1000" must stay a string.
    const auto step = read<ReincarnateResultResponse>(u8(1) + i32(1) + i32(2) + i32(3) + str("1000") + i32(4));
    EXPECT_EQ(std::tie(step.reqTimes, step.reqFreeTimes, step.extraValue, step.sourceCard, step.newCard),
              std::tuple(1, 2, 3, "1000", 4));
    // This message has no fields, so there is nothing to compare after the read.
    read<ReincarnateEndResultResponse>("");
}

TEST(CardMessages, FragmentResponsesAreParsed) {
    const std::string fragment = unit(str("f") + i32(30) + i32(4));
    EXPECT_EQ(read<LoadGameFragmentsDataResponse>(i16(1) + fragment).itemUnits[0].guid, "f");
    // The int16 type, the id and two numbers come before the fragment. The expected count of 4 is
    // the fragment's last field, so it matches only if everything before it was read at the right
    // width.
    const auto made = read<ItemFragmentsDataResponse>(u8(1) + i16(2) + str("n") + i32(31) + i32(5) + fragment);
    EXPECT_EQ(std::tie(made.type, made.guid, made.cfgID, made.extraValue, made.itemUnit.count),
              std::tuple(2, "n", 31, 5, 4));
}
