/*
 * Plays the page for a new role on a scripted stage against the practice server in the same
 * process. Each test enters the game first, then swaps in the role page and waits for its start
 * button before it taps anything. One test follows names and server faults, the other the card in
 * the centre of the ring.
 */
#include "Component/cards/RZEllipseSprite.h"
#include "Views/start/Openers.h"
#include "engine/input/TextInput.h"
#include "tests/support/Nodes.h"
#include "tests/support/PracticeTest.h"

namespace {

/// Tests the page on which a new player chooses his hero and his name.
class NewRolePage : public PracticeTest {
protected:
    NewRolePage() { openStartScreen(); }
};

TEST_F(NewRolePage, ANewRoleNeedsAValidNameAndTheServersConsent) {
    ASSERT_TRUE(enters());
    LoadingLayer::replaceScene(LoadingSelRoleData::create());
    play("until \"开始游戏\"\nwait 2");
    const auto chooseName = [this](const std::string& name) {
        tap("value_bg.png");
        // Empties the field, up to 24 characters, so that a new name isn't appended to the one
        // before.
        for (int i = 0; i < 24; ++i) engine::TextInput::shared().deleteBackward();
        play("type \"" + name + "\"");
        engine::TextInput::shared().returnPressed();
        play("wait 0.6\ntap \"开始游戏\"");
    };
    server().setFault("CreateRole", practice::Fault::Refuse);
    // One character, under the minimum of three; the five of the next name fit.
    chooseName("短");
    play("wait 1");
    EXPECT_TRUE(shows("3到8个汉字"));
    chooseName("雪夜的新人");
    EXPECT_TRUE(comes("没有回音"));
    // Without an answer, no fresh refusal can bring the message back in the 0.4 seconds before the
    // check.
    server().setFault("CreateRole", practice::Fault::Silent);
    play("wait 1\ntap \"开始游戏\"\nwait 0.4");
    EXPECT_FALSE(shows("没有回音")) << "he can't try again";
}

TEST_F(NewRolePage, ATapPutsTheChosenHeroBackOnTheRing) {
    ASSERT_TRUE(enters());
    LoadingLayer::replaceScene(LoadingSelRoleData::create());
    play("until \"开始游戏\"\nwait 2");
    const auto* ring = findNode<RZEllipseSprite>();
    // The same ring is asked again after the tap, so it must outlive it.
    ASSERT_TRUE(ring && ring->getCenterCard());
    tap(middleOf(*ring->getCenterCard()));
    play("wait 1");
    EXPECT_TRUE(shows("谁来提灯"));
    EXPECT_FALSE(ring->getCenterCard());
}

}  // namespace
