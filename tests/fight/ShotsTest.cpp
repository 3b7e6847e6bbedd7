/*
 * Draws battles, popups and banners and saves them as numbered pictures for a person to look at.
 * The tests are skipped unless the environment variable SHOTS is set. The first test also reads
 * its settings from that variable, while the other two only need it to exist. The directory
 * /tmp/shots is not created here. Apart from the check that banners remove themselves, nothing is
 * compared automatically.
 */
#include <gtest/gtest.h>
#include "Views/battle/Openers.h"
#include "tests/fight/Battles.h"
#include "tests/support/GameStage.h"

TEST(Shots, Fight) {
    const char* env = std::getenv("SHOTS");
    if (!env) GTEST_SKIP();
    int stage = 22010101, w = 640, h = 960, skip = 0;
    double every = 0.5, from = 0, to = 20;
    // Reads stage, size, start, end, interval and the number of skipped battles. Fields missing at
    // the end keep their defaults. With "22010101 640x960 2 10 0.25", pictures are taken from
    // second 2 to 10, every 15 frames, and skip stays 0.
    std::sscanf(env, "%d %dx%d %lf %lf %lf %d", &stage, &w, &h, &from, &to, &every, &skip);
    GameStage game({static_cast<float>(w), static_cast<float>(h)});
    Battles battles;
    // Prepares battles and drops them, so that the one shown is the battle that follows them in
    // the same world.
    for (int i = 0; i < skip; ++i) battles.onStage(stage);
    LoadingLayer::pushScene(LoadingFightData::create(battles.onStage(stage)));
    game.settle();
    int shot = 0;
    // Times are given in seconds and counted at 60 frames each. The defaults allow 1200 frames
    // with a picture at every 30th, so at most 40 pictures.
    for (int f = 0; f < to * 60; ++f) {
        if (f >= from * 60 && f % static_cast<int>(every * 60) == 0) {
            char name[200];
            std::snprintf(name, sizeof name, "/tmp/shots/%03d.png", shot++);
            game.saveScreenshot(name);
        }
        game.frame();
        // One remaining scene without a running transition means that the battle has closed, so
        // the loop ends early.
        if (engine::Director::shared().sceneCount() == 1 && !engine::Director::shared().isChangingScene()) {
            std::cout << "over after " << f / 60.0 << " s\n";
            break;
        }
    }
}

#include "Fight/scene/RZStreamerSprite.h"
#include "Fight/script/RZFightUserData.h"
#include "Protocol/CapturableCardsResponse.h"
#include "Protocol/CaptureResultResponse.h"
#include "UserData/Bag.h"
TEST(Shots, Popups) {
    if (!std::getenv("SHOTS")) GTEST_SKIP();
    GameStage game;
    for (int f : {70011004, 70011005}) RZ::functions().addFunctionStatus(f);
    RZ::bag().getItemUserDataById(30012101)->count = 3;
    Battles battles;
    auto script = battles.onStage(22010102);
    LoadingLayer::pushScene(LoadingFightData::create(script));
    game.settle();
    auto* page = battlePage();
    const auto fight = RZFightUserData::create();
    // Reads the battle's script a second time, to get fighter objects from which the popups below
    // can be created.
    fight->putDataWithMessage(*script);
    int n = 0;
    // The counter runs on through popups and banners, so sorting by file name gives the order in
    // which they were shown.
    const auto shot = [&](const std::string& name) {
        game.saveScreenshot("/tmp/shots/p" + std::to_string(n++) + name + ".png");
    };
    LoadingLayer::showLayer(
        LoadingFightPlaceData::create(fight->allyFightUnits[0], fight->allyFightUnits.back(), [](auto&) {}), page);
    game.settle();
    game.run(40);
    shot("swap");
    page->removeAllChildren();
    auto enemies = fight->enemyFightUnits;
    // Cuts the list to four enemies. The stage must have at least that many, because resize would
    // otherwise append empty references.
    enemies.resize(4);
    LoadingLayer::showLayer(LoadingAttractData::create(enemies, [](auto&) {}), page);
    game.settle();
    game.run(40);
    shot("capture");
    page->removeAllChildren();
    // Without a callback the same popup takes its other form, which is saved as "leave".
    LoadingLayer::showLayer(LoadingAttractData::create(enemies), page);
    game.settle();
    game.run(40);
    shot("leave");
    // Leaves the battle, so that the banners appear on the scene behind it.
    engine::Director::shared().popScene();
    game.run(5);
    auto* scene = engine::Director::shared().getRunningScene();
    using B = RZStreamerSprite;
    const auto card = RZCardUserData::create();
    card->initWithIDC(12011017);
    // Each entry makes a banner, puts it on the scene and then starts one of its animations. The
    // names become part of the file names.
    const std::pair<std::string, std::function<void()>> banners[] = {
        {"win",
         [&] {
             auto* b = B::createWithNone("streamer_red_bar.png");
             b->showOn(scene);
             b->win();
         }},
        {"loot",
         [&] {
             auto* b = B::createWithNone("streamer_red_bar.png");
             b->showOn(scene);
             b->loot();
         }},
        {"pass",
         [&] {
             auto* b = B::createWithNone("streamer_red_bar.png");
             b->showOn(scene);
             b->pass();
         }},
        {"duel",
         [&] {
             auto* b = B::createWithNone("streamer_red_bar.png", "string_dz.png");
             b->showOn(scene);
             b->comeOn();
         }},
        {"upgrade", [&] {
             auto* b = B::createWithUpgrade("streamer_red_bar.png", *card);
             b->showOn(scene);
             b->comeOn();
         }}};
    scene->setContentSize({640, 960});
    for (auto& [name, show] : banners) {
        show();
        // Eight pictures at intervals of 12 frames cover 96 frames. After 60 more, the banner must
        // have removed itself from the scene, or the check below fails and names it.
        for (int i = 0; i < 8; ++i) {
            game.run(12);
            shot(name);
        }
        game.run(60);
        EXPECT_EQ(scene->getChildrenCount(), 0) << name;
    }
}
// Plays a script written by hand instead of a fight worked out by the server, so that rare events
// all occur within one round.
TEST(Shots, Showcase) {
    if (!std::getenv("SHOTS")) GTEST_SKIP();
    GameStage game;
    Battles battles;
    practice::Battle b = practice::meetMonsters(battles.world, battles.player(), 22010402);
    practice::Script s;
    // fighters 1-5 allies, 6 reserve, 7.. enemies
    const int e = 7;
    // The helper below adds to the last round, so a round must exist before its first call.
    s.rounds.emplace_back();
    auto turn = [&](int who, practice::Hit hit, int skill = 0) {
        practice::Turn t{.fighter = who};
        t.attacks.push_back({.attacker = who, .skill = skill, .hits = {hit}});
        s.rounds.back().turns.push_back(t);
    };
    turn(e, {.target = 3, .guard = practice::Guard{2, 13010008}, .hp = -500, .left = 3000});
    turn(1, {.target = e + 1, .hp = -800, .left = 900, .isCritical = true, .answer = practice::StrikeBack{.fighter = e + 1, .hp = -300, .left = 4000}});
    turn(5, {.target = e + 2, .misses = true, .left = 900});
    turn(e + 3, {.target = 4, .hp = -100, .left = 900, .buffs = {{17010001}, {17010002}}});
    // Built without the helper, because that always adds an attack. This fighter loses his last
    // 900 points and dies without striking, and the next one is healed.
    practice::Turn t{.fighter = e + 4, .hp = -900, .left = 0, .diesAtOnce = true};
    s.rounds.back().turns.push_back(t);
    s.rounds.back().turns.push_back({.fighter = 2, .hp = 600, .left = 3600});
    // A second round that consists only of a replacement: reserve 6 comes in for fighter 1.
    s.rounds.push_back({.replacements = {{6, 1}}});
    s.winner = 1;
    b.script = s;
    LoadingLayer::pushScene(LoadingFightData::create(Battles::read(practice::wholeScript(b))));
    game.settle();
    // Takes 45 pictures three frames apart, which covers 135 frames of the battle.
    for (int i = 0; i < 45; ++i) {
        game.run(3);
        { char n[100]; std::snprintf(n, sizeof n, "/tmp/shots/c%03d.png", i); game.saveScreenshot(n); }
    }
}
