#include "UserData/Arena.h"
#include "UserData/Patrols.h"
#include "UserData/RZDrawoffUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/arena/Openers.h"
#include "Views/cards/Openers.h"
#include "engine/base/Log.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Renderer.h"
#include "tests/bench/OpenPage.h"
#include "tests/support/HiddenWindow.h"
#include "tests/support/Nodes.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <filesystem>

#include <malloc.h>

namespace {

/// The sample world with `heroes` more heroes, each with a picture of its own, as after some years of updates.
class GrownWorld {
public:
    explicit GrownWorld(int heroes) {
        const std::string world = std::string(SAMPLE_WORLD) + "/", table = "data/CardPropInfo.plist";
        std::string text = engine::Files::shared().read(world + table).value(), records;
        const auto begin = text.find("<key>12011017</key>"), end = text.find("</dict>", begin) + 7;
        const std::string paladin = text.substr(begin, end - begin), folder = getResourcePath("card/");
        for (int i = 0; i < heroes; ++i) {
            const std::string picture = "grown" + std::to_string(i) + ".png";
            std::string hero = paladin;
            replaceAll(hero, "12011017", std::to_string(heroAt(i)));
            replaceAll(hero, "hero_paladin.png", picture);
            records += hero;
            std::filesystem::create_symlink(world + folder + "hero_paladin.png", files_.path(folder + picture));
        }
        files_.path(table);
        files_.write(table, text.insert(begin, records));
        engine::Files::shared().setWritablePath(files_.path(""));
        RZDataCache::purgeSharedRZDataCache();
    }
    ~GrownWorld() {
        engine::Files::shared().setWritablePath("");
        RZDataCache::purgeSharedRZDataCache();
    }

    static int heroAt(int index) { return 12500000 + index; }

private:
    TemporaryFiles files_;
};

/// Draws the page in a hidden window. Without a window, the game would read a picture file only when a renderer needs
/// it.
class PageInWindow : public OpenPage {
public:
    PageInWindow() : renderer_(engine::Renderer::create(window_.get(), kFrame)) {
        director.setPresenter([this](const engine::DrawList& list) {
            pictures = list.vertices().size() / 4;
            renderer_->present(list);
        });
        engine::setLogSink([](std::string_view) {});
    }
    ~PageInWindow() {
        director.setPresenter({});
        engine::setLogSink({});
    }

    void openWithPictures(LoadingData* opener) {
        open(opener);
        waitUntil([this] {
            frame();
            return !LoadingLayer::getIsLoading();
        });
    }

private:
    /// Only a corner of the screen, so that drawing takes little time.
    static constexpr engine::Size kFrame{64, 96};
    HiddenWindow window_{kFrame};
    std::unique_ptr<engine::Renderer> renderer_;
};

double megabytes() {
    const auto memory = ::mallinfo2();
    return static_cast<double>(memory.uordblks + memory.hblkhd) / 1e6;
}

RZ::Records<RZCardUserData> makeTeam(int first) {
    RZ::Records<RZCardUserData> team;
    for (int i = 0; i < 5; ++i) team.push_back(RZCardUserData::createFromRow(i % 2 ? 12011001 : 12011109));
    team.front()->level = first;
    return team;
}

LoadingData* openPatrol(int rows) {
    for (int i = 0; i < rows; ++i) {
        const auto& rival = RZ::patrols().patrolDataVector.emplace_back(RZRivalUserData::create());
        rival->name = "巡夜人" + std::to_string(i);
        rival->level = i;
        rival->cardUserDatas = makeTeam(i);
    }
    return LoadingPatrolData::create();
}

LoadingData* openArena(int places) {
    constexpr int kBest = 1, kBehind = 4;
    for (int i = places; i > 0; --i) {
        const auto& place = RZ::arena().allianceRankDatas.emplace_back(RZAllianceRankUserData::create());
        place->playerName = "挑战者" + std::to_string(i);
        place->rank = i;
        place->score = 10 * (places - i);
        place->status = i > 10 ? kBehind : kBest;
        place->cards = makeTeam(i);
    }
    return LoadingRankListData::create();
}

LoadingData* openPool(int cards) {
    const auto pool = RZDrawoffUserData::create();
    for (int i = 0; i < cards; ++i) pool->offer.cardShow += std::to_string(GrownWorld::heroAt(i)) + ',';
    pool->offer.cardShow.pop_back();
    return LoadingRecruitCardData::create(pool, {});
}

LoadingData* openCollection(int heroes) {
    for (int i = 0; i < heroes; ++i) {
        const auto card = RZCardUserData::createFromRow(GrownWorld::heroAt(i));
        card->guid = "card " + std::to_string(i);
        RZ::player().addCardUserData(card.get());
    }
    return LoadingFriendData::create();
}

}  // namespace

/// Measures how time and memory grow with the count of entries. Entries that are out of sight should cost almost
/// nothing.
static void grow(benchmark::State& state, LoadingData* (*opener)(int count)) {
    const auto count = static_cast<int>(state.range(0));
    const GrownWorld world(count);
    PageInWindow page;
    // Opens the page with one entry first, so that the things that every page needs aren't measured.
    page.openWithPictures(opener(1));
    const engine::Ref<LoadingData> opened(opener(count));
    const double before = megabytes();
    for (auto _ : state) page.openWithPictures(opened.get());
    state.counters["megabytes"] = megabytes() - before;
    // Expects only 10 pictures, because the popup with the cards of a recruiting pool has fewer pictures than a page.
    page.report(state, 10);
}
#define GROWTH ->Arg(100)->Arg(1000)->Iterations(1)->Unit(benchmark::kMillisecond)
BENCHMARK_CAPTURE(grow, rows, openPatrol) GROWTH;
BENCHMARK_CAPTURE(grow, places, openArena) GROWTH;
BENCHMARK_CAPTURE(grow, cards, openPool) GROWTH;

/// Scrolls through a collection of 100 or 1000 heroes.
static void growingCollection(benchmark::State& state) {
    const auto count = static_cast<int>(state.range(0));
    const GrownWorld world(count);
    PageInWindow page;
    page.openWithPictures(openCollection(count));
    auto* list = const_cast<engine::ScrollView*>(findNode<engine::ScrollView>());
    const double before = megabytes();
    for (auto _ : state) {
        for (float y = list->minContainerOffset().y; y < 0; y += 40) {
            list->setContentOffset({0, y});
            page.frame();
        }
    }
    state.counters["megabytes"] = megabytes() - before;
    page.report(state);
}
BENCHMARK(growingCollection) GROWTH;
