/*
 * Checks when the player can exchange a fighter for his reserve before a battle and what that does
 * to its start. Each test opens the ranking page, has the server start a fight and acts by
 * touches. The server's battle then shows the outcome: as long as it has no script, the fight
 * hasn't begun.
 */
#include "Views/arena/Openers.h"
#include "tests/fight/Battles.h"
#include "tests/support/PlayerTest.h"

#include <algorithm>

namespace {

/// The player replaces a fighter before the fight begins.
class FighterSwap : public PlayerTest {
protected:
    // Fetches the battle that the server currently holds for the player. The result is null if
    // there is none, so tests check it before they look inside.
    static std::shared_ptr<practice::Battle> battle() {
        std::shared_ptr<practice::Battle> found;
        onServer([&](const practice::Player& player) { found = player.battle; });
        return found;
    }
};

TEST_F(FighterSwap, TheFightWaitsForTheAnswerToASwap) {
    open(LoadingRankListData::create());
    server().runCommand("fight player 22010202");
    // Delays the answer to the swap, so that a fight that doesn't wait for it would already have a
    // script at the check below.
    server().setFault("ChangeFightCardPosition", practice::Fault::Slow);
    play("wait 0.4\npress \"hero_knight.png\"\nuntil \"替换队员\"\nwait 0.5\nrelease\ntap \"btn_bg.png\"\nwait 1.5");
    ASSERT_TRUE(battle());
    EXPECT_FALSE(battle()->script) << "the fight began before the swap was answered";
    EXPECT_TRUE(comes([] { return battle()->script.has_value(); }));
    const auto hero =
        std::ranges::find_if(battle()->fighters, [](const auto& each) { return each.team == 1 && each.card.isMain; });
    EXPECT_TRUE(hero->isReserve) << "another fighter than the hero was replaced";
}

// Tests both sides of the limit: a press after 0.4 seconds still brings the offer, and an
// untouched battle begins after about 30 frames, which is half a second.
TEST_F(FighterSwap, CanBeginUntilHalfASecondAfterTheStart) {
    open(LoadingRankListData::create());
    server().runCommand("fight player 22010202");
    ASSERT_TRUE(comes([] { return battlePage() != nullptr; }));
    play("wait 0.4\npress \"hero_knight.png\"");
    EXPECT_TRUE(comes([] { return shows("替换队员"); }, 3));

    open(LoadingRankListData::create());
    server().runCommand("fight player 22010202");
    ASSERT_TRUE(comes([] { return battlePage() != nullptr; }));
    int frames = 0;
    // The comma counts each check of the condition and then returns whether the script exists, so
    // frames tells how long the wait took.
    EXPECT_TRUE(comes([&] { return ++frames, battle()->script.has_value(); }));
    EXPECT_NEAR(frames, 30, 5);
}

TEST_F(FighterSwap, IsOfferedAlsoAfterSeveralTaps) {
    open(LoadingRankListData::create());
    server().runCommand("fight player 22010202");
    play("wait 0.4");
    const engine::Point hero = host::findTarget("hero_knight.png").value();
    // Taps briefly up to four times and stops once the offer shows. The position was looked up
    // beforehand, so the taps all hit the same place.
    for (int taps = 0; taps < 4 && !shows("替换队员"); ++taps) {
        stage.press(hero);
        play("wait 0.1\nrelease\nwait 0.3");
    }
    EXPECT_TRUE(shows("替换队员"));
}

TEST_F(FighterSwap, IsCancelledByATouchBesideTheCards) {
    open(LoadingRankListData::create());
    server().runCommand("fight player 22010202");
    // The second tap lands near the edge of the screen, away from the cards. It must close the
    // offer, and the fight must then begin without a swap.
    play("wait 0.3\npress \"hero_knight.png\"\nwait 0.2\nrelease\ntap 50% 5%\nwait 1.5");
    EXPECT_FALSE(shows("替换队员"));
    EXPECT_TRUE(comes([] { return battle()->script.has_value(); }));
}

}  // namespace
