/*
 * Plays fights in the game's own battle scene and checks what a player would see: hit points,
 * places, icons, messages and results. A test takes a battle from the practice world, lets
 * practice::fight work out its script or writes one by hand, and opens the scene with the parsed
 * message. It then moves the director's loop forward in fixed steps and asks the units on the
 * Battlefield or searches the scene tree. Fighters are named by numbers that start at 1, so a
 * number's entry is battle.fighters[number - 1]. Bag, preferences, missions and functions are
 * shared by the whole program, and several tests put back by hand what they changed there.
 */
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Tips.h"
#include "Fight/scene/Battlefield.h"
#include "Fight/script/RZFightUserData.h"
#include "Protocol/CapturableCardsResponse.h"
#include "Protocol/CaptureResultResponse.h"
#include "Protocol/CardUpgradeResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/Preferences.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Views/battle/Openers.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/text/BitmapLabel.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"
#include "host/driver/Targets.h"
#include "tests/fight/Battles.h"
#include "tests/support/GameStage.h"
#include "tests/support/LogLines.h"
#include "tests/support/Nodes.h"
#include "tests/support/Windows.h"

#include <gtest/gtest.h>

#include <cmath>
#include <set>
#include <sstream>

namespace {

/// The hit points that each fighter has at the end of the fight. Reads them from the script, in the sequence in which
/// it is played.
std::map<int, int> hitPointsAfter(const practice::Battle& battle) {
    std::map<int, int> left;
    // A fighter whom nothing touches keeps the hit points of his card.
    for (const auto& each : battle.fighters) left[each.number] = each.card.hp;
    for (const practice::Round& round : battle.script->rounds) {
        for (const practice::Turn& turn : round.turns) {
            for (const practice::Attack& attack : turn.attacks) {
                for (const practice::Hit& hit : attack.hits) {
                    // A guard takes the hit in place of the target, so the loss is his: target 5
                    // with guard 4 and hpLeft 90 sets fighter 4 to 90 and leaves 5 alone. A hit
                    // with an hp of 0 is skipped, and its hpLeft isn't read.
                    if (hit.hp != 0) left[hit.guard ? hit.guard->fighter : hit.target] = hit.hpLeft;
                    // The answer to a blow harms the attacker, not the fighter who was hit.
                    if (hit.strikeBack && hit.strikeBack->hp != 0) left[attack.attacker] = hit.strikeBack->hpLeft;
                }
            }
            // A turn's own hp belongs to the fighter whose turn it is, as with poison. With
            // diesAtOnce it counts directly after his attacks.
            if (turn.hp != 0 && turn.diesAtOnce) left[turn.fighter] = turn.hpLeft;
        }
        // The other losses of this kind wait for the end of the round, so they need a second pass.
        // If such a turn leaves its fighter at 0 and a later hit of the same round leaves him at
        // 30, the result is 0.
        for (const practice::Turn& turn : round.turns) {
            if (turn.hp != 0 && !turn.diesAtOnce) left[turn.fighter] = turn.hpLeft;
        }
    }
    return left;
}

constexpr int kSkillOnAll = 13010002;

// Keeps the sequence of battle.fighters. The result has either the starting fighters or the
// reserves, not both, so front() and back() of the default call are fighters who stand on the
// field from the beginning.
std::vector<int> numbersOf(const practice::Battle& battle, int team, bool isReserve = false) {
    std::vector<int> numbers;
    for (const practice::Fighter& each : battle.fighters) {
        if (each.team == team && each.isReserve == isReserve) numbers.push_back(each.number);
    }
    return numbers;
}

// Makes a turn with one attack and one hit. Tests that need more, such as a second hit or an hp of
// the turn itself, add it to the returned turn.
practice::Turn strike(int attacker, practice::Hit hit) {
    return {.fighter = attacker, .attacks = {{.attacker = attacker, .hits = {std::move(hit)}}}};
}

// Each target's number goes into his harm and into what he has left, so that every target ends
// with a different value. With a harm of 10 and 60 left, fighter 3 loses 13 and has 57.
practice::Turn hitAll(int attacker, const std::vector<int>& targets, int harm, int left) {
    practice::Attack skill{.attacker = attacker, .skill = kSkillOnAll};
    for (const int each : targets) skill.hits.push_back({.target = each, .hp = -harm - each, .hpLeft = left - each});
    return {.fighter = attacker, .attacks = {skill}};
}

// Compares where the unit is now with the place it belongs to. Less than one unit of distance
// counts as home, so small rounding errors of the movement don't matter.
bool isHome(const RZFightUnit& unit) {
    const engine::Point way = unit.getPosition() - unit.getOldPosition();
    return std::hypot(way.x, way.y) < 1;
}

/// Two of the player's cards attack an enemy, and each is killed when the enemy strikes back. After the first death,
/// another card attacks the same enemy. After the second death, the enemy uses his skill on everybody.
practice::Battle deadlyAnswers(Battles& battles) {
    constexpr int kStage = 22010102;
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), kStage);
    const std::vector<int> allies = numbersOf(battle, 1);
    const int enemy = numbersOf(battle, 2).back();
    // `left` is what the enemy keeps after the blow; his answer then brings the attacker to 0.
    const auto dieOfAnswer = [&](int attacker, int left) {
        const practice::StrikeBack answer{.fighter = enemy, .hp = -999, .hpLeft = 0};
        return strike(attacker, {.target = enemy, .hp = -10, .hpLeft = left, .strikeBack = answer});
    };
    practice::Round round;
    // The enemy goes through 90, 80 and 70, all different, so a test can stop at a certain blow by
    // waiting for its value. The skill leaves out the first two allies, who are dead by then. This
    // needs at least three allies on the field, or the second attacker would also be one of the
    // dying.
    round.turns = {dieOfAnswer(allies[0], 90), strike(allies.back(), {.target = enemy, .hp = -10, .hpLeft = 80}),
                   dieOfAnswer(allies[1], 70), hitAll(enemy, {allies.begin() + 2, allies.end()}, 10, 60)};
    battle.script = practice::Script{.rounds = {round}};
    return battle;
}

class FightPlay : public testing::Test {
protected:
    // Opens a battle scene and remembers its page. The scene must settle before the page is looked
    // for. closeFunc counts how often battles close, over all battles of the test. A failed
    // assertion ends only this function, so the calling test goes on.
    void open(LoadingData* opener) {
        opener->closeFunc = [this](int) { ++closings; };
        LoadingLayer::pushScene(opener);
        stage.settle();
        page = battlePage();
        ASSERT_TRUE(page);
    }
    /// Plays quickly: in long steps, and without drawing.
    void play(float seconds) {
        director.setPresenter({});
        // play(1) takes about 20 steps, and play(0) takes none.
        for (float time = 0; time < seconds; time += 0.05f) director.mainLoop(0.05f);
    }
    // A battle is pushed on top of the first scene, so a count of 1 means that it has left the
    // stack. The change of scenes must have ended too.
    bool isOver() const { return director.sceneCount() == 1 && !director.isChangingScene(); }
    static bool shows(const std::string& text) {
        return host::findLabel([&](const std::string& label) { return label == text; }).has_value();
    }
    // Looks for the name anywhere in the printed scene tree, so a part of a name also matches.
    static bool showsPicture(const std::string& frame) {
        std::ostringstream tree;
        host::printSceneTree(tree);
        return tree.str().find(frame) != std::string::npos;
    }
    // The battlefield lies two levels below the page. Returns null if there is none there.
    Battlefield* field() const {
        for (const auto& child : page->getChildren()) {
            for (const auto& inner : child->getChildren()) {
                if (auto* found = dynamic_cast<Battlefield*>(inner.get())) return found;
            }
        }
        return nullptr;
    }
    // Opens the battle with its complete script, so the fight needs no further message. Tests that
    // open with Battles::ready instead must deliver the script themselves.
    void watch(const practice::Battle& battle) {
        open(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
    }
    // The fighter must have a unit on the battlefield already, since the result is dereferenced. A
    // reserve who hasn't come on has none.
    const RZFightUnit& unitOf(const practice::Battle& battle, int number) const {
        return *field()->getFightUnitByGuid(battle.fighters[number - 1].card.guid);
    }
    /// Plays until the fighter has exactly `hp` hit points. Returns false if that never happens.
    bool playUntil(const RZFightUnit& unit, int hp) {
        director.setPresenter({});
        // The steps are shorter than in play(), so that a value which lasts only briefly isn't
        // skipped. The limit of 6000 frames is 100 seconds of the game's time. Because the
        // comparison is exact, `hp` must be a value from the script, not a threshold.
        for (int frames = 0; unit.getHP() != hp && frames < 6000; ++frames) director.mainLoop(1.0f / 60);
        return unit.getHP() == hp;
    }
    /// Whether the attacker stands at the target's place. Near the edge he may stand a little beside it, since he stays
    /// on the field.
    static bool standsBefore(const RZFightUnit& attacker, const RZFightUnit& target) {
        const engine::Point way = attacker.getPosition() - target.getOldPosition();
        return std::abs(way.x) < 40 && std::abs(way.y) < target.getContentSize().height;
    }
    /// Plays a fight without any blows, after which the player may catch the enemies in `willing`. Returns `seconds`
    /// after the fight's script has arrived.
    void playToCapture(practice::Battle& battle, const std::vector<int>& willing, float seconds = 12) {
        // One round without turns: nobody is harmed, and all the enemies are still there at the
        // end.
        battle.script = practice::Script{.rounds = {{}}};
        open(LoadingFightData::create(Battles::ready(battle)));
        // The scene gets time to start before the script arrives, as it would while waiting for a
        // server.
        play(2);
        RZ::deliver(*Battles::read(practice::wholeScript(battle)));
        RZ::CapturableCardsResponse news;
        // The message names cards by guid, so the fighters' numbers have to be translated.
        for (const int number : willing) news.cardUIDs.push_back(battle.fighters[number - 1].card.guid);
        RZ::deliver(news);
        play(seconds);
    }
    // The practice server works out this fight itself, so its course isn't fixed by the test as in
    // the scripts written by hand.
    practice::Battle fightOnStage(int number) {
        practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), number);
        practice::fight(battles.world, battle);
        return battle;
    }

    // Members are built from top to bottom and destroyed the other way round. The log is first, so
    // it exists while the stage is built and until the stage is gone.
    const LogLines log;
    GameStage stage;
    engine::Director& director = engine::Director::shared();
    Battles battles;
    engine::Ref<RZBaseScene> page;
    int closings = 0;
};

}  // namespace

// All copies of a HandOver share one call: the first copy that is called uses it up, and further
// calls do nothing. If nobody calls, the function runs in a frame after the object's destruction,
// so that a chain of steps can't get stuck.
TEST(HandOver, CallsTheNextStepExactlyOnce) {
    std::string told;
    const auto say = [&](const char* word) { return [&told, word] { told += word; }; };
    // A frame that lasts no time: it lets waiting functions run without moving anything forward.
    const auto frame = [] { engine::Director::shared().mainLoop(0); };
    {
        const HandOver twice(say("a")), copy(twice);
        twice();
        copy();
        EXPECT_EQ(told, "a");
        // This HandOver is destroyed without having been called. So it calls its function in the next frame.
        HandOver(say("b"));
        EXPECT_EQ(told, "a");
    }
    frame();
    // Only "b" is added. The destroyed pair, `twice` and `copy`, had been called already and stays
    // silent.
    EXPECT_EQ(told, "ab");
    // `inner` is called while the outer function is still running. Its "d" has to wait until that
    // function has returned, so "c" comes first and the text is "abcd".
    const HandOver inner(say("d"));
    HandOver([&] {
        inner();
        told += "c";
    })();
    EXPECT_EQ(told, "abcd") << "a step didn't wait for the end of the step that called it";
    frame();
    EXPECT_EQ(told, "abcd");
}

TEST_F(FightPlay, AFightEndsWithTheHitPointsFromTheServersScript) {
    const std::vector<int> stages = battles.world.tables.ids("ZoneMapInfo");
    // Plays every third stage of the table, which gives a mixture of enemies without the time that
    // all of them would take.
    for (std::size_t i = 0; i < stages.size(); i += 3) {
        const int number = stages[i];
        SCOPED_TRACE(number);
        const practice::Battle battle = fightOnStage(number);
        open(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
        // The reference keeps the battlefield alive after its scene has closed, so its units can
        // still be asked below.
        const engine::Ref<Battlefield> shown = field();
        for (int minutes = 0; minutes < 10 && !isOver(); ++minutes) play(60);
        ASSERT_TRUE(isOver());
        const auto left = hitPointsAfter(battle);
        for (const auto& each : battle.fighters) {
            const RZFightUnit* unit = shown->getFightUnitByGuid(each.card.guid);
            // A reserve who never came on has no unit to compare.
            if (!unit) continue;
            // The script may go below 0, but a unit stops there: -37 in the script is 0 on the
            // screen.
            EXPECT_EQ(unit->getHP(), std::max(left.at(each.number), 0)) << each.number;
            EXPECT_EQ(unit->isDead(), left.at(each.number) <= 0) << each.number;
            EXPECT_TRUE(isHome(*unit)) << each.number;
        }
    }
    // Guards against a loop that plays too little. With a step of three, six fights need at least
    // 16 stages in the table.
    EXPECT_GE(closings, 6);
    EXPECT_FALSE(log.mention("No sprite frame"));
}

TEST_F(FightPlay, AFighterReturnsAfterStrikingBack) {
    const practice::Battle battle = deadlyAnswers(battles);
    const int last = numbersOf(battle, 1).back();
    watch(battle);
    const RZFightUnit &enemy = unitOf(battle, numbersOf(battle, 2).back()), &ally = unitOf(battle, last);
    // 80 is what the second blow leaves. The first attacker has died of the enemy's answer by
    // then, so this shows whether the enemy went back before he was attacked again.
    ASSERT_TRUE(playUntil(enemy, 80));
    EXPECT_TRUE(standsBefore(ally, enemy));
    // The enemy's skill leaves each ally at 60 minus his number. This value therefore marks the
    // moment when the skill hits the last ally, after the second answer.
    ASSERT_TRUE(playUntil(ally, 60 - last));
    EXPECT_TRUE(isHome(enemy)) << "the fighter still stands among his enemies at the next attack";
}

TEST_F(FightPlay, AnAttackerWhoIsDefeatedStillHitsAllHisTargets) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    const std::vector<int> enemies = numbersOf(battle, 2);
    // The answer to the first hit kills the attacker while his second hit is still to come.
    const practice::StrikeBack answer{.fighter = enemies[0], .hp = -999, .hpLeft = 0};
    practice::Turn turn =
        strike(numbersOf(battle, 1).front(), {.target = enemies[0], .hp = -10, .hpLeft = 90, .strikeBack = answer});
    // The second target has nothing left after this hit, so he reaches 0 only if the dead
    // attacker's attack is played to its end.
    turn.attacks.front().hits.push_back({.target = enemies[1], .hp = -20, .hpLeft = 0});
    battle.script = practice::Script{.rounds = {{.turns = {turn}}}};
    watch(battle);
    EXPECT_TRUE(playUntil(unitOf(battle, enemies[1]), 0));
    EXPECT_TRUE(unitOf(battle, enemies[1]).isDead());
}

TEST_F(FightPlay, AFighterWhoDiesOfHisOwnSkillShrinksAgain) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    const int attacker = numbersOf(battle, 1).front(), enemy = numbersOf(battle, 2).front();
    // The attacker is the first target of his own skill. His hpLeft is then set to 0, while the
    // enemy survives with 50 minus his number.
    practice::Turn turn = hitAll(attacker, {attacker, enemy}, 10, 50);
    turn.attacks.front().hits.front().hpLeft = 0;
    battle.script = practice::Script{.rounds = {{.turns = {turn}}}};
    watch(battle);
    ASSERT_TRUE(playUntil(unitOf(battle, attacker), 0));
    // He gets a moment to go back to his normal size after the deadly hit.
    play(0.2f);
    EXPECT_TRUE(unitOf(battle, attacker).isDead());
    EXPECT_EQ(unitOf(battle, attacker).getScale(), 1);
}

TEST_F(FightPlay, AFighterWhoProtectsAnotherReturnsBeforeTheNextTurn) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    const std::vector<int> allies = numbersOf(battle, 1), enemies = numbersOf(battle, 2);
    // The guard takes the blow meant for the last enemy and leaves his place for it. In the next
    // turn he is the target himself.
    const int guard = enemies.front();
    practice::Round round;
    round.turns = {
        strike(allies[0], {.target = enemies.back(), .guard = practice::Guard{guard}, .hp = -10, .hpLeft = 90}),
        strike(allies[1], {.target = guard, .hp = -10, .hpLeft = 80})};
    battle.script = practice::Script{.rounds = {round}};
    watch(battle);
    // At 80 the second blow has landed. standsBefore measures to the guard's own place, so the
    // check fails if the attacker had to follow him to the fighter whom he protected.
    ASSERT_TRUE(playUntil(unitOf(battle, guard), 80));
    EXPECT_TRUE(standsBefore(unitOf(battle, allies[1]), unitOf(battle, guard)));
}

/// Poison can kill a fighter at the end of the round, or at once.
TEST_F(FightPlay, AFighterCanDieOfPoison) {
    for (const bool diesAtOnce : {false, true}) {
        practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
        const int poisoned = numbersOf(battle, 1).front(), other = numbersOf(battle, 2).front();
        practice::Turn turn = strike(poisoned, {.target = other, .hp = -1, .hpLeft = 50});
        // The loss belongs to the turn, not to a hit. The only hit of this fight harms the other
        // fighter, who must survive.
        turn.hp = -500;
        turn.diesAtOnce = diesAtOnce;
        battle.script = practice::Script{.rounds = {{.turns = {turn}}}};
        watch(battle);
        const engine::Ref<Battlefield> shown = field();
        for (int seconds = 0; seconds < 60 && !isOver(); ++seconds) play(1);
        EXPECT_TRUE(shown->getFightUnitByGuid(battle.fighters[poisoned - 1].card.guid)->isDead()) << diesAtOnce;
        EXPECT_FALSE(shown->getFightUnitByGuid(battle.fighters[other - 1].card.guid)->isDead());
    }
}

/// The server's tables may name pictures that no sprite sheet contains.
TEST_F(FightPlay, BuffsWithoutAPictureCanBeAddedAndRemoved) {
    // Without a script the fight doesn't begin, so the hero stays as he is while the test changes
    // him directly.
    open(LoadingFightData::create(Battles::ready(fightOnStage(22010101))));
    RZFightUnit* hero = field()->getFightUnitByGuid(battles.player().mainCard().guid);
    const auto* buff = RZDataCache::sharedRZDataCache()->row<RZBuffInfoData>(17010001);
    // With all frames gone, the buff's picture can't be found, whatever its row in the table
    // names.
    engine::SpriteFrameCache::shared().removeSpriteFrames();
    hero->addBuff(buff);
    const int withIcon = hero->getChildrenCount();
    hero->removeBuff(buff);
    // The icon must be a child even without its picture, and removing the buff must take away
    // exactly that child.
    EXPECT_EQ(hero->getChildrenCount(), withIcon - 1);
}

TEST_F(FightPlay, EachBuffHasAnIconInAPlaceOfItsOwn) {
    open(LoadingFightData::create(Battles::ready(fightOnStage(22010101))));
    RZFightUnit* hero = field()->getFightUnitByGuid(battles.player().mainCard().guid);
    const auto buff = [](int id) { return RZDataCache::sharedRZDataCache()->row<RZBuffInfoData>(id); };
    // Recognises icons by their layer, 20, and by lying below the unit's origin, and collects
    // where they are from left to right. A multiset also counts two icons that cover each other.
    const auto places = [&] {
        std::multiset<float> all;
        for (const auto& child : hero->getChildren()) {
            const auto* icon = dynamic_cast<engine::Sprite*>(child.get());
            if (icon && icon->getZOrder() == 20 && icon->getPositionY() < 0) all.insert(icon->getPositionX());
        }
        return all;
    };
    constexpr int kFirst = 17010001, kSecond = 17010002, kThird = 17010003;
    // The second buff is added twice, which renews it. Three calls must therefore give two icons.
    for (const int id : {kFirst, kSecond, kSecond}) hero->addBuff(buff(id));
    const auto two = places();
    ASSERT_EQ(two.size(), 2) << "a renewed buff has another icon";
    // The first buff frees its place while the second keeps its own. The third must take the free
    // place; a place chosen by the number of icons would cover the second.
    hero->removeBuff(buff(kFirst));
    hero->addBuff(buff(kThird));
    EXPECT_EQ(places(), two);
    // Death takes the icons away, and a buff that arrives afterwards must not bring one back.
    hero->diedUnit();
    hero->addBuff(buff(kFirst));
    EXPECT_EQ(places().size(), 0) << "a dead fighter has icons";
}

TEST_F(FightPlay, ADefeatedFighterSaysNothingWhenHeIsReplaced) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    const int reserve = numbersOf(battle, 1, true).front();
    // A reserve comes on for the fighter in his own column, so the one to fall is looked for
    // there.
    const int column = battle.fighters[reserve - 1].column;
    const auto fallen = std::ranges::find_if(
        battle.fighters, [&](auto& each) { return each.team == 1 && !each.isReserve && each.column == column; });
    // He is dead before the first round, so no blow is needed to make room for the reserve.
    fallen->card.hp = 0;
    // A replacement names the one who comes first, then the one who goes. The empty rounds
    // afterwards give the fallen fighter time in which he might still speak.
    battle.script = practice::Script{.rounds = {{.replacements = {{reserve, fallen->number}}}, {}, {}, {}}};
    watch(battle);
    bool isReplaced = false;
    // The speech bubble may be there only briefly, so it is looked for after each single step.
    for (int frames = 0; frames < 10000 && !isOver(); ++frames) {
        play(0.05f);
        // The reserve gets a unit only when he comes on, and the battlefield itself may be gone
        // near the end.
        const RZFightUnit* in = field() ? field()->getFightUnitByGuid(battle.fighters[reserve - 1].card.guid) : nullptr;
        isReplaced = isReplaced || in;
        ASSERT_FALSE(showsPicture("unit_dialog.png"));
    }
    EXPECT_TRUE(isOver());
    EXPECT_TRUE(isReplaced);
}

/// The fighter dies in his own turn. The damage is shown only at the end of the round, when buffs also wear off.
TEST_F(FightPlay, PoisonDamageShowsAtTheEndOfTheRound) {
    constexpr int kBurning = 17010001;
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    const int poisoned = numbersOf(battle, 1).front(), other = numbersOf(battle, 2).front();
    // The hit also sets the other fighter on fire. The round's wornOff entry below puts this fire
    // out again.
    practice::Turn dies = strike(poisoned, {.target = other, .hp = -1, .hpLeft = 50, .buffs = {kBurning}});
    dies.hp = -500;
    dies.diesAtOnce = true;
    // The second turn only serves as a mark: 49 on the other fighter means that the deadly turn is
    // over but the round isn't.
    const practice::Turn next = strike(numbersOf(battle, 1)[1], {.target = other, .hp = -1, .hpLeft = 49});
    battle.script = practice::Script{.rounds = {{.turns = {dies, next}, .wornOff = {{other, kBurning}}}}};
    watch(battle);
    ASSERT_TRUE(playUntil(unitOf(battle, other), 49));
    EXPECT_TRUE(unitOf(battle, poisoned).isDead());
    // He counts as dead although his bar isn't empty. isDead() and getHP() may therefore disagree
    // until the round ends.
    EXPECT_GT(unitOf(battle, poisoned).getHP(), 0);
    EXPECT_TRUE(showsPicture("buff_burn.png"));
    EXPECT_TRUE(playUntil(unitOf(battle, poisoned), 0));
    EXPECT_FALSE(showsPicture("buff_burn.png"));
}

TEST_F(FightPlay, ABonusIsShownOverTheTeamThatHasIt) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    // 150 percent is written as "x 1.5" above each fighter of the team. The single round is empty,
    // so no blow disturbs the picture.
    battle.script = practice::Script{.bonuses = {{.team = 2, .percent = 150}}, .rounds = {{}}};
    watch(battle);
    const auto isStronger = [&](int fighter) {
        return findNode<engine::BitmapLabel>(unitOf(battle, fighter),
                                             [](const auto& label) { return label.getString() == "x 1.5"; }) != nullptr;
    };
    // Waits up to 200 steps, or 10 seconds, for the first label. All the fighters of the team must
    // have theirs at the same moment.
    for (int frames = 0; !isStronger(numbersOf(battle, 2).front()) && frames < 200; ++frames) play(0.05f);
    EXPECT_TRUE(std::ranges::all_of(numbersOf(battle, 2), isStronger));
    EXPECT_TRUE(std::ranges::none_of(numbersOf(battle, 1), isStronger));
}

TEST_F(FightPlay, NoNumberIsShownForADamageOfZero) {
    open(LoadingFightData::create(Battles::ready(fightOnStage(22010101))));
    RZFightUnit* hero = field()->getFightUnitByGuid(battles.player().mainCard().guid);
    // There are two forms of changeHP, with and without the remaining hit points. Neither may show
    // anything for 0.
    hero->changeHP(0, hero->getHP(), false);
    EXPECT_FALSE(shows("-0"));
    const int children = hero->getChildrenCount();
    hero->changeHP(0, true);
    EXPECT_EQ(hero->getChildrenCount(), children) << "a number or a flash is shown";
    // The counterpart: a real loss does show its number, so the checks above don't pass merely
    // because numbers never appear.
    hero->changeHP(-3, false);
    EXPECT_TRUE(shows("-3"));
}

TEST_F(FightPlay, AFighterJumpsHomeAndTellsWhenHeIsReadyAndWhenHeDies) {
    open(LoadingFightData::create(Battles::ready(fightOnStage(22010101))));
    RZFightUnit* hero = field()->getFightUnitByGuid(battles.player().mainCard().guid);
    hero->comeOnUnit();
    // comeOnUnit puts him one card's height below his place at once. The jump from there takes
    // less than half a second.
    EXPECT_FLOAT_EQ(hero->getOldPosition().y - hero->getPosition().y, hero->getContentSize().height);
    play(0.5f);
    EXPECT_TRUE(isHome(*hero));

    std::string story;
    hero->beginFunc = [&](const RZFightUnit* unit) { story += unit == hero ? "ready " : "wrong "; };
    hero->diedFunc = [&](const RZFightUnit* unit) { story += unit == hero ? "dead " : "wrong "; };
    hero->beginFight();
    play(0.5f);
    // He dies before the second start can report that he is ready. The story must therefore have a
    // single "ready", followed by "dead".
    hero->beginFight();
    hero->diedUnit();
    play(0.5f);
    EXPECT_EQ(story, "ready dead ");
}

TEST_F(FightPlay, HitPointBarsOfTheLastRowStayOnTheScreen) {
    // A formation of three has the largest cards, and the first of them stands in the last row.
    battles.player().teams[0].formation = 14010001;
    open(LoadingFightData::create(Battles::ready(fightOnStage(22010101))));
    const RZFightUnit* hero = field()->getFightUnitByGuid(battles.player().mainCard().guid);
    EXPECT_GT(hero->getOldPosition().y, 20) << "the bar hangs below the card";
}

TEST_F(FightPlay, ADamagedScriptIsReportedAndNotPlayed) {
    const practice::Battle battle = fightOnStage(22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    play(1);
    // Keeps only the first 900 bytes of the body, so the message ends in the middle of its
    // content.
    const std::string body = practice::wholeScript(battle).frame(practice::message::FightScript).substr(2, 900);
    RZ::FightScriptResponse cut;
    cut.readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
    RZ::deliver(cut);
    play(1);
    EXPECT_TRUE(shows(kNoAnswerText));
    // The battle stays open under the message until the player confirms it. Only then does it
    // close, and only once.
    EXPECT_FALSE(isOver());
    host::play(stage, "tap \"确定\"\nwait 2");
    EXPECT_TRUE(isOver());
    EXPECT_EQ(closings, 1);
}

TEST_F(FightPlay, AReserveTakesThePlaceOfTheFighterThatItReplaces) {
    const practice::Battle battle = fightOnStage(22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    // `partner` is the data of the reserve who can come on for this fighter.
    const RZFightUnitData& first = *field()->getFightUnitByGuid(battle.fighters.front().card.guid)->getData();
    ASSERT_TRUE(first.partner);
    RZFightUnit* out = field()->getFightUnitByGuid(first.guid);
    // Without a reserve the fighter must stay visible, or his place would be empty.
    field()->onReplaceUnit(out, nullptr);
    EXPECT_TRUE(out->isVisible());
    field()->onReplaceUnit(out, first.partner);
    RZFightUnit* in = field()->getFightUnitByGuid(first.partner->guid);
    ASSERT_TRUE(in);
    EXPECT_FALSE(out->isVisible());
    EXPECT_EQ(in->getOldPosition(), out->getOldPosition());
    // The replaced unit is only hidden, not removed. It can still be found by its guid, which lets
    // the next call bring it back.
    EXPECT_EQ(field()->getFightUnitByGuid(first.guid), out);
    field()->onReplaceUnit(in, out->getData());
    EXPECT_TRUE(out->isVisible()) << "a replaced fighter can't come back";
    EXPECT_FALSE(in->isVisible());
}

TEST_F(FightPlay, TheServersScriptDecidesWhoFights) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010101);
    open(LoadingFightData::create(Battles::ready(battle)));
    const auto reserve =
        std::ranges::find_if(battle.fighters, [](auto& each) { return each.team == 1 && each.isReserve; });
    ASSERT_NE(reserve, battle.fighters.end());
    const auto first = std::ranges::find(battle.fighters, reserve->column, &practice::Fighter::column);
    // The exchange happens after the battle was announced. The scene was built with the old
    // line-up, and the script now names another one.
    std::swap(first->isReserve, reserve->isReserve);
    practice::fight(battles.world, battle);
    play(2);
    RZ::deliver(*Battles::read(practice::wholeScript(battle)));
    const RZFightUnit* in = field()->getFightUnitByGuid(reserve->card.guid);
    EXPECT_TRUE(in && in->isVisible());
    EXPECT_FALSE(field()->getFightUnitByGuid(first->card.guid)->isVisible());
}

/// After a notice, which may be the server's refusal, the battle doesn't wait as long.
TEST_F(FightPlay, AFightBeginsOnlyIfItsScriptArrivesInTime) {
    const struct {
        bool hasNotice;
        float inTime, late;  ///< seconds after the request
    } cases[] = {{false, 55, 63}, {true, 18, 23}};
    // The battle's patience ends between the two times: between 55 and 63 seconds without a
    // notice, between 18 and 23 after one. Each case is tried on both sides of its limit.
    for (const auto& [hasNotice, inTime, late] : cases) {
        SCOPED_TRACE(hasNotice);
        for (const bool isLate : {false, true}) {
            SCOPED_TRACE(isLate);
            const practice::Battle battle = fightOnStage(22010101);
            open(LoadingFightData::create(Battles::ready(battle)));
            play(1);
            RZ::NoticeResponse notice;
            if (hasNotice) RZ::deliver(notice);
            play(isLate ? late : inTime);
            EXPECT_EQ(shows(kNoAnswerText), isLate);
            const RZFightUnit* first = field()->getFightUnitByGuid(battle.fighters.front().card.guid);
            // His place shows whether the fight has begun: half a second after a script that is in
            // time he has moved, and after a late one he is exactly where he was.
            const engine::Point place = first->getPosition();
            RZ::deliver(*Battles::read(practice::wholeScript(battle)));
            play(0.5f);
            EXPECT_EQ(first->getPosition() == place, isLate) << "a late fight must not begin under the message";
        }
    }
}

TEST_F(FightPlay, TheResultShowsWhetherTheFightWasWonOrLost) {
    for (const bool isLost : {false, true}) {
        practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010101);
        // The fighters of the losing team have one hit point.
        for (practice::Fighter& each : battle.fighters) {
            // If the fight is to be lost, the first team is weakened, otherwise the other team.
            // The attack is lowered too, so the weak side can't win by striking first.
            if ((each.team == 1) == isLost) each.card.hp = each.card.attack = 1;
        }
        practice::fight(battles.world, battle);
        open(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
        bool isTold = false;
        for (int tries = 0; tries < 3000 && !isOver(); ++tries) {
            // The picture of the result disappears again when the battle closes, so it is looked
            // for every 0.2 seconds and remembered.
            play(0.2f);
            isTold = isTold || showsPicture(isLost ? "string_lost.png" : "string_win0.png");
        }
        EXPECT_TRUE(isTold) << isLost;
    }
}

TEST_F(FightPlay, ADrawAgainstAPlayerIsLostOnBothPictures) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010101);
    // The winner 0 is neither of the teams, 1 or 2.
    battle.script = practice::Script{.winner = 0, .rounds = {{}}};
    const auto script = Battles::read(practice::wholeScript(battle));
    // The type is changed in the parsed message. Any type other than a stage fight would be no
    // fight against monsters.
    script->fightType = RZFightUserData::kStageFight + 1;
    open(LoadingFightData::create(script));
    // The pictures follow each other, so they must be waited for in this sequence.
    for (const char* picture : {"string_lost.png", "pvpfight_fail.png"}) {
        for (int tries = 0; tries < 100 && !showsPicture(picture); ++tries) play(0.2f);
        EXPECT_TRUE(showsPicture(picture)) << picture;
    }
}

/// With automatic play, the game throws the player's ropes by itself.
TEST_F(FightPlay, AutomaticCaptureThrowsARopeOnlyIfThePlayerHasOne) {
    constexpr int kRope = 30012101;
    RZ::preferences().autoForward = RZ::preferences().autoAttract = true;
    const engine::Ref<RZItemUserData> rope = RZ::bag().getItemUserDataById(kRope);
    for (const int count : {0, 1}) {
        // The count is also the expected number of throws: none without a rope, one with a single
        // rope.
        rope->count = count;
        int thrown = 0;
        LoadingLayer::showLayer(LoadingAttractData::create({}, [&](const RZItemUserData&) { ++thrown; }));
        play(2);
        EXPECT_EQ(thrown, count);
    }
    // The bag and the preferences outlive the fixture, so they are put back here.
    rope->count = 0;
    RZ::preferences() = {};
}

TEST_F(FightPlay, ManyCapturableEnemiesAreLargeEnoughToTellThemApart) {
    RZ::Records<RZFightUnitData> enemies;
    // The capture is shown directly, without a battle, and with 14 enemies made from the same
    // card.
    for (int i = 0; i < 14; ++i) {
        enemies.push_back(RZFightUnitData::create());
        enemies.back()->initWithIDC(12012002);
    }
    LoadingLayer::showLayer(LoadingAttractData::create(enemies, [](const RZItemUserData&) {}));
    play(2);
    // A card is too small below 7 percent of the window's width, which is 44.8 in a window 640
    // wide.
    const auto isTiny = [](const RZTeamCardSprite& card) {
        return card.getBoundingBox().size.width < engine::Director::shared().getWinSize().width * 0.07f;
    };
    EXPECT_FALSE(findNode<RZTeamCardSprite>(*director.getRunningScene(), isTiny));
    host::play(stage, "tap \"离开\"\nwait 1");
}

TEST_F(FightPlay, DuringItsLessonAutomaticCaptureStopsOnceNetsCanBeThrown) {
    constexpr int kCaptureLesson = 60060003, kThrow = 70011004, kNet = 30012201, kRope = 30012101;
    RZ::preferences().autoForward = RZ::preferences().autoAttract = true;
    const auto lesson = RZMissionUserData::create();
    lesson->initWithIDC(kCaptureLesson);
    // The lesson counts as running because it is the only mission in the list.
    RZ::missions().missionDatas = {lesson};
    for (const int tool : {kNet, kRope}) RZ::bag().getItemUserDataById(tool)->count = 1;
    // The counter goes on over both visits: the first throws once, and the second must leave it at
    // 1.
    int thrown = 0;
    const auto comesToCatch = [&] {
        LoadingLayer::showLayer(LoadingAttractData::create({}, [&](const RZItemUserData&) { ++thrown; }));
        play(2);
    };
    comesToCatch();
    EXPECT_EQ(thrown, 1) << "the lesson stopped automatic capture before throwing was unlocked";
    // This unlocks throwing. From here on the lesson expects the player to throw by himself, so
    // automatic capture has to hold back although a net and a rope are there.
    RZ::functions().addFunctionStatus(kThrow);
    comesToCatch();
    EXPECT_EQ(thrown, 1);
    for (const int tool : {kNet, kRope}) RZ::bag().getItemUserDataById(tool)->count = 0;
    RZ::missions().missionDatas.clear();
    RZ::preferences() = {};
}

TEST_F(FightPlay, FurtherTapsAfterACaptureHasClosedThrowNoRope) {
    constexpr int kThrow = 70011004, kRope = 30012101;
    RZ::functions().addFunctionStatus(kThrow);
    RZ::bag().getItemUserDataById(kRope)->count = 1;
    int thrown = 0;
    const auto tap = [this](engine::Point at) {
        stage.press(at);
        stage.frame();
        stage.release();
    };
    const auto open = [&] {
        LoadingLayer::showLayer(LoadingAttractData::create({}, [&](const RZItemUserData&) { ++thrown; }));
    };
    open();
    play(1);
    // Remembers where the button is. The taps below go to this point whether or not the popup is
    // still there.
    const auto use = host::findTarget("使用");
    ASSERT_TRUE(use);
    host::play(stage, "tap \"离开\"\nwait 1");
    for (int taps = 0; taps < 4; ++taps) {
        tap(*use);
        // A new capture opens after the second tap, under the same point. The third and fourth
        // taps thus meet a live button, but they still belong to the hurried series and must not
        // throw.
        if (taps == 1) open();
        play(0.6f);
    }
    EXPECT_EQ(thrown, 0);
    // With the rest of the loop this makes a pause of 1.6 seconds, after which a tap is meant for
    // the new popup and throws.
    play(1);
    tap(*use);
    EXPECT_EQ(thrown, 1);

    // One more tap, then another popup 0.6 seconds before the tap on its exit. The protection
    // against hurried taps must not keep the player from leaving.
    tap(*use);
    open();
    play(0.6f);
    host::play(stage, "tap \"离开\"\nwait 0.5");
    EXPECT_FALSE(host::findTarget("使用")) << "the popup ignored the tap that should close it";
    RZ::bag().getItemUserDataById(kRope)->count = 0;
}

TEST_F(FightPlay, AReserveOfTheEnemyCanBeCaught) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    const int reserve = numbersOf(battle, 2).back();
    // He is still among the willing ones, although as a reserve he never stood on the field.
    battle.fighters[reserve - 1].isReserve = true;
    playToCapture(battle, {reserve});
    EXPECT_TRUE(host::findTarget("招揽"));
    // The player declines, and the fight must then come to its end without him.
    host::play(stage, "tap \"btn_close.png\"");
    play(10);
    EXPECT_TRUE(isOver());
}

TEST_F(FightPlay, ATapMeantForAClosedPopupDoesntEndTheCapture) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    // No time passes after the messages, so the news of the upgrade below arrives before the
    // capture is on the screen.
    playToCapture(battle, {numbersOf(battle, 2).back()}, 0);
    const auto hero = RZCardUserData::createFromRow(battle.fighters.front().card.id);
    hero->guid = "hero";
    RZ::player().cardUserDatas = {hero};
    RZ::CardUpgradeResponse risen;
    // The upgrade must carry the guid of a card that the player owns, so the hero is put into his
    // list first.
    risen.cardUnit.guid = hero->guid;
    risen.cardUnit.resID = hero->resIDC;
    RZ::deliver(risen);
    std::optional<engine::Point> confirm;
    for (int tries = 0; !confirm && tries < 400; ++tries) {
        play(0.05f);
        confirm = host::findTarget("确定");
    }
    ASSERT_TRUE(confirm);
    // The popup closes by itself.
    while (host::findTarget("确定")) play(0.05f);
    play(0.2f);
    // The tap comes where the button was until just now. It must neither reach the page below nor
    // end the capture.
    stage.press(*confirm);
    play(0.1f);
    stage.release();
    play(1);
    EXPECT_TRUE(host::findTarget("招揽"));
}

TEST_F(FightPlay, ShowsTheResultOfACapture) {
    constexpr int kRope = 30012101;
    RZ::bag().getItemUserDataById(kRope)->count = 1;
    RZ::preferences().autoForward = RZ::preferences().autoAttract = true;
    // The rope may also miss: then the server refuses the capture without a reason.
    const std::pair<bool, int> results[] = {{true, 0}, {false, 110006}, {false, 0}};
    for (const auto& [isSuccess, error] : results) {
        SCOPED_TRACE(error);
        SCOPED_TRACE(isSuccess);
        practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
        const std::vector<int> enemies = numbersOf(battle, 2);
        // Two enemies are willing but at most one is caught. After a success the pictures for won
        // and lost must therefore both appear, after a failure only the one for lost.
        playToCapture(battle, {enemies[0], enemies[1]});
        RZ::CaptureResultResponse result;
        result.isSuccess = isSuccess;
        result.errorUnit.errorID = error;
        if (result.isSuccess) result.cardUIDs = {battle.fighters[enemies[1] - 1].card.guid};
        RZ::deliver(result);
        // A refusal with a reason stays on the screen until it is confirmed, and the battle waits
        // for that. Without a reason there is nothing to confirm.
        if (error) {
            play(10);
            EXPECT_FALSE(isOver()) << "the fight ended before he could read the refusal";
            host::play(stage, "tap \"确定\"");
        }
        play(0.5f);
        EXPECT_TRUE(showsPicture("func_lost.png"));
        EXPECT_EQ(showsPicture("func_win.png"), result.isSuccess);
        play(10);
        EXPECT_TRUE(isOver());
    }
    RZ::bag().getItemUserDataById(kRope)->count = 0;
    RZ::preferences() = {};
}

/// Saves pictures, in which one can see who hits whom, and whether each number can be read.
class FightFilm : public testing::TestWithParam<engine::Size> {
protected:
    void film(const std::string& name, const practice::Battle& battle, int pictures) {
        LoadingLayer::pushScene(LoadingFightData::create(Battles::read(practice::wholeScript(battle))));
        stage.settle();
        // The window's width is part of the name, so the pictures from different windows don't
        // overwrite each other.
        const std::string file =
            TEST_PICTURES "/" + name + "-" + std::to_string(static_cast<int>(GetParam().width)) + "-";
        // Counting starts at 10, so up to 90 pictures have numbers of two digits and sort
        // correctly by name.
        for (int picture = 10; picture < 10 + pictures; ++picture) {
            EXPECT_TRUE(stage.saveScreenshot(file + std::to_string(picture) + ".png"));
            stage.run(12);
        }
    }

    GameStage stage{GetParam()};
    Battles battles;
};

TEST_P(FightFilm, AReserveABlowAndASkillPlayForTheirScreenshots) {
    practice::Battle battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    // Counts the enemies, reserves included, and meets the monsters again until there are at least
    // five, so that the skill has many targets in the picture.
    while (std::ranges::count(battle.fighters, 2, &practice::Fighter::team) < 5) {
        battle = practice::meetMonsters(battles.world, battles.player(), 22010102);
    }
    // Six digits make the numbers wide, which shows whether neighbouring ones can still be read.
    for (practice::Fighter& each : battle.fighters) each.card.hp = each.card.hpMax = 987654;
    const std::vector<int> allies = numbersOf(battle, 1), enemies = numbersOf(battle, 2);
    const int reserve = numbersOf(battle, 1, true).front();
    const int column = battle.fighters[reserve - 1].column;
    // The projection turns each ally's number into his column, so this finds the ally who stands
    // where the reserve will come on.
    const int replaced = *std::ranges::find(allies, column, [&](int each) { return battle.fighters[each - 1].column; });

    const auto hit = [](int target, int harm) {
        return practice::Hit{.target = target, .hp = -harm, .hpLeft = 987654 - harm};
    };
    practice::Hit critical = hit(enemies.front(), 123456);
    critical.isCritical = true;
    practice::Round round{.replacements = {{reserve, replaced}}};
    // The replacement belongs to the same round as the turns, so the reserve is on the field when
    // he strikes first and is struck in return.
    round.turns = {strike(reserve, critical), strike(enemies.back(), hit(reserve, 4321)),
                   hitAll(allies.back(), enemies, 234567, 600000)};
    battle.script = practice::Script{.rounds = {round}};
    film("fight", battle, 40);
}

TEST_P(FightFilm, DeadlyCounterattacksPlayForTheirScreenshots) {
    film("answer", deadlyAnswers(battles), 48);
}

// An empty list from pictureWindows() leaves the suite without tests, which googletest would
// otherwise report as a failure.
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(FightFilm);
INSTANTIATE_TEST_SUITE_P(Windows, FightFilm, pictureWindows());
