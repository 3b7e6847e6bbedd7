/*
 * Plays the server's part while the role walks over a map: the loop hands the map the messages
 * with which a step begins and ends, and times the frames between them.
 */
#include "Data/RZDataCache.h"
#include "UserData/RZRoleUserData.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMap.h"
#include "sample/server/wire/Fields.h"
#include "tests/bench/OpenPage.h"

/// Measures a frame on the largest adventure map while the player walks. Everything but the renderer runs.
static void walkOverMap(benchmark::State& state) {
    using practice::Fields;
    constexpr int kLargest = 22010603;
    OpenPage page;
    page.open(
        RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(kLargest)));
    auto* map = dynamic_cast<RZGameBattleMap*>(getNewsMap());
    if (!map) return state.SkipWithError("The map didn't open");
    // Frames are parsed and passed straight to the map, so no connection takes part in the
    // measured time.
    const auto tell = [&](const Fields& fields, int code) { map->process(read(fields.frame(code)).get()); };
    tell(Fields().int16(0).int32(map->getInfo().getStartFootPoint()->getIndex()),
         practice::message::LoadMapMonstersData);

    for (auto _ : state) {
        // A new step is asked for only when the last one has ended, which keeps the role walking
        // from pass to pass.
        if (!map->getRole()->isMoving()) {
            map->readyToGoForward();
            tell(Fields().flag(true), practice::message::GoForward);
        }
        page.frame();
        tell(Fields().flag(false), practice::message::ArrivedAtTheLocation);
    }

    allowMilliseconds(state, 1.6);
    page.report(state);
}
BENCHMARK(walkOverMap)->Unit(benchmark::kMillisecond);
