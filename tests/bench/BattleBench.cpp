/*
 * Builds a battle under the shared director and measures passes of its main loop. The message from
 * everybody() fills the user data, the user data fills the battlefield, and from then on the
 * fighters are found by their guid. Log sink, search paths, sprite frames, tables and presenter
 * belong to the whole process, so they are reset at the end, before another benchmark runs.
 */
#include "Data/RZDataCache.h"
#include "Fight/scene/Battlefield.h"
#include "Fight/scene/SkillCutIn.h"
#include "Utils/Resources.h"
#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "tests/bench/Bounds.h"

using namespace engine;

namespace {

/// Five fighters on each side.
RZ::ReadyToFightResponse everybody() {
    RZ::ReadyToFightResponse battle;
    for (int i = 0; i < 10; ++i) {
        // The loop number determines everything that differs between fighters. For i = 7, the guid
        // is "7", the team 1 + 7 / 5 = 2, the index 1 + 7 % 5 = 3 and the position 1 + 7 % 2 = 2.
        // The benchmark relies on the guids being "0" to "9".
        RZ::FightUnit unit;
        unit.guid = std::to_string(i);
        unit.resourceID = i < 5 ? 12011017 : 12012002;
        unit.fid = static_cast<std::uint8_t>(i);
        unit.teamNumber = static_cast<std::uint8_t>(1 + i / 5);
        unit.isIntoFormation = true;
        unit.index = static_cast<std::uint8_t>(1 + i % 5);
        unit.position = static_cast<std::uint8_t>(1 + i % 2);
        unit.hp = unit.hpMax = 9000;
        battle.unitDatas.push_back(unit);
    }
    return battle;
}

}  // namespace

/// The busiest moment of a battle: all ten cards have all buffs, and a skill hits every fighter. Measures everything
/// except the renderer.
static void battleFrame(benchmark::State& state) {
    setLogSink([](std::string_view) {});
    Files::shared().setSearchPaths({SAMPLE_WORLD});
    Director& director = Director::shared();
    director.setWinSize({640, 960});
    director.replaceScene(Scene::create());
    director.mainLoop(0);
    for (const char* sheet : {"ui-common", "ui-effect", "ui-infofight", "ui-infoeffect"}) {
        SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath("ui/" + std::string(sheet) + ".plist"));
    }
    const auto battle = RZFightReadyUserData::create();
    battle->putDataWithMessage(everybody());
    Battlefield* field = Battlefield::create({640, 960}, getResourcePath("map/battle1.png"));
    field->comeOnAllUnit(*battle);
    director.getRunningScene()->addChild(field);
    RZDataCache& tables = *RZDataCache::sharedRZDataCache();
    // Adds every row of the buff table to each fighter, so the load grows with the table.
    for (int i = 0; i < 10; ++i) {
        for (const auto* buff : tables.rows<RZBuffInfoData>())
            field->getFightUnitByGuid(std::to_string(i))->addBuff(buff);
    }

    constexpr int kFire = 13010024;
    const auto* skill = tables.row<RZSkillInfoData>(kFire);
    // Each strike passes the same numbers: a loss of 100, and 8900, which is the 9000 from
    // everybody() less 100. They don't sink from strike to strike, however many rounds the
    // benchmark runs.
    const auto strikeAll = [&] {
        showSkillCutIn(*field->getFightUnitByGuid("0")->getData(), skill->getName());
        for (int i = 0; i < 10; ++i) {
            RZFightUnit* unit = field->getFightUnitByGuid(std::to_string(i));
            unit->changeHP(-100, 8900, true);
            unit->playAttackedEffect(skill, false);
            unit->shake(1);
        }
    };

    std::size_t pictures = 0;
    // Four vertices make one picture, so a list with 400 vertices counts as 100.
    director.setPresenter([&](const DrawList& list) { pictures += list.vertices().size() / 4; });
    int frame = 0;
    for (auto _ : state) {
        // Strikes twice a second, so that the effects of the last strike are still playing.
        if (frame++ % 30 == 0) strikeAll();
        director.mainLoop(Director::kFrameInterval);
    }
    // The sum covers all rounds. kAvgIterations divides it by their number, which gives the
    // pictures per frame.
    state.counters["pictures"] = benchmark::Counter(static_cast<double>(pictures), benchmark::Counter::kAvgIterations);
    // The presenter holds a reference to the local counter, so it has to go before this function
    // returns.
    director.setPresenter({});
    allowMilliseconds(state, 1.6);
    director.purge();
    SpriteFrameCache::shared().removeSpriteFrames();
    RZDataCache::purgeSharedRZDataCache();
    Files::shared().setSearchPaths({});
    setLogSink({});
}
BENCHMARK(battleFrame)->Unit(benchmark::kMillisecond);
