/*
 * Plays taps on a simulated screen and checks which of them press a button. A test puts up buttons
 * with add() or place(), lets frames pass, taps, and learns from the shared press counter whether
 * the tap counted. That depends on the time and place of earlier taps, on how long a button has
 * been there and on whether it costs something. So the order of the steps and the length of the
 * pauses are what is being tested, and a changed pause can reverse an expectation.
 */
#include "engine/controls/ControlButton.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

constexpr Point kThere{300, 300};
constexpr bool kFree = false, kPaid = true;

/// Tests which taps count when buttons appear or disappear at the place where the player is tapping.
class TapsTest : public StageTest {
protected:
    /// Adds a button, as if a page had opened with it.
    ControlButton* add(bool costs, Point at = kThere) {
        // Ends the touches in progress, so the button arrives as part of a new page. place()
        // leaves this out, for a button that is replaced while its page stays.
        touches.cancelTouches();
        return place(costs, at);
    }
    ControlButton* place(bool costs, Point at = kThere) {
        auto* thing = ControlButton::create();
        if (costs) thing->setCosts();
        thing->setContentSize({100, 100});
        thing->setPosition(at);
        thing->addTarget([this](auto...) { ++presses; }, ControlEvent::TouchUpInside);
        scene().addChild(thing);
        return thing;
    }
    // Counts in frames of 1/60 s. The half is added before the fraction is cut off, so 0.45 s
    // gives 27 frames even if the product lies slightly below 27.
    void wait(float seconds) { frames(static_cast<int>(seconds * 60 + 0.5f)); }
    /// Waits, then taps. Returns whether the tap has pressed a button.
    bool tapAfter(float pause, Point at = kThere) {
        wait(pause);
        // All buttons add to one counter, so the result tells that some button was pressed, not
        // which one.
        const int before = presses;
        tap(at);
        return presses > before;
    }

    int presses = 0;
};

}  // namespace

TEST_F(TapsTest, ADoubleTapPressesOnlyOneButton) {
    ControlButton* opener = add(kFree);
    EXPECT_TRUE(tapAfter(0));
    opener->removeFromParent();
    add(kFree);
    add(kFree, kThere + Point{0, 200});
    EXPECT_FALSE(tapAfter(0.2f, kThere + Point{8, 5})) << "the second half of a double tap has pressed something else";
    EXPECT_TRUE(tapAfter(0, kThere + Point{0, 200}));
    EXPECT_TRUE(tapAfter(0.25f)) << "a free button ignored a tap after it had appeared";
    wait(1);
    // The finger stays down for a second. The pause before the next tap has to be measured from
    // the release, since the press is 1.2 s old by then.
    press(kThere);
    wait(1);
    release(kThere);
    EXPECT_FALSE(tapAfter(0.2f)) << "the second half of a slow double tap pressed something";
}

TEST_F(TapsTest, ADoubleTapPaysOnce) {
    for (const bool costs : {kFree, kPaid}) {
        ControlButton* thing = add(costs);
        ASSERT_TRUE(tapAfter(3, kThere + Point{11, 16}));
        // The second tap lies {22, 32} away from the first, still on the same button. A free
        // button takes it, while a paid one loses it and takes the next.
        EXPECT_EQ(tapAfter(0.2f, kThere - Point{11, 16}), !costs);
        EXPECT_TRUE(tapAfter(0.45f));
        thing->removeFromParent();
    }
    const Point neighbour = kThere + Point{0, 100};
    add(kPaid);
    add(kPaid, neighbour);
    EXPECT_TRUE(tapAfter(3, neighbour));
    EXPECT_TRUE(tapAfter(0.2f)) << "a press on the neighbouring button blocked this one";
}

TEST_F(TapsTest, ADoubleTapPressesNothingOnTheNextPage) {
    // The second target closes the page while the finger is still down, so the release no longer
    // reaches the button. The tap that follows must be ignored all the same.
    add(kFree)->addTarget(
        [this](Control* pressed, auto) {
            touches.cancelTouches();
            pressed->removeFromParent();
        },
        ControlEvent::TouchDown | ControlEvent::TouchUpInside);
    tap(kThere);
    add(kFree);
    EXPECT_FALSE(tapAfter(0.2f)) << "what lay below was pressed by the second half of a double tap";
    EXPECT_TRUE(tapAfter(0.3f));
}

TEST_F(TapsTest, EachOfSeveralQuickTapsOnAStepButtonCounts) {
    ControlButton* opener = add(kFree);
    ASSERT_TRUE(tapAfter(0));
    opener->removeFromParent();
    add(kFree)->setStep();
    EXPECT_FALSE(tapAfter(0.1f)) << "a tap that was meant for the old button pressed the new one";
    EXPECT_TRUE(tapAfter(0.35f));
    for (int steps = 0; steps < 5; ++steps) EXPECT_TRUE(tapAfter(0.1f));
}

TEST_F(TapsTest, APaidButtonIgnoresTapsUntilThePlayerHasSeenIt) {
    const struct {
        const char* what;
        float tapsBefore[4];  // seconds before each further tap; the first tap was on the opener
        float comesAfter, thenTaps;
        bool isMeant;
    } cases[] = {
        {"he was on his way", {}, 0.5f, 0.1f, false},
        {"he has seen it", {}, 0.5f, 0.35f, true},
        {"he taps on while it loads", {0.25f, 0.25f}, 0.1f, 0.15f, false},
        {"at a slower pace", {0.4f, 0.4f, 0.4f}, 0.05f, 0.35f, false},
        {"he pauses when it comes", {0.4f, 0.4f}, 0.2f, 0.6f, true},
    };
    // In "at a slower pace" the button is there for 0.35 s, as long as in "he has seen it", but
    // the tap comes 0.05 + 0.35 = 0.4 s after the last one and so keeps the player's rhythm. In
    // "he pauses when it comes" the gap is 0.2 + 0.6 = 0.8 s, twice his rhythm, and the tap
    // counts.
    for (const auto& [what, tapsBefore, comesAfter, thenTaps, isMeant] : cases) {
        SCOPED_TRACE(what);
        ControlButton* opener = add(kFree);
        ASSERT_TRUE(tapAfter(3));
        opener->removeFromParent();
        for (const float pause : tapsBefore) {
            if (pause > 0) tapAfter(pause);
        }
        wait(comesAfter);
        ControlButton* thing = add(kPaid);
        EXPECT_EQ(tapAfter(thenTaps), isMeant);
        thing->removeFromParent();
        AutoreleasePool::drain();
    }
}

TEST_F(TapsTest, TapsBesideANewPaidButtonAlsoDelayIt) {
    ControlButton* opener = add(kFree);
    ASSERT_TRUE(tapAfter(0));
    opener->removeFromParent();
    // The button reaches from y = 195 to 295. Taps at kThere, y = 300, miss it by 5, and the tap
    // at 292 hits it.
    ControlButton* thing = add(kPaid, kThere - Point{0, 55});
    for (int taps = 0; taps < 3; ++taps) tapAfter(0.35f);
    EXPECT_FALSE(tapAfter(0.35f, kThere - Point{0, 8})) << "four taps beside it and one on it have paid";
    wait(3);
    tapAfter(0);
    EXPECT_TRUE(tapAfter(0.25f, kThere - Point{0, 8}))
        << "a single tap beside the button delayed it as much as several taps";
    thing->removeFromParent();
}

TEST_F(TapsTest, APaidButtonAwayFromTheLastTapAlsoIgnoresEarlyTaps) {
    const Point there = kThere + Point{60, 60};
    tapAfter(0);
    add(kPaid, there)->setContentSize({16, 16});
    EXPECT_FALSE(tapAfter(0.2f, there));
    EXPECT_FALSE(tapAfter(0.2f, there)) << "the first ignored tap made the button count as seen";
    EXPECT_TRUE(tapAfter(0.6f, there));
}

TEST_F(TapsTest, ConstantTappingFinallyPressesAPaidButton) {
    tapAfter(0);
    tapAfter(0.35f);
    add(kPaid);
    int lost = 0;
    // The taps land alternately left and right of the middle.
    while (!tapAfter(0.35f, kThere + Point{lost % 2 ? 40.0f : -40.0f, 0})) ASSERT_LT(++lost, 10);
    // The loop ends with the tap that pays. Five to nine taps may be lost before it, so the sixth
    // is the earliest that can buy.
    EXPECT_GE(lost, 5);
}

TEST_F(TapsTest, TapsOnAnotherButtonAlsoDelayAPaidButton) {
    tapAfter(0);
    add(kFree, kThere + Point{0, -250});
    add(kPaid);
    for (int taps = 0; taps < 4; ++taps) {
        // The paid button gets a tap every 0.4 s, but the player taps every 0.2 s, and his taps on
        // the free button count as part of that rhythm.
        EXPECT_FALSE(tapAfter(0.2f));
        EXPECT_TRUE(tapAfter(0.2f, kThere + Point{0, -250}));
    }
}

TEST_F(TapsTest, TheDelayOfAPaidButtonDoesntDependOnTheFrameRate) {
    const auto framesOfASlowPhone = [this](int count) {
        while (count-- > 0) director.mainLoop(1 / 15.0f);
    };
    tapAfter(0);
    // Eight frames are 0.53 s, and the five after them 0.33 s, which would be 20 frames at the
    // usual rate. A delay counted in frames would still hold the button back.
    framesOfASlowPhone(8);
    add(kPaid);
    framesOfASlowPhone(5);
    EXPECT_TRUE(tapAfter(0));
}

TEST_F(TapsTest, APaidButtonTakesItsSecondPressAfterAShorterPause) {
    ControlButton* opener = add(kFree);
    ASSERT_TRUE(tapAfter(0));
    opener->removeFromParent();
    add(kPaid);
    // The first tap has pressed a button here, and 0.5 s is too short. In
    // ASingleTapDelaysANewPaidButtonOnlyBriefly the first tap hits nothing, and 0.35 s is enough.
    EXPECT_FALSE(tapAfter(0.5f)) << "the button took a tap from a player who was tapping twice a second";
    EXPECT_TRUE(tapAfter(0.65f));
    EXPECT_FALSE(tapAfter(0.3f));
    EXPECT_TRUE(tapAfter(0.3f));
}

TEST_F(TapsTest, ASingleTapDelaysANewPaidButtonOnlyBriefly) {
    tapAfter(0);
    add(kPaid);
    EXPECT_TRUE(tapAfter(0.35f));
}

TEST_F(TapsTest, TheSameOfferCanSoonBeBoughtAgain) {
    ControlButton* offer = add(kPaid);
    wait(1);
    for (int purchases = 0; purchases < 4; ++purchases) {
        EXPECT_TRUE(tapAfter(0.45f));
        offer->setEnabled(false);
        wait(0.1f);
        offer->removeFromParent();
        offer = place(kPaid);  // as in a list that is rebuilt after each purchase
    }
    // The button itself stays, but from now on it has to be treated like one that has just
    // appeared.
    touches.noteChange();
    EXPECT_FALSE(tapAfter(0.2f)) << "the button took a tap, though it has just come to do something else";
}

TEST_F(TapsTest, ATapDuringASceneChangeDelaysPaidButtons) {
    for (const bool taps : {false, true}) {
        director.replaceScene(FadeTransition::create(1, Scene::create()));
        frames(30);
        if (taps) tap(kThere);
        while (director.isChangingScene()) frames(1);
        add(kPaid);
        EXPECT_NE(tapAfter(0.05f), taps);
        wait(3);
    }
}

TEST_F(TapsTest, ATapJustAfterASwipeCounts) {
    ControlButton* thing = add(kFree);
    press(kThere);
    // The button ends 50 above its middle, so the release at 90 presses nothing. It also lies too
    // far away to be the first half of a double tap.
    move(kThere + Point{0, 90});
    release(kThere + Point{0, 90});
    EXPECT_TRUE(tapAfter(0.1f));
    thing->removeFromParent();
}
