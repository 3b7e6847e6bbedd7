#include "Data/RZDataCache.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "Utils/Numbers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMap.h"
#include "engine/drawing/DrawList.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "sample/server/RecordedLogin.h"
#include "sample/server/wire/Fields.h"
#include "tests/bench/Bounds.h"
#include "tests/support/Receive.h"

/// A frame on the largest adventure map while the player walks over it: everything up to the renderer.
static void walkOverMap(benchmark::State& state) {
    using practice::Fields;
    constexpr int kLargest = 22010603, kMonsters = 11306, kGo = 11308, kArrived = 11310;
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    engine::Director& director = engine::Director::shared();
    director.setWinSize({640, 960});
    std::size_t pictures = 0;
    director.setPresenter([&](const engine::DrawList& list) { pictures = list.vertices().size() / 4; });
    for (const std::string& frame : practice::recordLogin(SAMPLE_WORLD)) receive(frame);

    LoadingData* opener =
        RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(kLargest));
    std::erase_if(opener->plan.units, [](const auto& unit) { return unit.dataType == kUnitRequest; });
    director.runWithScene(engine::Scene::create());
    LoadingLayer::replaceScene(opener);
    for (int i = 0; i < 200; ++i) director.mainLoop(engine::Director::kFrameInterval);
    auto* map = dynamic_cast<RZGameBattleMap*>(getNewsMap());
    if (!map) return state.SkipWithError("The map didn't open");
    const auto tell = [&](const Fields& fields, int code) { map->process(read(fields.frame(code)).get()); };
    tell(Fields().int16(0).int32(map->getInfo().getStartFootPoint()->getIndex()), kMonsters);

    for (auto _ : state) {
        if (!map->getRole()->isMoving()) {
            map->readyToGoForward();
            tell(Fields().flag(true), kGo);
        }
        director.mainLoop(engine::Director::kFrameInterval);
        tell(Fields().flag(false), kArrived);
    }

    allowMilliseconds(state, 1.6);
    state.counters["pictures"] = static_cast<double>(pictures);
    LoadingLayer::clearSharedInstance();
    director.purge();
    director.setPresenter({});
    RZ::RZUserData::clearSharedInstance();
    engine::Files::shared().setSearchPaths({});
}
BENCHMARK(walkOverMap)->Unit(benchmark::kMillisecond);
