#include "UserData/RZRoleUserData.h"
#include "Views/forge/Openers.h"
#include "tests/bench/OpenPage.h"

/// The forge for somebody who has never parted with a card.
static void openWith500Cards(OpenPage& page) {
    for (int i = 0; i < 500; ++i) {
        const auto card = RZCardUserData::createFromRow(i % 2 ? 12011017 : 12011065);
        card->guid = "card " + std::to_string(i);
        RZ::player().addCardUserData(card.get());
    }
    page.open(LoadingCardMakeData::create(kCardMakeEat));
}

static void forge(benchmark::State& state) {
    OpenPage page;
    openWith500Cards(page);
    for (auto _ : state) page.frame();
    allowMilliseconds(state, 1.6);
    page.report(state);
}
BENCHMARK(forge)->Unit(benchmark::kMillisecond);

/// A tap on a card, after which the page shows anew.
static void forgeChoice(benchmark::State& state) {
    OpenPage page;
    openWith500Cards(page);
    auto& touches = page.director.touchDispatcher();
    const engine::Point card{249, 323};
    for (auto _ : state) {
        touches.touchBegan(0, card);
        touches.touchEnded(0, card);
        page.frame();
    }
    allowMilliseconds(state, 16);
    page.report(state);
}
BENCHMARK(forgeChoice)->Unit(benchmark::kMillisecond);
