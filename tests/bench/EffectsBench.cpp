/*
 * Plays five effects together in one scene and measures passes of the director's main loop. The
 * presenter only counts pictures, which also serves to notice when nothing was drawn.
 */
#include "Component/effects/RZElementCache.h"
#include "engine/drawing/DrawList.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "tests/bench/Bounds.h"

/// Measures a frame with five lively effects over a full screen. Everything but the renderer runs.
static void effects(benchmark::State& state) {
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    engine::Director& director = engine::Director::shared();
    auto& cache = *RZElementCache::sharedInstance();
    director.setWinSize({640, 960});
    std::size_t pictures = 0;
    director.setPresenter([&](const engine::DrawList& list) { pictures += list.vertices().size() / 4; });
    engine::Scene* scene = engine::Scene::create();
    director.replaceScene(scene);
    scene->setContentSize({640, 960});
    const auto play = [&] {
        for (const char* name : {"effect1009", "effect2003", "effect2402", "effect5005", "effect5014"}) {
            cache.playEffect(name, 0.08f, scene);
        }
    };

    int frame = 0;
    for (auto _ : state) {
        // Restarts the effects in frames 0, 60, 120 and so on, with the clock paused. The old
        // nodes are removed first, so that effects don't pile up and make later frames slower.
        if (frame++ % 60 == 0) {
            state.PauseTiming();
            scene->removeAllChildren();
            play();
            state.ResumeTiming();
        }
        director.mainLoop(engine::Director::kFrameInterval);
    }

    allowMilliseconds(state, 1);
    state.counters["pictures"] = benchmark::Counter(static_cast<double>(pictures), benchmark::Counter::kAvgIterations);
    // The benchmark library may begin with very short trial runs, so missing pictures count as an
    // error only after more than 60 frames.
    if (frame > 60 && pictures == 0) state.SkipWithError("The effects didn't play");
    cache.clear();
    director.purge();
    director.setPresenter({});
    engine::Files::shared().setSearchPaths({});
}
BENCHMARK(effects)->Unit(benchmark::kMillisecond);
