/*
 * Checks the forge, where cards are put together, reborn, sold and fed to others. One page serves
 * all four, and the argument of create chooses its mode. The scripts first tap the top bar to
 * reach the list of cards, then pick cards by the number of their frame, so they depend on the
 * order of the starting cards.
 */
#include "Views/forge/Openers.h"
#include "tests/facts/FactsTest.h"

namespace {

using practice::Player;

// AFeeding expects "22+0" because the 40 points of experience don't fill a level.
const Fact kFacts[] = {
    {.name = "Fragments",
     .told = [](Player& player) { player.stack(30018004).count = 31; },
     .page = [] { return LoadingCardMakeData::create(kCardMakeCompound); },
     .shows = {"合成需50，有31", "x 31"}},
    {.name = "ARebirth",
     .told =
         [](Player& player) {
             // Two finished steps mean that the page announces the third. The chosen cards are
             // named by guid, and index 13 needs at least 14 cards.
             player.reincarnation.steps = 2;
             player.reincarnation.cards = {player.cards[2].guid, player.cards[5].guid, player.cards[13].guid};
         },
     .page = [] { return LoadingCardMakeData::create(kCardMakeReincarnate); },
     .script = "tap \"main_topbar.png\"",
     .shows = {"第3次轮回"}},
    {.name = "ASale",
     .page = [] { return LoadingCardMakeData::create(kCardMakeSell); },
     .script = "tap \"main_topbar.png\"\nwait 1\ntap \"head_bg.png\" 2\nwait 1\ntap \"确定\"",
     .shows = {"余额|86400|ico_g.png", "获得|1952|ico_g.png"}},
    {.name = "AFeeding",
     .page = [] { return LoadingCardMakeData::create(kCardMakeEat); },
     .script = "tap \"main_topbar.png\"\nwait 1\ntap \"head_bg.png\" 2\nwait 1\ntap \"head_bg.png\" 3\nwait 1",
     .shows = {"level_addbar.png|22+0", "exp_addbar.png|+40", "花费|32|ico_g.png"}},
};

INSTANTIATE_TEST_SUITE_P(Forge, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
