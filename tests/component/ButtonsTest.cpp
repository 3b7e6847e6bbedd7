/*
 * Tests when a tap counts as a press of a button, and what a button shows. The buttons stand in a
 * scene whose touches and time the tests control, and nearly every case depends on the seconds
 * between two taps: a pause that is changed can turn a tap that counts into one that is ignored.
 * Most buttons come from `add`, stand at the same point and raise the same counter, so a test sees
 * how a tap on one button affects the next one at its place. Other tests cover conditions, locked
 * features, missions' arrows, counts and pictures.
 */
#include "Component/Buttons.h"

#include "Component/RZFuncSprite.h"
#include "Socket/SocketHub.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/RZUserData.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Canvas.h"
#include "tests/support/LogLines.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/Nodes.h"
#include "tests/support/Tables.h"

using namespace engine;

namespace {

// The table in the test of the arrows has this number in its text, so the two must be changed
// together.
constexpr int kFunction = 70015001;
// The centre of the 640 x 960 picture that the test of the count draws. The buttons stand here
// unless a test gives another point.
constexpr Point kMiddle{320, 480};

const ButtonStyle kPaid{.stretch = 4, .costs = true};

class ButtonsTest : public ComponentTest {
protected:
    // Some tests unlock a feature or set missions. They start from fresh user data, as a test that
    // expects the feature to be locked would fail after one that has unlocked it.
    ButtonsTest() { RZ::RZUserData::clearSharedInstance(); }

    /// Adds a button, as if a page had opened with it.
    RZControlButton* add(const ButtonStyle& style = {.stretch = 4}) {
        // Touches that are still down end here, so a finger that was put down before can't be
        // lifted on the new button and press it.
        touches.cancelTouches();
        return place(createStrokeButton(style, {&scene(), [this] { ++presses; }}));
    }

    // All the buttons from `add` raise it by 1. Where a test must know which button was pressed,
    // its other buttons add 10 or 100.
    int presses = 0;
};

}  // namespace

// The taps come at 0, 0.2 and 0.6 seconds. The second is ignored as part of a double tap, the
// third counts.
TEST_F(ButtonsTest, ADoubleTapPressesAButtonOnce) {
    add();
    tap(kMiddle);
    seconds(0.2f);
    tap(kMiddle);
    EXPECT_EQ(presses, 1);
    seconds(0.4f);
    tap(kMiddle);
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonsTest, AButtonCanBePressedAsSoonAsItsPageIsBack) {
    // The reference keeps the button alive while it has no parent. No time passes between its
    // return and the second tap, which must count at once.
    const Ref<RZControlButton> button(add());
    tap(kMiddle);
    button->removeFromParent(false);
    seconds(1);
    place(button.get());
    tap(kMiddle);
    EXPECT_EQ(presses, 2);
}

// The sum shows who was pressed: 1 for a button in the middle, 10 for the one above it and 100 for
// the plain one. It goes 1, 1, 11, 12: the taps at the old place are ignored for a while, but a
// tap at another place counts at once.
TEST_F(ButtonsTest, ADoubleTapDoesntPressAButtonThatAppearsMeanwhile) {
    const Point other = kMiddle + Point{0, 100};
    // The button removes itself when it is pressed, as one that closes its page would. The next
    // one then appears under the finger.
    add()->addTarget([](Control* pressed, auto) { pressed->removeFromParent(); }, ControlEvent::TouchUpInside);
    tap(kMiddle);
    add();
    place(createStrokeButton({.stretch = 4}, {&scene(), [this] { presses += 10; }}), other);
    seconds(0.2f);
    // The second tap lands a little beside the first one, as a finger does. It must still be taken
    // for the same double tap.
    tap(kMiddle + Point{8, 5});
    // A button of the engine that reacts as soon as it is touched. It has nothing of
    // RZControlButton, yet the double tap mustn't reach it either.
    auto* plain = place(engine::ControlButton::create(nullptr, engine::NineSliceSprite::create("")));
    plain->setContentSize({100, 50});
    plain->addTarget([this](auto...) { presses += 100; }, ControlEvent::TouchDown);
    tap(kMiddle);
    plain->removeFromParent();
    EXPECT_EQ(presses, 1) << "the second half of a double tap pressed a button that had just appeared";
    tap(other);
    EXPECT_EQ(presses, 11);
    seconds(0.6f);
    tap(kMiddle);
    EXPECT_EQ(presses, 12);
}

TEST_F(ButtonsTest, FurtherTapsDontPressTheNextPaidButton) {
    // Three taps, each 0.35 seconds after the one before. The wait comes first, so the first of
    // them isn't part of a double tap with the tap before the call.
    const auto tapOn = [this] {
        for (int i = 0; i < 3; ++i) {
            seconds(0.35f);
            tap(kMiddle);
        }
    };
    for (const bool waits : {true, false}) {
        SCOPED_TRACE(waits ? "closed until the answer comes" : "answered at once");
        presses = 0;
        RZControlButton* first = add(kPaid);
        tap(kMiddle);
        // The button is closed right after its press, as during a purchase. In the first round the
        // player goes on tapping the closed button, in the second it is gone at once. In both, the
        // three taps on the next button must not pay.
        first->setEnabled(false);
        if (waits) tapOn();
        first->removeFromParent();
        RZControlButton* next = add(kPaid);
        tapOn();
        EXPECT_EQ(presses, 1) << "taps that were meant for the first button pressed the next one";
        // The player pauses for 0.8 seconds, and then a tap on the new button counts.
        seconds(0.8f);
        tap(kMiddle);
        EXPECT_EQ(presses, 2);
        next->removeFromParent();
        // A long pause, so the taps of the first round have no effect on the second one.
        seconds(2.5f);
    }

    // The opposite case: no press came before, just a tap on a disabled button. The next button
    // must take a tap without any pause.
    presses = 0;
    RZControlButton* closed = add();
    closed->setEnabled(false);
    tap(kMiddle);
    closed->removeFromParent();
    add();
    tap(kMiddle);
    EXPECT_EQ(presses, 1) << "a tap on a disabled button blocked the next tap";
}

/// A button appears again after a popup that covered it has closed. The map's die does so at the end of a story.
TEST_F(ButtonsTest, AButtonSoonTakesTapsAfterAPopupOverItHasClosed) {
    add();
    // The second button covers the first, so it takes the tap and brings the counter to 1. After
    // it has gone, the tap 0.35 seconds later is still ignored, and the one 0.7 seconds later
    // counts. So the loop expects 1 and then 2.
    RZControlButton* above = add();
    tap(kMiddle);
    above->removeFromParent();
    for (const int expected : {1, 2}) {
        seconds(0.35f);
        tap(kMiddle);
        EXPECT_EQ(presses, expected) << "the uncovered button ignores a tap";
    }

    // A new button takes a tap after a while, even if the player taps all the time.
    add();
    // Seven taps within about 2.5 seconds. It is enough if one of them counts, but ignored taps
    // mustn't put off the end of the wait again and again.
    for (int taps = 0; taps < 7; ++taps) {
        seconds(0.35f);
        tap(kMiddle);
    }
    EXPECT_GT(presses, 2) << "the new button ignores all taps";
}

// The tap on the disabled button comes 0.2 seconds before the last one, as close as the two halves
// of a double tap above. It pressed nothing, so it mustn't block the tap after it.
TEST_F(ButtonsTest, AButtonTakesTapsAsSoonAsItIsEnabled) {
    RZControlButton* button = add();
    tap(kMiddle);
    button->setEnabled(false);
    seconds(0.4f);
    tap(kMiddle);
    seconds(0.2f);
    button->setEnabled(true);
    tap(kMiddle);
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonsTest, AButtonIsEnabledOnlyWhileAllItsConditionsHold) {
    bool isRich = true, isHome = true;
    RZControlButton* button = add();
    // `enableWhile` returns the button, so conditions can be chained, and a further one adds to
    // those before it. They refer to the local variables, and a change takes effect with the next
    // frame.
    button->enableWhile([&] { return isRich; })->enableWhile([&] { return isHome; });
    for (bool* condition : {&isRich, &isHome}) {
        for (const bool holds : {false, true}) {
            *condition = holds;
            frames(1);
            EXPECT_EQ(button->isEnabled(), holds);
            // The state that is set and the conditions must both allow it: `true` can't override a
            // condition that fails, and `false` closes the button even if all hold. The last call
            // sets `true` again for the next round.
            button->setEnabled(true);
            EXPECT_EQ(button->isEnabled(), holds) << "setEnabled overrides a condition";
            button->setEnabled(false);
            EXPECT_FALSE(button->isEnabled());
            button->setEnabled(true);
        }
    }
    // One condition begins to hold in the frame in which the other one ends.
    isRich = false;
    // The button is first closed by one condition. Then both change before the next frame, so a
    // button that looked at one change alone could open here by mistake.
    frames(1);
    isRich = true;
    isHome = false;
    frames(1);
    EXPECT_FALSE(button->isEnabled());
}

TEST_F(ButtonsTest, AButtonTappedBeforeTheServersAnswerStaysDisabledBriefly) {
    RZControlButton* button = add();
    button->setAsksServer();
    // Each case says whether he taps while the button is closed, and when the answer comes.
    for (const auto& [taps, answerAfter] : {std::pair(false, 0.3f), {true, 0.3f}, {true, 0.7f}}) {
        button->setEnabled(false);
        if (taps) tap(kMiddle);
        seconds(answerAfter);
        button->setEnabled(true);
        // Without such a tap the button is open as soon as the answer is there. With one it stays
        // closed for a while, even if the answer took 0.7 seconds. A tap 0.4 seconds after the
        // answer is then lost, and after 0.8 seconds the button is open again. So the counter
        // stays at the 1 of the first case.
        EXPECT_NE(button->isEnabled(), taps);
        seconds(0.4f);
        tap(kMiddle);
        seconds(0.4f);
        EXPECT_TRUE(button->isEnabled());
        EXPECT_EQ(presses, 1);
    }
}

TEST_F(ButtonsTest, TheSameItemCanBeBoughtAgainAtOnce) {
    RZControlButton* button = add(kPaid);
    seconds(0.1f);
    for (const int expected : {1, 2, 3}) {
        tap(kMiddle);
        EXPECT_EQ(presses, expected);
        button->setEnabled(false);
        seconds(0.5f);
        button->setEnabled(true);
    }
}

TEST_F(ButtonsTest, ANewPaidButtonIgnoresATapThatComesTooEarly) {
    RZControlButton* opener = add();
    tap(kMiddle);
    opener->removeFromParent();
    seconds(0.6f);
    add(kPaid);
    // One frame lets the button appear. The last tap was 0.6 seconds ago, which is enough for a
    // free button but not for a paid one that has only just come into view.
    frames(1);
    tap(kMiddle);
    EXPECT_EQ(presses, 1) << "he paid for something that he couldn't see before he tapped";
    seconds(0.8f);
    tap(kMiddle);
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonsTest, AButtonThatComesToDoSomethingElseIgnoresTapsUntilThePlayerHasSeenIt) {
    RZControlButton* button = add(kPaid);
    seconds(1);
    // The button has been there for a second and would take a tap. The call starts the wait anew:
    // a tap after 0.5 seconds is ignored, one after 1.3 seconds counts.
    button->disableUntilSeen();
    seconds(0.5f);
    tap(kMiddle);
    EXPECT_EQ(presses, 0) << "he paid for something else than he had aimed at";
    seconds(0.8f);
    tap(kMiddle);
    EXPECT_EQ(presses, 1);
}

TEST_F(ButtonsTest, TapsBeforeTheServersAnswerDontBlockTheNextPurchase) {
    RZControlButton* button = add(kPaid);
    button->setAsksServer();
    seconds(0.1f);
    for (int purchases = 1; purchases < 4; ++purchases) {
        // Taps every 0.5 seconds until the purchase goes through. Some may be ignored after the
        // answer, but the third at the latest must count. The assertion ends the test, as the loop
        // would otherwise go on forever.
        for (int taps = 0; presses < purchases; ++taps) {
            ASSERT_LT(taps, 3) << "the button still ignores taps, though the answer has come";
            tap(kMiddle);
            seconds(0.5f);
        }
        button->setEnabled(false);
        // This tap comes while the server's answer is awaited, so the button may stay closed a
        // little after the answer. The next round checks that this delay ends.
        tap(kMiddle);
        seconds(0.3f);
        button->setEnabled(true);
    }
}

TEST_F(ButtonsTest, APressIsCancelledWhenTheFingerMovesAway) {
    add();
    // A tapping thumb rolls by about a millimetre.
    const std::pair<Point, int> ways[] = {{{8, 8}, 1}, {{10, 9}, 0}, {{0, -30}, 0}};
    // A finger that moves by (8, 8) still presses, one that moves by (10, 9) doesn't. The limit
    // lies between these two, at about 11 to 13 units from the start.
    for (const auto& [way, expected] : ways) {
        presses = 0;
        press(kMiddle);
        move(kMiddle + way);
        // The finger returns to its start before it is lifted. A press that was cancelled on the
        // way must stay cancelled.
        move(kMiddle);
        release(kMiddle);
        EXPECT_EQ(presses, expected) << way.x << ", " << way.y;
        seconds(0.6f);
    }
}

TEST_F(ButtonsTest, TwoTouchesOfABroadThumbCountAsOnePress) {
    RZControlButton* button = add();
    button->setLongTouchSeconds(1);
    press(kMiddle);
    seconds(0.8f);
    // The second finger comes down at 0.8 seconds, and the first is lifted at 1.1. Counted from
    // the first touch this is a long press, counted from the second it would be one of 0.3
    // seconds. Lifting the second finger adds no press.
    touches.touchBegan(1, kMiddle + Point{10, 0});
    seconds(0.3f);
    release(kMiddle);
    EXPECT_EQ(presses, 1);
    EXPECT_TRUE(button->getIsLongTouch()) << "the second touch restarted the time of the long press";
    touches.touchEnded(1, kMiddle + Point{10, 0});
    EXPECT_EQ(presses, 1);
}

TEST_F(ButtonsTest, LongAndShortPressesAreToldApart) {
    RZControlButton* button = add();
    button->setLongTouchSeconds(3);
    // One length is just above the limit of 3 seconds, the other below it. The result is read two
    // seconds after the release, so it must last, and both kinds count as presses.
    for (const auto& [length, isLong] : {std::pair{3.1f, true}, {2.0f, false}}) {
        press(kMiddle);
        seconds(length);
        release(kMiddle);
        seconds(2);
        EXPECT_EQ(button->getIsLongTouch(), isLong);
    }
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonsTest, AButtonStaysDisabledWhileItsFeatureIsLocked) {
    RZControlButton* button = add({.functionId = kFunction});
    // Setting the button enabled doesn't override the lock. When the feature is unlocked, the
    // button opens by itself within 0.1 seconds.
    button->setEnabled(true);
    EXPECT_FALSE(button->isEnabled());
    RZ::functions().addFunctionStatus(kFunction);
    seconds(0.1f);
    EXPECT_TRUE(button->isEnabled());

    // A selected button takes no press. When the selection is taken back, it is still disabled at
    // that moment, although its feature is unlocked.
    button->setSelected(true);
    tap(kMiddle);
    button->setSelected(false);
    EXPECT_EQ(presses, 0);
    EXPECT_FALSE(button->isEnabled());
}

TEST_F(ButtonsTest, ButtonsAndMenuItemsCanTakeTheStatusOfAFeature) {
    auto* button = ControlButton::create();
    auto* item = createObject<MenuItem>(nullptr);
    // The two functions set the status at the moment of the call, so they are called again after
    // the feature has been unlocked.
    for (const bool isUnlocked : {false, true}) {
        if (isUnlocked) RZ::functions().addFunctionStatus(kFunction);
        setControlButtonStatus(*button, kFunction);
        setMenuItemStatus(*item, kFunction);
        EXPECT_EQ(button->isEnabled(), isUnlocked);
        EXPECT_EQ(item->isEnabled(), isUnlocked);
    }
}

TEST_F(ButtonsTest, APressIsReportedToTheServerIfAMissionWaitsForIt) {
    LoopbackServer server;
    RZ::getSocket().startComm("127.0.0.1", server.port());
    const Peer game = server.accept();
    RZ::functions().addFunctionStatus(kFunction);
    add({.functionId = kFunction});
    tap(kMiddle);
    // A second passes, so the next tap isn't ignored as the second half of a double tap.
    seconds(1);
    RZ::functions().missionFunctions = {kFunction};
    tap(kMiddle);
    // Both taps press the button, but the mission's list is filled only before the second one. So
    // a single report of ten bytes is expected, and a second report would show up in the check
    // below.
    EXPECT_EQ(game.receive(10).size(), 10u);
    // The connection is closed before the rest is read, so the read finds what is left in the
    // stream and doesn't have to wait for more.
    RZ::stopConnectToServer();
    EXPECT_EQ(game.receiveSome().size(), 0u) << "a press was reported for which no mission was waiting";
    EXPECT_EQ(presses, 2);
}

TEST_F(ButtonsTest, AnArrowPointsAtAButtonWhileAMissionLeadsToIt) {
    const Tables tables;
    // The second number of the arrow's column is the button's feature. The table must be written
    // before the mission reads its row 1.
    tables.write("MissionInfo", "FID UIArrow\n1 5,70015001");
    RZ::functions().addFunctionStatus(kFunction);
    const auto mission = RZMissionUserData::create();
    mission->initWithIDC(1);
    RZ::missions().missionDatas = {mission};
    {
        RZControlButton* button = add({.functionId = kFunction});
        EXPECT_EQ(button->getUIArrowId(), kFunction);
        EXPECT_EQ(add({.functionId = 4})->getUIArrowId(), 0);

        // The button follows the mission by itself: with status 2 the arrow goes, with 1 it comes
        // back. The short waits give it the time to notice.
        mission->status = 2;
        seconds(0.1f);
        EXPECT_EQ(button->getUIArrowId(), 0);
        mission->status = 1;
        seconds(0.1f);
        EXPECT_EQ(button->getUIArrowId(), kFunction);
        button->setEnabled(false);
        seconds(0.1f);
        EXPECT_EQ(button->getUIArrowId(), 0) << "the arrow points at a disabled button";
        button->setEnabled(true);
        seconds(0.1f);
        EXPECT_EQ(button->getUIArrowId(), kFunction);
        // The arrow is taken to be the button's last child. A child that is added after it would
        // break this check.
        const auto isArrowVisible = [button] { return button->getChildren().back()->isVisible(); };
        // This condition hides the arrow of the mission. An arrow that the code asks for with
        // `createUIArraw` shows in spite of it, and stays when the mission's status changes.
        button->setIsUIArrowCond(false);
        EXPECT_FALSE(isArrowVisible());
        button->createUIArraw();
        EXPECT_TRUE(isArrowVisible()) << "an arrow that the code has added itself is hidden";
        mission->status = 2;
        seconds(0.1f);
        EXPECT_EQ(button->getUIArrowId(), kFunction)
            << "the arrow that the code has added itself disappeared with the mission's arrow";
        mission->status = 1;
        // This switch is stronger than both: the arrow goes, although the mission has status 1
        // again and the code had added an arrow itself.
        button->setEnableUIArraw(false);
        seconds(0.1f);
        EXPECT_EQ(button->getUIArrowId(), 0);
    }
    // The mission came from the test's own table, so it is taken out of the shared data while
    // `tables` still exists.
    RZ::RZUserData::clearSharedInstance();
}

TEST_F(ButtonsTest, TheCountOnAButtonShowsOnlyAboveZero) {
    RZControlButton* button = add();
    // Draws the scene and returns the colour of one pixel near the button's corner, 31 and 3 units
    // inwards. The picture of the count must cover this point, so the numbers depend on its size
    // and place.
    const auto shown = [&] {
        Canvas canvas({640, 960});
        canvas.show(&scene());
        const Size size = button->getContentSize();
        return canvas.at(static_cast<int>(kMiddle.x + size.width / 2) - 31,
                         static_cast<int>(kMiddle.y + size.height / 2) - 3);
    };
    const Color plain = shown();
    button->setNewCount(3);
    EXPECT_NE(shown(), plain);
    button->setNewCount(0);
    EXPECT_EQ(shown(), plain);
}

TEST_F(ButtonsTest, ALongCountFitsIntoItsPictureOnTheButton) {
    RZControlButton* button = add();
    for (const int count : {7, 42, 100, 12345}) {
        button->setNewCount(count);
        const auto* number = findNode<engine::BitmapLabel>();
        EXPECT_EQ(number->getString(), std::to_string(count));
        // The box includes the scale, so this compares the drawn width with the picture around it.
        // Numbers below 100 keep the scale 0.7, longer ones get another: 42 keeps it, 100 doesn't.
        EXPECT_LE(number->getBoundingBox().size.width, number->getParent()->getContentSize().width) << count;
        EXPECT_EQ(number->getScale() == 0.7f, count < 100);
    }
}

TEST_F(ButtonsTest, EachStateOfAButtonFindsItsPicture) {
    const LogLines log;
    const auto picture = [](const RZControlButton* button, ControlState state) {
        return button->getBackgroundForState(state)->getOriginalSize();
    };
    auto& cache = SpriteFrameCache::shared();
    // Each picture has a width of its own, so the width alone tells which one a button has chosen.
    const std::pair<const char*, float> frames[] = {{"a.png", 1}, {"a_sel.png", 2}, {"a_en.png", 3},
                                                    {"b.png", 4}, {"b_sel.png", 5}, {"c.png", 6}};
    for (const auto& [name, width] : frames) cache.addSpriteFrame(SpriteFrame::create(nullptr, {0, 0, width, 1}), name);
    // A button looks for its frame's name with `_sel` and `_en`. For "b.png" there is no `_en`, so
    // the disabled state takes the pressed picture, 5. For "c.png" there is neither, so both take
    // the frame itself, 6. A frame that is named in the style is used as it is: "a.png" gives 1
    // and not the 2 of "a_sel.png".
    const struct {
        ButtonStyle style;
        float pressed, disabled;
    } cases[] = {{{.frame = "a.png"}, 2, 3},
                 {{.frame = "b.png"}, 5, 5},
                 {{.frame = "c.png"}, 6, 6},
                 {{.frame = "c.png", .pressedFrame = "a.png"}, 1, 1},
                 {{.frame = "a.png", .disabledFrame = "c.png"}, 2, 6}};
    for (const auto& [style, pressed, disabled] : cases) {
        const RZControlButton* button = createStrokeButton(style, {});
        EXPECT_EQ(picture(button, ControlState::Highlighted).width, pressed) << style.frame;
        EXPECT_EQ(picture(button, ControlState::Disabled).width, disabled) << style.frame;
    }
    // Looking for a picture that may not exist must not fill the log with messages about missing
    // frames.
    EXPECT_FALSE(log.mention("No sprite frame"));
}

TEST_F(ButtonsTest, APressDoesNothingIfItsScreenWasDeleted) {
    struct Screen : Node {
        void pressed(Control* sender, ControlEvent) { sender->setTag(7); }
    };
    // `adopt` takes over the new object, so `screen` is its owner. When it is set to null, the
    // screen is deleted, while the button stays in the scene and still has it as its target.
    auto screen = Ref<Screen>::adopt(new Screen);
    RZControlButton* button = place(createStrokeButton({.stretch = 4}, {screen.get(), &Screen::pressed}));
    tap(kMiddle);
    EXPECT_EQ(button->getTag(), 7);
    // The mark is cleared, so a second call would show. The pause of a second matters too: without
    // it the tap could be ignored as a double tap, and the test would pass without having tried
    // anything.
    button->setTag(0);
    screen = nullptr;
    seconds(1);
    tap(kMiddle);
    EXPECT_EQ(button->getTag(), 0);
}
