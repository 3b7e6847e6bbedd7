#include "Component/cards/RZCardBoxSprite.h"
#include "UserData/RZRoleUserData.h"
#include "Views/forge/Openers.h"
#include "tests/bench/OpenPage.h"
#include "tests/support/Nodes.h"

/// Opens the forge for a player who has 500 cards.
static void openWith500Cards(OpenPage& page, CardMakeTypeEnum mode = kCardMakeEat) {
    for (int i = 0; i < 500; ++i) {
        const auto card = RZCardUserData::createFromRow(i % 2 ? 12011001 : 12011109);
        card->guid = "card " + std::to_string(i);
        card->level = mode == kCardMakeEvolve ? card->levelMax : 1;
        RZ::player().addCardUserData(card.get());
    }
    page.open(LoadingCardMakeData::create(mode));
}

static void forge(benchmark::State& state) {
    OpenPage page;
    openWith500Cards(page);
    for (auto _ : state) page.frame();
    allowMilliseconds(state, 1.6);
    page.report(state);
}
BENCHMARK(forge)->Unit(benchmark::kMillisecond);

/// Measures a tap on a card. After the tap, the page is rebuilt.
static void choose(benchmark::State& state, CardMakeTypeEnum mode) {
    OpenPage page;
    openWith500Cards(page, mode);
    auto& touches = page.director.touchDispatcher();
    const engine::Point card = middleOf(*findNode<RZCardBoxSprite>());
    for (auto _ : state) {
        touches.touchBegan(0, card);
        touches.touchEnded(0, card);
        page.frame();
    }
    allowMilliseconds(state, 16);
    page.report(state);
}
static void forgeChoice(benchmark::State& state) {
    choose(state, kCardMakeEat);
}
BENCHMARK(forgeChoice)->Unit(benchmark::kMillisecond);

/// In this mode, the first tap on a card reduces the list to the cards of the same evolution line. The next tap shows
/// all cards again.
static void forgeFilter(benchmark::State& state) {
    choose(state, kCardMakeEvolve);
}
BENCHMARK(forgeFilter)->Unit(benchmark::kMillisecond);
