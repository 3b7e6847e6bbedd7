/*
 * Fills a scene with 2,000 sprites that move, turn and fade at once, and times the main loop on
 * it. The presenter only counts, and the counts of the last frame decide after the loop whether
 * the run is valid.
 */
#include "engine/actions/Actions.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Director.h"
#include "tests/bench/Bounds.h"

#include <SDL.h>

using namespace engine;

/// Measures a frame of a very lively screen. Everything but the renderer runs.
static void livelySprites(benchmark::State& state) {
    Director& director = Director::shared();
    std::size_t batches = 0, pictures = 0;
    director.setPresenter([&](const DrawList& list) {
        batches = list.batches().size();
        // A sprite is a quad with four vertices.
        pictures = list.vertices().size() / 4;
    });

    auto* sheet = Texture::create(SDL_CreateRGBSurfaceWithFormat(0, 256, 256, 32, SDL_PIXELFORMAT_RGBA32), "sheet");
    Scene* scene = Scene::create();
    director.replaceScene(scene);
    for (int i = 0; i < 2000; ++i) {
        // Sprite 85, for example, stands in column 5 of row 2, at (95, 56), and shows the sixth of
        // the sheet's eight tiles.
        const auto column = static_cast<float>(i % 40), row = static_cast<float>(i / 40);
        auto* sprite = Sprite::createWithTexture(sheet, {32 * static_cast<float>(i % 8), 0, 32, 32});
        sprite->setPosition(20 + 15 * column, 20 + 18 * row);
        auto* move = MoveBy::create(0.7f, {8, 5});
        sprite->runAction(RepeatForever::create(Sequence::create(move, move->reverse())));
        sprite->runAction(RepeatForever::create(RotateBy::create(2, 360)));
        sprite->runAction(RepeatForever::create(Sequence::create(FadeTo::create(0.5f, 90), FadeTo::create(0.5f, 255))));
        scene->addChild(sprite);
    }
    // This untimed loop keeps the work of the scene's first frame out of the measurement.
    director.mainLoop(0);

    for (auto _ : state) director.mainLoop(Director::kFrameInterval);

    allowMilliseconds(state, 2);
    state.counters["batches"] = static_cast<double>(batches);
    if (pictures != 2000 || batches > 2) state.SkipWithError("2,000 sprites of one sheet draw together");
    director.purge();
    // The presenter refers to local variables, so it must be gone before they are.
    director.setPresenter({});
}
BENCHMARK(livelySprites)->Unit(benchmark::kMillisecond);
