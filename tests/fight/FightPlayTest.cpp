#include "Fight/scene/Battlefield.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/Preferences.h"
#include "Views/battle/Openers.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"
#include "tests/fight/Battles.h"
#include "tests/support/GameStage.h"
#include "tests/support/LogLines.h"
#include "tests/support/Windows.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

/// What every fighter has left at the end, by the records in the order in which they are played.
std::map<int, int> hitPointsAfter(const practice::Battle& battle) {
    std::map<int, int> left;
    for (const auto& each : battle.fighters) left[each.number] = each.card.hp;
    for (const practice::Round& round : battle.script->rounds) {
        for (const practice::Turn& turn : round.turns) {
            for (const practice::Attack& attack : turn.attacks) {
                for (const practice::Hit& hit : attack.hits) {
                    if (hit.hp != 0) left[hit.guard ? hit.guard->fighter : hit.target] = hit.left;
                    if (hit.answer && hit.answer->hp != 0) left[attack.attacker] = hit.answer->left;
                }
            }
            if (turn.hp != 0 && turn.diesAtOnce) left[turn.fighter] = turn.left;
        }
        for (const practice::Turn& turn : round.turns) {
            if (turn.hp != 0 && !turn.diesAtOnce) left[turn.fighter] = turn.left;
        }
    }
    return left;
}

class FightPlay : public testing::Test {
protected:
    void open(LoadingData* opener) {
        opener->closeFunc = [this](int) { ++closings; };
        LoadingLayer::pushScene(opener);
        stage.settle();
        page = battlePage();
        ASSERT_TRUE(page);
    }
    /// In a hurry, without pictures.
    void play(float seconds) {
        director.setPresenter({});
        for (float time = 0; time < seconds; time += 0.05f) director.mainLoop(0.05f);
    }
    bool isOver() const { return director.sceneCount() == 1 && !director.isChangingScene(); }
    static bool shows(const std::string& text) {
        return host::findLabel([&](const std::string& label) { return label == text; }).has_value();
    }
    Battlefield* field() const {
        for (const auto& child : page->getChildren()) {
            for (const auto& inner : child->getChildren()) {
                if (auto* found = dynamic_cast<Battlefield*>(inner.get())) return found;
            }
        }
        return nullptr;
    }
    practice::Battle fightOnStage(int number) {
        practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), number);
        practice::fight(battles.world, battle);
        return battle;
    }

    const LogLines log;
    GameStage stage;
    engine::Director& director = engine::Director::shared();
    Battles battles;
    engine::Ref<RZBaseScene> page;
    int closings = 0;
};

}  // namespace

TEST(HandOver, HappensOnceHoweverItIsCalled) {
    std::string told;
    const auto say = [&](const char* word) { return [&told, word] { told += word; }; };
    const auto frame = [] { engine::Director::shared().mainLoop(0); };
    {
        const HandOver twice(say("a")), copy(twice);
        twice();
        copy();
        EXPECT_EQ(told, "a");
        // Nobody calls this one.
        HandOver(say("b"));
        EXPECT_EQ(told, "a");
    }
    frame();
    EXPECT_EQ(told, "ab");
    const HandOver inner(say("d"));
    HandOver([&] {
        inner();
        told += "c";
    })();
    EXPECT_EQ(told, "abcd") << "the next step waits for the end of this one";
    frame();
    EXPECT_EQ(told, "abcd");
}

TEST_F(FightPlay, EndsAsTheServerFoughtIt) {
    const std::vector<int> stages = battles.world.tables.ids("ZoneMapInfo");
    for (std::size_t i = 0; i < stages.size(); i += 3) {
        const int number = stages[i];
        SCOPED_TRACE(number);
        const practice::Battle battle = fightOnStage(number);
        open(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
        const engine::Ref<Battlefield> shown = field();
        for (int minutes = 0; minutes < 10 && !isOver(); ++minutes) play(60);
        ASSERT_TRUE(isOver());
        const auto left = hitPointsAfter(battle);
        for (const auto& each : battle.fighters) {
            const RZFightUnit* unit = shown->getFightUnitByGuid(each.card.guid);
            if (!unit) continue;
            EXPECT_EQ(unit->getHP(), std::max(left.at(each.number), 0)) << each.number;
        }
    }
    EXPECT_GE(closings, 6);
    EXPECT_FALSE(log.mention("No sprite frame"));
}

TEST_F(FightPlay, KeepsTheHitPointsOfTheLastRowOnTheScreen) {
    // Three in a row have the largest cards, and the first of them stands behind.
    battles.player().teams[0].formation = 14010001;
    open(LoadingFightData::create(Battles::ready(fightOnStage(22010101))));
    const RZFightUnit* hero = field()->getFightUnitByGuid(battles.player().mainCard().guid);
    EXPECT_GT(hero->getOldPosition().y, 20) << "the bar hangs below the card";
}

TEST_F(FightPlay, ADamagedScriptIsToldAndNotPlayed) {
    const practice::Battle battle = fightOnStage(22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    play(1);
    const std::string body = practice::wholeScript(battle).frame(11302).substr(2, 900);
    RZ::FightScriptResponse cut;
    cut.readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
    RZ::deliver(cut);
    play(1);
    constexpr auto kNoAnswer = "灯塔那边没有回音，请稍后再试。";
    EXPECT_TRUE(shows(kNoAnswer));
    EXPECT_FALSE(isOver());
    host::play(stage, "tap \"确定\"\nwait 2");
    EXPECT_TRUE(isOver());
    EXPECT_EQ(closings, 1);
}

TEST_F(FightPlay, AReserveTakesThePlaceOfWhomItReplaces) {
    const practice::Battle battle = fightOnStage(22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    const RZFightUnitData& first = *field()->getFightUnitByGuid(battle.fighters.front().card.guid)->getData();
    ASSERT_TRUE(first.partner);
    RZFightUnit* out = field()->getFightUnitByGuid(first.guid);
    field()->onReplaceUnit(out, nullptr);
    EXPECT_TRUE(out->isVisible());
    field()->onReplaceUnit(out, first.partner);
    RZFightUnit* in = field()->getFightUnitByGuid(first.partner->guid);
    ASSERT_TRUE(in);
    EXPECT_FALSE(out->isVisible());
    EXPECT_EQ(in->getOldPosition(), out->getOldPosition());
    EXPECT_EQ(field()->getFightUnitByGuid(first.guid), out);
    field()->onReplaceUnit(in, out->getData());
    EXPECT_TRUE(out->isVisible()) << "he can come back";
    EXPECT_FALSE(in->isVisible());
}

TEST_F(FightPlay, ShowsWhoFightsAlsoWhenNobodyHasToldOfTheChange) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    const auto reserve =
        std::ranges::find_if(battle.fighters, [](auto& each) { return each.team == 1 && each.isReserve; });
    ASSERT_NE(reserve, battle.fighters.end());
    const auto first = std::ranges::find(battle.fighters, reserve->column, &practice::Fighter::column);
    std::swap(first->isReserve, reserve->isReserve);
    practice::fight(battles.world, battle);
    play(2);
    RZ::deliver(*Battles::read(practice::wholeScript(battle)));
    const RZFightUnit* in = field()->getFightUnitByGuid(reserve->card.guid);
    EXPECT_TRUE(in && in->isVisible());
    EXPECT_FALSE(field()->getFightUnitByGuid(first->card.guid)->isVisible());
}

TEST_F(FightPlay, AScriptThatComesTooLateStartsNothing) {
    const practice::Battle battle = fightOnStage(22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    play(23);
    constexpr auto kNoAnswer = "灯塔那边没有回音，请稍后再试。";
    EXPECT_TRUE(shows(kNoAnswer));
    const RZFightUnit* first = field()->getFightUnitByGuid(battle.fighters.front().card.guid);
    const engine::Point place = first->getPosition();
    RZ::deliver(*Battles::read(practice::wholeScript(battle)));
    play(0.5f);
    EXPECT_EQ(first->getPosition(), place) << "the fight has begun under the message";
}

TEST_F(FightPlay, TellsALostFightFromAWonOne) {
    for (const bool isLost : {false, true}) {
        practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010101);
        // Those with one hit point are no match.
        for (practice::Fighter& each : battle.fighters) {
            if ((each.team == 1) == isLost) each.card.hp = each.card.attack = 1;
        }
        practice::fight(battles.world, battle);
        open(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
        const auto hasBanner = [&] {
            std::ostringstream tree;
            host::printSceneTree(tree);
            return tree.str().find(isLost ? "string_lost.png" : "string_win0.png") != std::string::npos;
        };
        bool isTold = false;
        for (int tries = 0; tries < 3000 && !isOver(); ++tries) {
            play(0.2f);
            isTold = isTold || hasBanner();
        }
        EXPECT_TRUE(isTold) << isLost;
    }
}

/// When the player lets the game go on by itself, it throws his ropes.
TEST_F(FightPlay, ARopeIsThrownByItselfOnlyWhileThereIsOne) {
    constexpr int kRope = 30012101;
    RZ::preferences().autoForward = RZ::preferences().autoAttract = true;
    const engine::Ref<RZItemUserData> rope = RZ::bag().getItemUserDataById(kRope);
    for (const int count : {0, 1}) {
        rope->count = count;
        int thrown = 0;
        LoadingLayer::showLayer(LoadingAttractData::create({}, [&](const RZItemUserData&) { ++thrown; }));
        play(2);
        EXPECT_EQ(thrown, count);
    }
    rope->count = 0;
    RZ::preferences() = {};
}

/// To be looked at: one sees who hits whom, and reads each number.
class FightFilm : public testing::TestWithParam<engine::Size> {
protected:
    GameStage stage{GetParam()};
    Battles battles;
};

TEST_P(FightFilm, AReserveActsFirstThenComesABlowAndASkillOnAll) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    while (std::ranges::count(battle.fighters, 2, &practice::Fighter::team) < 5) {
        battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    }
    for (practice::Fighter& each : battle.fighters) each.card.hp = each.card.hpMax = 987654;
    const auto numbersOf = [&](int team, bool isReserve) {
        std::vector<int> numbers;
        for (const practice::Fighter& each : battle.fighters) {
            if (each.team == team && each.isReserve == isReserve) numbers.push_back(each.number);
        }
        return numbers;
    };
    const std::vector<int> allies = numbersOf(1, false), enemies = numbersOf(2, false);
    const int reserve = numbersOf(1, true).front();
    const int column = battle.fighters[reserve - 1].column;
    const int replaced = *std::ranges::find(allies, column, [&](int each) { return battle.fighters[each - 1].column; });

    const auto strike = [](int attacker, int target, int harm, bool isCritical) {
        return practice::Turn{
            .fighter = attacker,
            .attacks = {{.attacker = attacker,
                         .hits = {{.target = target, .hp = -harm, .left = 987654 - harm, .isCritical = isCritical}}}}};
    };
    constexpr int kOnAll = 13010002;
    practice::Attack skill{.attacker = allies.back(), .skill = kOnAll};
    for (const int each : enemies) skill.hits.push_back({.target = each, .hp = -234567 - each, .left = 600000 - each});
    practice::Round round{.replacements = {{reserve, replaced}}};
    round.turns = {strike(reserve, enemies.front(), 123456, true),
                   strike(enemies.back(), reserve, 4321, false),
                   {.fighter = allies.back(), .attacks = {skill}}};
    battle.script = practice::Script{.rounds = {round}};

    LoadingLayer::pushScene(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
    stage.settle();
    const std::string name = TEST_PICTURES "/fight-" + std::to_string(static_cast<int>(GetParam().width)) + "-";
    for (int picture = 10; picture < 50; ++picture) {
        EXPECT_TRUE(stage.saveScreenshot(name + std::to_string(picture) + ".png"));
        stage.run(12);
    }
}
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(FightFilm);
INSTANTIATE_TEST_SUITE_P(Windows, FightFilm, pictureWindows());
