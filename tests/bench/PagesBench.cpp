#include "RZDirector.h"
#include "UserData/RZUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "sample/server/RecordedLogin.h"
#include "tests/bench/Bounds.h"
#include "tests/support/Receive.h"

/// A frame of a page of somebody who has played for a while: everything up to the renderer.
static void page(benchmark::State& state, LoadingData* (*open)()) {
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    engine::Director& director = engine::Director::shared();
    director.setWinSize({640, 960});
    std::size_t pictures = 0;
    director.setPresenter([&](const engine::DrawList& list) { pictures = list.vertices().size() / 4; });
    for (const std::string& frame : practice::recordLogin(SAMPLE_WORLD)) receive(frame);

    LoadingData* opener = open();
    std::erase_if(opener->plan.units, [](const auto& unit) { return unit.dataType == kUnitRequest; });
    director.runWithScene(engine::Scene::create());
    LoadingLayer::replaceScene(opener);
    for (int i = 0; i < 200; ++i) director.mainLoop(engine::Director::kFrameInterval);

    for (auto _ : state) director.mainLoop(engine::Director::kFrameInterval);

    allowMilliseconds(state, 1.6);
    state.counters["pictures"] = static_cast<double>(pictures);
    if (pictures < 40) state.SkipWithError("The page didn't open");
    LoadingLayer::clearSharedInstance();
    director.purge();
    director.setPresenter({});
    RZ::RZUserData::clearSharedInstance();
    engine::Files::shared().setSearchPaths({});
}
BENCHMARK_CAPTURE(page, hub, LoadingMainData::create)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(page, areas, LoadingAreaData::create)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(page, loot, [] {
    return LoadingPrepareData::create(PrepareTypeEnum::Loot);
})->Unit(benchmark::kMillisecond);
