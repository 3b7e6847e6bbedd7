/*
 * Measures the page with the card collection in two ways: how long it takes to build and draw, and
 * how long a frame takes while its list scrolls. Both benchmarks first fill the player's
 * collection and then open the page through the same kind of opener. Texture memory is shared, so
 * what has been drawn before affects the times.
 */
#include "UserData/RZRoleUserData.h"
#include "Views/cards/Openers.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/TextureCache.h"
#include "tests/bench/OpenPage.h"

#include <algorithm>
#include <chrono>

namespace {

/// Gives the player 500 cards, with every kind among them.
void collect500Cards() {
    const auto kinds = RZDataCache::sharedRZDataCache()->rowsWhere<&RZCardPropInfoData::getCardUsage>(1);
    // The condition looks at the size of the collection, while i only picks the kind and the guid.
    // The kinds take turns: if there were 40, the cards with i = 0 and i = 40 would be of the same
    // kind.
    for (std::size_t i = 0; RZ::player().cardUserDatas.size() < 500; ++i) {
        const auto card = RZCardUserData::createFromRow(kinds[i % kinds.size()]->getFID());
        card->guid = "card " + std::to_string(i);
        RZ::player().addCardUserData(card.get());
    }
}

// Searches depth first and returns the first list it meets, or null if there is none. The given
// node itself isn't tested, only what lies below it.
engine::ScrollView* findList(const engine::Node& node) {
    for (const auto& child : node.getChildren()) {
        auto* list = dynamic_cast<engine::ScrollView*>(child.get());
        if (!list) list = findList(*child);
        if (list) return list;
    }
    return nullptr;
}

}  // namespace

/// Measures the time from the end of loading to the first frame. No card's picture is in memory yet.
static void collectionOpens(benchmark::State& state) {
    OpenPage page;
    collect500Cards();
    // The reference keeps the opener alive for all rounds, since each round asks its plan for a
    // view again.
    const engine::Ref<LoadingData> opener(LoadingFriendData::create());
    page.open(opener.get());
    for (auto _ : state) {
        state.PauseTiming();
        // The old page has to leave before the textures are cleared, because textures that are
        // still in use would stay in memory. This clean-up isn't timed.
        page.director.replaceScene(engine::Scene::create());
        page.frame();
        engine::TextureCache::shared().removeUnusedTextures();
        state.ResumeTiming();
        engine::Node* view = opener->plan.view();
        dynamic_cast<RZBaseLayerInterface&>(*view).build();
        page.director.getRunningScene()->addChild(view);
        page.frame();
    }
    allowMilliseconds(state, 100);
    page.report(state);
}
BENCHMARK(collectionOpens)->Unit(benchmark::kMillisecond);

/// Scrolls quickly through all cards. At first, none of their pictures is in memory.
static void collectionScrolls(benchmark::State& state) {
    OpenPage page;
    collect500Cards();
    page.open(LoadingFriendData::create());
    engine::ScrollView* list = findList(*engine::Director::shared().getRunningScene());
    const float top = list->minContainerOffset().y;
    float y = top;
    double slowest = 0;
    for (auto _ : state) {
        // The offset starts at its negative minimum and rises by 40 each round; near zero it jumps
        // back. With a minimum of -100, it goes -60, -20, -100, -60.
        y = y < -40 ? y + 40 : top;
        const auto begin = std::chrono::steady_clock::now();
        list->setContentOffset({0, y});
        page.frame();
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - begin;
        // Kept separately, because the benchmark's average would hide a single slow frame.
        slowest = std::max(slowest, time.count());
    }
    allowMilliseconds(state, 16);
    state.counters["slowest_ms"] = slowest;
    page.report(state);
}
BENCHMARK(collectionScrolls)->Unit(benchmark::kMillisecond);
