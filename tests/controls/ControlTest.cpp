/*
 * Checks how buttons, sliders, clip windows and scroll views share touches. Touches enter through
 * `press`, `move`, `release` and `tap` in screen coordinates, and controls answer by calling the
 * targets added for an event. The fixture's buttons count completed presses in `presses`; tests
 * that care about order collect words in a string instead. A completed press delays the next one,
 * which is why some steps call `waitForNextTap` first.
 */
#include "engine/controls/ClipWindow.h"
#include "engine/controls/ControlButton.h"
#include "engine/controls/ControlSlider.h"
#include "engine/controls/ScrollView.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

/// A full-screen layer, like the game's pages. It takes every touch.
class Page : public Layer {
public:
    // Counts the touch and returns true, which claims it, so controls below the page don't get it.
    bool onTouchBegan(Touch&) override { return ++begins > 0; }

    int begins = 0;
};

class ControlTest : public StageTest {
protected:
    // A button centred at (100, 100) covers x from 50 to 150 and y from 80 to 120; the touch
    // points in the tests are chosen around these edges.
    ControlButton* button(Point at) {
        auto* made = ControlButton::create();
        made->setContentSize({100, 40});
        made->setPosition(at);
        made->addTarget([this](Control*, ControlEvent) { ++presses; }, ControlEvent::TouchUpInside);
        return made;
    }

    int presses = 0;
};

const char* nameOf(ControlEvent event) {
    switch (event) {
        case ControlEvent::TouchDown:
            return "down ";
        case ControlEvent::DragInside:
            return "in ";
        case ControlEvent::DragOutside:
            return "out ";
        case ControlEvent::DragEnter:
            return "enter ";
        case ControlEvent::DragExit:
            return "exit ";
        case ControlEvent::TouchUpInside:
            return "up-in ";
        case ControlEvent::TouchUpOutside:
            return "up-out ";
        case ControlEvent::TouchCancel:
            return "cancel ";
        default:
            // An event without a name still leaves a mark, so an unexpected one makes the
            // comparison fail instead of passing unnoticed.
            return "? ";
    }
}

}  // namespace

TEST_F(ControlTest, AControlReportsEveryStepOfAPress) {
    std::string story;
    ControlButton* pressed = button({100, 100});
    pressed->addTarget([&](Control*, ControlEvent event) { story += nameOf(event); }, ControlEvent::Any);
    scene().addChild(pressed);

    press({100, 100});
    EXPECT_EQ(pressed->getState(), ControlState::Highlighted);
    move({110, 100});
    // Crossing the edge reports an exit alone and ends the highlight. Further moves outside report
    // "out", and coming back reports "enter" without an "in".
    move({300, 100});
    EXPECT_EQ(pressed->getState(), ControlState::Normal);
    move({310, 100});
    move({90, 100});
    release({90, 100});
    EXPECT_EQ(std::exchange(story, ""), "down in exit out enter up-in ");

    waitForNextTap();
    press({100, 100});
    // The finger is lifted outside with no move in between, so no exit is reported. This isn't a
    // completed press, and the next one is accepted without waiting.
    release({300, 100});
    press({100, 100});
    touches.touchCancelled(0, {100, 100});
    waitForNextTap();
    press({100, 100});
    // Disabling a pressed control cancels the press at once, and the release that follows reports
    // nothing.
    pressed->setEnabled(false);
    release({100, 100});
    EXPECT_EQ(story, "down up-out down cancel down cancel ");
}

TEST_F(ControlTest, AControlCallsItsTargetsInOrder) {
    std::string order;
    ControlButton* pressed = button({100, 100});
    scene().addChild(pressed);
    // The test holds the only reference, so clearing `owner` later destroys the node and silences
    // the target bound to it.
    auto owner = Ref<Node>::adopt(new Node);
    const auto says = [&](const char* word) { return [&order, word](Control*, ControlEvent) { order += word; }; };
    pressed->addTarget(says("a"), ControlEvent::TouchUpInside);
    pressed->addTarget(whileAlive(owner.get(), says("b")), ControlEvent::TouchUpInside);
    // A target added during a call waits for the next event, so the first tap gives "abc". The
    // second gives "acd": b's owner is gone, the first d now runs, and the d added in this round
    // waits again.
    pressed->addTarget(
        [&](Control* sender, ControlEvent) { sender->addTarget(says("d"), ControlEvent::TouchUpInside); },
        ControlEvent::TouchUpInside);
    pressed->addTarget(says("c"), ControlEvent::TouchUpInside);

    tap({100, 100});
    EXPECT_EQ(std::exchange(order, ""), "abc");
    owner = nullptr;
    waitForNextTap();
    tap({100, 100});
    EXPECT_EQ(order, "acd");
}

TEST_F(ControlTest, AHandlerMayRemoveItsControl) {
    ControlButton* first = button({100, 100});
    // The control is gone before the finger is lifted, so the press isn't counted, and the control
    // must survive its own removal until its handlers have returned.
    first->addTarget([](Control* sender, ControlEvent) { sender->removeFromParent(); }, ControlEvent::TouchDown);
    scene().addChild(first);
    ControlButton* second = button({300, 100});
    // The helper's own target was added first and has counted the press before this one asks for a
    // new scene. The scene changes within the frames that follow.
    second->addTarget([this](Control*, ControlEvent) { director.replaceScene(Scene::create()); },
                      ControlEvent::TouchUpInside);
    scene().addChild(second);

    frames(1);
    tap({100, 100});
    EXPECT_EQ(scene().getChildrenCount(), 1);
    EXPECT_EQ(presses, 0);
    const Scene* before = &scene();
    tap({300, 100});
    frames(2);
    EXPECT_NE(director.getRunningScene(), before);
    EXPECT_EQ(presses, 1);
}

TEST_F(ControlTest, IgnoresTouchesWhileDisabledHiddenOrCovered) {
    Node* holder = Node::create();
    ControlButton* pressed = button({100, 100});
    holder->addChild(pressed);
    scene().addChild(holder);

    pressed->setEnabled(false);
    tap({100, 100});
    pressed->setEnabled(true);
    // Hiding the parent is enough: the button itself is still marked as visible.
    holder->setVisible(false);
    tap({100, 100});
    holder->setVisible(true);
    EXPECT_EQ(presses, 0);

    Page* popup = createObject<Page>();
    popup->setTouchEnabled(true);
    scene().addChild(popup);
    tap({100, 100});
    EXPECT_EQ(presses, 0);
    EXPECT_EQ(popup->begins, 1);
    popup->removeFromParent();
    tap({100, 100});
    EXPECT_EQ(presses, 1);

    ClipWindow* window = ClipWindow::create({100, 100});
    scene().addChild(window);
    // Removal from the parent drops the parent's reference. The extra one keeps the holder alive
    // until the window has taken it over.
    holder->retain();
    holder->removeFromParent(false);
    window->addChild(holder);
    holder->release();
    // This point is within the button but outside the window, which covers 0 to 100 in both
    // directions. (80, 95) lies in both.
    tap({120, 110});
    EXPECT_EQ(presses, 1) << "a button was pressed outside the window that clips it";
    waitForNextTap();
    tap({80, 95});
    EXPECT_EQ(presses, 2);
}

TEST_F(ControlTest, AButtonShowsThePictureOfItsState) {
    auto* plain = NineSliceSprite::create("blank.png");
    auto* grey = NineSliceSprite::create("blank.png");
    ControlButton* shown = ControlButton::create(Label::create("Go", "Arial", 20), plain);
    shown->setBackgroundForState(grey, ControlState::Disabled);
    shown->setTitleColorForState({1, 2, 3}, ControlState::Disabled);

    // The disabled state swaps both the background and the title colour. Enabling restores the
    // white that the title had by default.
    shown->setEnabled(false);
    EXPECT_EQ(shown->getTitleLabel()->getColor(), (Color{1, 2, 3}));
    EXPECT_TRUE(grey->isVisible() && !plain->isVisible());

    shown->setEnabled(true);
    // A new size has to reach the background as well, or the picture would no longer match the
    // area that takes touches.
    shown->setContentSize({200, 60});
    EXPECT_EQ(shown->getTitleLabel()->getColor(), kWhite);
    EXPECT_TRUE(plain->isVisible() && !grey->isVisible());
    EXPECT_EQ(plain->getPreferredSize(), (Size{200, 60}));
}

TEST_F(ControlTest, SliderFollowsTheFingerWithinItsLimits) {
    const auto picture = [](float width, float height) {
        return Sprite::createWithTexture(nullptr, {0, 0, width, height});
    };
    ControlSlider* slider = ControlSlider::create(picture(200, 10), picture(200, 10), picture(20, 30));
    slider->setPosition(300, 300);
    slider->setMaximumValue(11);
    slider->setMinimumValue(1);
    // The allowed minimum lies above the scale's own minimum of 1. It limits the value without
    // changing the scale, so the slider starts at 2.
    slider->setMinimumAllowedValue(2);
    scene().addChild(slider);
    EXPECT_EQ(slider->getValue(), 2);

    int changes = 0;
    // The callback sets the slider to a whole number, as a count picker does.
    slider->addTarget(
        [&](Control*, ControlEvent) {
            ++changes;
            slider->setValue(static_cast<float>(static_cast<int>(slider->getValue())));
        },
        ControlEvent::ValueChanged);
    // The track covers x from 200 to 400 for values from 1 to 11, so its middle gives 1 + 0.5 * 10
    // = 6. Setting the value in the callback doesn't lead to another call here.
    press({300, 300});
    EXPECT_EQ(slider->getValue(), 6);
    EXPECT_EQ(changes, 1);
    // The finger may leave the slider's height once it holds it. x = 315 gives 6.75, which the
    // callback cuts to 6.
    move({315, 600});
    EXPECT_EQ(slider->getValue(), 6);
    move({1000, 300});
    EXPECT_EQ(slider->getValue(), 11);
    // Left of the track the scale would give 1, and the allowed minimum raises it to 2.
    release({0, 300});
    EXPECT_EQ(slider->getValue(), 2);
}

TEST_F(ControlTest, ScrollingDoesntMoveASlider) {
    const auto picture = [](float width, float height) {
        return Sprite::createWithTexture(nullptr, {0, 0, width, height});
    };
    auto* list = ScrollView::create({400, 400}, Node::create());
    list->setDirection(ScrollDirection::Vertical);
    list->setContainerSize({400, 1000});
    auto* slider = ControlSlider::create(picture(200, 10), picture(200, 10), picture(20, 30));
    slider->setPosition(200, 200);
    slider->setValue(0.5f);
    list->addChild(slider);
    scene().addChild(list);
    int changes = 0;
    slider->addTarget([&](Control*, ControlEvent) { ++changes; }, ControlEvent::ValueChanged);

    // In a scroll view the slider waits to see where the finger goes instead of jumping on the
    // press. Here it moves 4 sideways and 30 up, so the list takes the touch.
    press({280, 200});
    move({284, 230});
    move({290, 300});
    release({290, 300});
    EXPECT_EQ(changes, 0);
    EXPECT_NE(list->getContentOffset().y, 0);

    // The touch points assume the slider at (200, 200) on the screen, so the list has to be
    // scrolled back first.
    list->setContentOffset({0, 0});
    press({200, 200});
    // Now 30 sideways against 4 up gives the touch to the slider, which keeps it when the finger
    // turns upwards. The track covers x from 100 to 300, so 250 gives 0.75.
    move({230, 204});
    move({250, 300});
    release({250, 300});
    EXPECT_EQ(slider->getValue(), 0.75f);
    list->setContentOffset({0, 0});
    // A tap without a move still sets the value: (120 - 100) / 200 = 0.1.
    tap({120, 200});
    EXPECT_FLOAT_EQ(slider->getValue(), 0.1f);
}
