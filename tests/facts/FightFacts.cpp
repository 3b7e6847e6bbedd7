/*
 * Checks two popups that belong to a battle without fighting one. The fighters are built here and
 * handed to the popup directly, while the counts of nets and ropes come from the player's bag on
 * the server.
 */
#include "Fight/script/RZFightUnitData.h"
#include "Views/battle/Openers.h"
#include "tests/facts/FactsTest.h"

namespace {

using practice::Player;

// The level is set after initWithIDC, so that nothing the card's row brings can replace it.
engine::Ref<RZFightUnitData> fighter(int card, int level) {
    const auto made = RZFightUnitData::create();
    made->initWithIDC(card);
    made->level = level;
    return made;
}

const Fact kFacts[] = {
    {.name = "TwoFightersForAPlace",
     .popup = [] { return LoadingFightPlaceData::create(fighter(12011017, 17), fighter(12011021, 23), {}); },
     .shows = {"等级 17/60", "等级 23/60"}},
    {.name = "NetsAndRopes",
     .told =
         [](Player& player) {
             // The counts are assigned, not added, so the starting bag doesn't matter. The popup's
             // callback is empty because no item is chosen.
             player.stack(30012201).count = 8;
             player.stack(30012101).count = 5;
         },
     .popup = [] { return LoadingAttractData::create({fighter(12012002, 9)}, [](const RZItemUserData&) {}); },
     .shows = {"8", "5"}},
};

INSTANTIATE_TEST_SUITE_P(Fights, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
