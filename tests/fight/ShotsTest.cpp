#include "Fight/scene/RZFightLayer.h"
#include "tests/fight/Battles.h"
#include "tests/support/GameStage.h"
#include <gtest/gtest.h>

TEST(Shots, Fight) {
    const char* env = std::getenv("SHOTS");
    if (!env) GTEST_SKIP();
    int stage = 22010101, w = 640, h = 960, skip = 0;
    double every = 0.5, from = 0, to = 20;
    std::sscanf(env, "%d %dx%d %lf %lf %lf %d", &stage, &w, &h, &from, &to, &every, &skip);
    GameStage game({static_cast<float>(w), static_cast<float>(h)});
    Battles battles;
    for (int i = 0; i < skip; ++i) battles.onStage(stage);
    LoadingLayer::pushScene(LoadingFightData::create(battles.onStage(stage)));
    game.settle();
    int shot = 0;
    for (int f = 0; f < to * 60; ++f) {
        if (f >= from * 60 && f % static_cast<int>(every * 60) == 0) {
            char name[200];
            std::snprintf(name, sizeof name, "/tmp/shots/%03d.png", shot++);
            game.saveScreenshot(name);
        }
        game.frame();
        if (engine::Director::shared().sceneCount() == 1 && !engine::Director::shared().isChangingScene()) {
            std::cout << "over after " << f / 60.0 << " s\n";
            break;
        }
    }
}
