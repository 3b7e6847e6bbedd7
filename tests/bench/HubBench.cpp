/*
 * Opens the hub once and then measures one frame per round, with a bound of 1.6 milliseconds.
 */
#include "Views/home/Openers.h"
#include "tests/bench/OpenPage.h"

/// A frame of the main hub.
static void hub(benchmark::State& state) {
    OpenPage page;
    page.open(LoadingMainData::create());
    for (auto _ : state) page.frame();
    allowMilliseconds(state, 1.6);
    page.report(state);
}
BENCHMARK(hub)->Unit(benchmark::kMillisecond);
