#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "tests/bench/OpenPage.h"

/// Measures a frame of a page, for a player who has played for a while. Everything but the renderer runs.
static void page(benchmark::State& state, LoadingData* (*opener)()) {
    OpenPage page;
    page.open(opener());
    for (auto _ : state) page.frame();
    allowMilliseconds(state, 1.6);
    page.report(state);
}
BENCHMARK_CAPTURE(page, hub, LoadingMainData::create)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(page, areas, LoadingAreaData::create)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(page, loot, [] {
    return LoadingPrepareData::create(PrepareTypeEnum::Loot);
})->Unit(benchmark::kMillisecond);
