#include "Data/RZDataCache.h"
#include "Fight/scene/Battlefield.h"
#include "Fight/scene/FightAttack.h"
#include "Utils/Resources.h"
#include "engine/base/Log.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/bench/Bounds.h"
#include "tests/support/GameStage.h"

using namespace engine;

namespace {

/// Five fighters on each side.
RZ::ReadyToFightResponse everybody() {
    RZ::ReadyToFightResponse battle;
    for (int i = 0; i < 10; ++i) {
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

/// The busiest moment of a battle: all ten cards have all buffs, and a skill hits everybody. All but the drawing
/// itself.
static void battleFrame(benchmark::State& state) {
    setLogSink([](std::string_view) {});
    const GameStage stage;
    Director& director = Director::shared();
    director.setPresenter({});
    for (const char* sheet : {"ui-common", "ui-effect", "ui-infofight", "ui-infoeffect"}) {
        SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath("ui/" + std::string(sheet) + ".plist"));
    }
    const auto battle = RZFightReadyUserData::create();
    battle->putDataWithMessage(everybody());
    Battlefield* field = Battlefield::create({640, 960}, getResourcePath("map/battle1.png"));
    field->comeOnAllUnit(*battle);
    director.getRunningScene()->addChild(field);
    RZDataCache& tables = *RZDataCache::sharedRZDataCache();
    for (int i = 0; i < 10; ++i) {
        for (const auto* buff : tables.rows<RZBuffInfoData>())
            field->getFightUnitByGuid(std::to_string(i))->addBuff(buff);
    }

    RZ::FightUnderAttackData record;
    record.underAttackingData.isAttackSkillEnabled = record.underAttackingData.isHPChange = true;
    record.underAttackingData.hp = -100;
    record.underAttackingData.totalHP = 8900;
    const RZFightUnderAttackData hit(record, *battle);
    constexpr int kFire = 13010024;
    const auto strikeAll = [&] {
        std::vector<FightBlow> blows;
        for (int i = 0; i < 10; ++i)
            blows.push_back({.target = field->getFightUnitByGuid(std::to_string(i)), .hit = &hit});
        blows.front().target->fight(1, blows, tables.row<RZSkillInfoData>(kFire), {});
    };

    int frame = 0;
    for (auto _ : state) {
        // A skill takes two seconds.
        if (frame++ % 150 == 0) strikeAll();
        director.mainLoop(Director::kFrameInterval);
    }
    allowMilliseconds(state, 1.6);
    setLogSink({});
}
BENCHMARK(battleFrame)->Unit(benchmark::kMillisecond);
