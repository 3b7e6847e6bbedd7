/*
 * Tests the base classes of pages and popups with small screens that have one button in the
 * middle. An opener loads the picture sheet, builds the screen and reports its closing, and the
 * tests open screens through `LoadingLayer` as pages, popups or queued popups. Buttons, closing
 * and touches append words to the global `events`, whose exact text is then compared. Animations
 * and loading advance only when a test runs frames, so two taps without `run` between them fall
 * into the same frame. The later tests send touches of several fingers straight to the dispatcher.
 */
#include "Component/RZConfirmSprite.h"
#include "UserData/Preferences.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/framework/RZViewCtrlLayer.h"
#include "engine/controls/ScrollView.h"
#include "tests/support/GameStage.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace {

using engine::Director;
using engine::Node;
using engine::Point;
using engine::Size;

// Global because the openers are static functions without a fixture to write to. The fixture's
// constructor empties it, so nothing carries over from the test before.
std::string events;  // what the screens have reported

/// A screen with one button in its middle.
template <class Base>
class TestScreen : public Base {
public:
    static LoadingData* opener() { return openerOf<TestScreen>(); }
    template <class Screen>
    static LoadingData* openerOf() {
        // `Screen` can be a class derived from this one, so that the subclass itself is built and
        // `find` can recognise it by type.
        LoadingData* opener = LoadingData::create(
            {.name = "test", .units = {spriteSheet("ui-common")}, .view = makeScreen<Screen>(), .sceneTag = 606});
        opener->closeFunc = [](int result) { events += "closed" + std::to_string(result) + " "; };
        return opener;
    }

    void build() override {
        // `this->` is needed here and below, because the names come from a base that depends on
        // the template parameter.
        button = this->createButton({.stretch = 4}, [] { events += "pressed "; });
        const Size size = this->background_->getContentSize();
        button->setPosition(size.width / 2, size.height / 2);
        this->background_->addChild(button.get());
    }

    bool init() override {
        // Set before the base initialises itself, so that the screen counts as one that automatic
        // mode may close.
        this->isAutoClose_ = true;
        return Base::init();
    }
    engine::ControlButton* closeButton() { return this->closeButton_.get(); }
    engine::Ref<RZControlButton> button;
};
using Popup = TestScreen<RZBaseLayer>;

class Page : public TestScreen<RZBaseScene> {
public:
    // Hides the inherited opener, which would build a plain `TestScreen` that `find<Page>` doesn't
    // find.
    static LoadingData* opener() { return openerOf<Page>(); }
    void goHome() override {
        events += "home ";
        // The home screen is deliberately no `Page`: once it is shown, `find<Page>` returns null,
        // which tells it from the page that was left.
        LoadingLayer::replaceScene(TestScreen<RZBaseScene>::opener());
    }
    engine::ControlButton* shopButton() { return shopButton_.get(); }
};

/// Opens screens with the sample world's pictures.
class ScreenBases : public testing::TestWithParam<Size> {
protected:
    // `GetParam()` is evaluated only if no window is passed. `ScreenBasesTest` passes one, which
    // lets its tests use `TEST_F` although the fixture is parameterised.
    explicit ScreenBases(Size window = GetParam()) : stage(window) { events.clear(); }

    void run(int frames) { stage.run(frames); }
    void settle() { stage.settle(); }
    template <class Screen>
    engine::Ref<Screen> find() {
        // Looks only at direct children of the running scene. A popup opened on a page or on
        // another popup isn't found this way, and neither is a page covered by a pushed scene.
        // Returns null if there is none.
        for (const auto& child : director.getRunningScene()->getChildren()) {
            if (auto* screen = dynamic_cast<Screen*>(child.get())) return screen;
        }
        return nullptr;
    }
    static Point centreOf(Node* node) {
        return node->convertToWorldSpace({node->getContentSize().width / 2, node->getContentSize().height / 2});
    }
    // Begins and ends the touch without a frame between, at the node's centre, so whatever lies on
    // top there receives it, and not necessarily the node.
    void tap(Node* node) {
        const Point point = centreOf(node);
        director.touchDispatcher().touchBegan(0, point);
        director.touchDispatcher().touchEnded(0, point);
    }

    const LogLines log;
    Director& director = Director::shared();
    GameStage stage;
};

/// Saves pictures of the base classes, for people who change them.
TEST_P(ScreenBases, EachKindOfScreenOpensForItsScreenshot) {
    const auto shoot = [&](const std::string& name) {
        EXPECT_TRUE(stage.saveScreenshot(TEST_PICTURES "/" + name + "-" +
                                         std::to_string(static_cast<int>(director.getWinSize().width)) + ".png"));
    };
    LoadingLayer::replaceScene(Page::opener());
    // Two frames are too few to finish loading, so the first picture shows the loading screen.
    run(2);
    shoot("loading");
    settle();
    shoot("page");
    LoadingLayer::pushScene(Page::opener());
    settle();
    shoot("pushed");
    LoadingLayer::showLayer(Popup::opener());
    settle();
    shoot("popup");
    // Missing pictures only leave a line in the log, so the screenshots alone wouldn't fail the
    // test.
    EXPECT_FALSE(log.mention("No sprite frame"));
    EXPECT_FALSE(log.mention("Can't read"));
}

// These windows apply to the screenshot test only; the tests below run once, at 640 by 960.
INSTANTIATE_TEST_SUITE_P(Windows, ScreenBases, testing::Values(Size{640, 960}, Size{1080, 1920}, Size{768, 1024}));

class ScreenBasesTest : public ScreenBases {
protected:
    ScreenBasesTest() : ScreenBases({640, 960}) {}
};

/// When the game itself closes a page, the player must still be able to read the popups over that page.
TEST_F(ScreenBasesTest, PagesStayUntilTheirQueuedPopupsAreClosed) {
    // A pushed page goes back to the one below it, while a page at the bottom is replaced. Both
    // ways must wait for the popups.
    for (const bool isPushed : {true, false}) {
        SCOPED_TRACE(isPushed);
        LoadingLayer::replaceScene(Page::opener());
        settle();
        if (isPushed) LoadingLayer::pushScene(Page::opener());
        settle();
        // The reference keeps the page alive after it has left, so that `isRunning` can still be
        // asked at the end.
        const auto page = find<Page>();
        for (int i = 0; i < 2; ++i) LoadingLayer::pushLayer(Popup::opener(), true);
        settle();
        if (isPushed) {
            page->doLeave();
        } else {
            LoadingLayer::replaceOnceRead(page.get(), Page::opener());
        }
        for (int i = 0; i < 2; ++i) {
            run(180);
            ASSERT_TRUE(page->isRunning()) << i;
            const auto queue = find<RZViewCtrlLayer>();
            // The queue shows one popup at a time; the second must wait for the first although
            // both were pushed at once.
            ASSERT_EQ(queue->getChildrenCount(), 1) << i;
            // Some popups remove themselves at once, and don't tell anybody.
            const engine::Ref<Node> popup = queue->getChildren().front();
            if (i == 0) {
                // Skips `doLeave`, so the queue has to notice by itself that its popup is gone.
                // Otherwise the second popup would never come and the page would stay for good.
                popup->removeFromParent();
            } else {
                // The cast to a reference throws if the queue holds something other than a
                // `Popup`, instead of yielding null.
                dynamic_cast<Popup&>(*popup).doLeave(1);
            }
        }
        run(180);
        EXPECT_FALSE(page->isRunning());
    }
}

TEST_F(ScreenBasesTest, AQueueOnASceneOfItsOwnWaitsForItsFirstPopup) {
    director.replaceScene(RZViewCtrlLayer::scene());
    // An empty queue may not remove itself before it has had a popup, since here it is all the
    // scene contains.
    run(10);
    const auto queue = find<RZViewCtrlLayer>();
    ASSERT_TRUE(queue) << "the queue has removed itself";
    LoadingLayer::pushLayer(Popup::opener(), true);
    settle();
    EXPECT_EQ(queue->getChildrenCount(), 1);
}

TEST_F(ScreenBasesTest, PagesStayUntilNestedPopupsAreClosed) {
    // `find` doesn't reach popups inside a page or a popup, so this looks among the children of
    // the given parent. It returns an empty reference if there is none.
    const auto popupOn = [](const Node& parent) {
        const auto& children = parent.getChildren();
        const auto found =
            std::ranges::find_if(children, [](const auto& each) { return dynamic_cast<Popup*>(each.get()); });
        return engine::Ref(found == children.end() ? nullptr : dynamic_cast<Popup*>(found->get()));
    };
    for (const bool isPushed : {true, false}) {
        SCOPED_TRACE(isPushed);
        LoadingLayer::replaceScene(Page::opener());
        settle();
        if (isPushed) LoadingLayer::pushScene(Page::opener());
        settle();
        const auto page = find<Page>();
        LoadingLayer::showLayer(Popup::opener(), page.get());
        settle();
        const auto popup = popupOn(*page);
        if (isPushed) {
            page->doLeave();
        } else {
            LoadingLayer::replaceOnceRead(page.get(), Page::opener());
        }
        // Opened after the page has been told to leave, and on the first popup instead of on the
        // page. The page must therefore look for popups at all depths and again later, not just
        // once when it is asked to leave.
        LoadingLayer::showLayer(Popup::opener(), popup.get());
        run(180);
        ASSERT_TRUE(page->isRunning());
        const auto above = popupOn(*popup);
        ASSERT_TRUE(above);
        above->doLeave(1);
        // Three seconds with only the lower popup left: closing the upper one must not release the
        // page.
        run(180);
        ASSERT_TRUE(page->isRunning());
        popup->doLeave(1);
        run(180);
        EXPECT_FALSE(page->isRunning());
    }
}

TEST_F(ScreenBasesTest, APopupClosesOnceAndReportsItsResult) {
    LoadingLayer::showLayer(Popup::opener());
    settle();
    const auto popup = find<Popup>();
    tap(popup->button.get());
    run(60);
    // Pressing an ordinary button leaves the popup open, even a second later.
    EXPECT_EQ(events, "pressed ");
    EXPECT_TRUE(find<Popup>());

    tap(popup->closeButton());
    EXPECT_EQ(events, "pressed closed1 ") << "`closeFunc` didn't run as soon as the popup began to close";
    // While the popup shrinks its buttons must be dead, so this adds no second "pressed ".
    tap(popup->button.get());
    run(10);
    tap(popup->closeButton());
    // The popup has already reported 1, so the result 10 of this second call must be lost. It must
    // not cut the animation short either: the popup is still there after 10 frames and gone after
    // 30.
    popup->doLeave(10);
    EXPECT_TRUE(find<Popup>()) << "the popup disappeared without shrinking";
    run(20);
    EXPECT_EQ(events, "pressed closed1 ");
    EXPECT_FALSE(find<Popup>());
}

TEST_F(ScreenBasesTest, AClosingPopupDoesntReappearWhenALaterPageCloses) {
    LoadingLayer::replaceScene(Page::opener());
    settle();
    LoadingLayer::showLayer(Popup::opener());
    settle();
    const auto popup = find<Popup>();
    tap(popup->closeButton());
    // Pushed in the same frame as the tap, so the popup is still closing when its scene is
    // covered.
    LoadingLayer::pushScene(Page::opener());
    settle();
    ASSERT_FALSE(popup->isRunning());
    find<Page>()->doLeave();
    // Advances frame by frame to catch the first one in which the popup runs again. A fixed wait
    // could pass over a popup that flashes up briefly before it is removed.
    for (int frames = 0; frames < 100 && !popup->isRunning(); ++frames) run(1);
    EXPECT_TRUE(popup->isRunning());
    EXPECT_FALSE(popup->isVisible());
    // Hiding isn't enough; the popup must also be removed, or it would stay as an invisible child.
    run(60);
    EXPECT_FALSE(find<Popup>());
}

/// The opacity of the darkest colour layer over the page, from 0 to 255.
int darkness(const Node& node) {
    const auto* layer = dynamic_cast<const engine::ColorLayer*>(&node);
    int darkest = layer ? layer->getOpacity() : 0;
    for (const auto& child : node.getChildren()) {
        // A hidden child is skipped with everything below it. The result is the highest single
        // opacity, not a sum, so two layers of 127 still give 127.
        if (child->isVisible()) darkest = std::max(darkest, darkness(*child));
    }
    return darkest;
}

TEST_F(ScreenBasesTest, ThePageStaysDarkUntilTheNextPopupHasLoaded) {
    class Sudden : public Popup {
        // Replaces the whole `build`, so this popup has no button and vanishes without an
        // animation. It is the harder case, as nothing of the old popup covers the gap.
        void build() override { leaveAnimation_ = Leaving::AtOnce; }
    };
    LoadingLayer::replaceScene(Page::opener());
    settle();
    const Node& scene = *director.getRunningScene();
    // The opener is called anew for each popup, since each needs loading data of its own.
    for (const auto open : {&Popup::opener, &Popup::openerOf<Sudden>}) {
        for (int i = 0; i < 2; ++i) LoadingLayer::pushLayer(open(), true);
        settle();
        for (const bool isLast : {false, true}) {
            run(30);
            // 127 is the darkness behind an open popup, so this also shows that the second one has
            // arrived.
            ASSERT_EQ(darkness(scene), 127);
            const engine::Ref<Node> popup = find<RZViewCtrlLayer>()->getChildren().front();
            dynamic_cast<Popup&>(*popup).doLeave(1);
            // Loading the next popup takes about this many frames on a phone.
            for (int frame = 0; frame < 6; ++frame, run(1)) EXPECT_GT(darkness(scene), 50) << frame;
            run(30);
            // After 36 frames the darkness is either back in full behind the next popup or gone
            // entirely.
            EXPECT_EQ(darkness(scene), isLast ? 0 : 127);
        }
    }
}

TEST_F(ScreenBasesTest, AClosingPopupStaysBehindANewerPopup) {
    LoadingLayer::replaceScene(Page::opener());
    settle();
    // Without a parent the popup lands on the running scene, otherwise on the page. The order has
    // to be right among the children of both.
    for (Node* parent : {static_cast<Node*>(nullptr), static_cast<Node*>(find<Page>().get())}) {
        LoadingLayer::showLayer(Popup::opener(), parent);
        settle();
        Node& ground = parent ? *parent : *director.getRunningScene();
        const engine::Ref<Node> below = ground.getChildren().back();
        LoadingLayer::showLayer(Popup::opener(), parent);
        settle();
        const engine::Ref<Node> above = ground.getChildren().back();
        // Makes sure the second popup was really added, because otherwise the comparison below
        // would hold for the wrong reason.
        ASSERT_NE(above, below);
        dynamic_cast<Popup&>(*below).doLeave(1);
        run(1);
        // The last child is drawn in front. A popup that moved itself to the end in order to close
        // would cover the newer one.
        EXPECT_EQ(ground.getChildren().back(), above);
        above->removeFromParent();
        // Gives the lower popup time to finish closing before the next round.
        run(60);
    }
}

TEST_F(ScreenBasesTest, TwoTapsOpenOnePopup) {
    LoadingLayer::showLayer(Popup::opener());
    settle();
    const auto popup = find<Popup>();
    auto* opens = createStrokeButton({.stretch = 2}, {popup.get(), [&] {
                                                          events += "opened ";
                                                          LoadingLayer::showLayer(Popup::opener(), popup.get());
                                                      }});
    auto* other = createStrokeButton({.stretch = 2}, {popup.get(), [] { events += "other "; }});
    opens->setPosition(100, 100);
    other->setPosition(500, 100);
    popup->addChild(opens);
    popup->addChild(other);
    tap(opens);
    // Comes in the same frame, before the new popup has loaded and could cover this button. The
    // first press must block the second at once.
    tap(other);
    settle();
    EXPECT_EQ(events, "opened ");
}

TEST_F(ScreenBasesTest, AMessageBehindAPopupCanBeReadAfterThePopupHasClosed) {
    LoadingLayer::replaceScene(Page::opener());
    settle();
    RZConfirmSprite* message = RZConfirmSprite::create("news", [] { events += "read "; });
    message->setPosition(320, 480);
    // The message belongs to the page, so the popup on the scene covers it despite the high order
    // of 1000, which counts only among the page's children.
    find<Page>()->addChild(message, 1000);
    LoadingLayer::showLayer(Popup::opener());
    settle();
    tap(find<Popup>()->closeButton());
    run(60);
    // The message's last child is its button. It must react again after the popup has closed, so
    // the popup may not leave the touches below it blocked.
    tap(message->getChildren().back().get());
    EXPECT_EQ(events, "closed1 read ");
}

TEST_F(ScreenBasesTest, AutomaticModeClosesUntouchedPopups) {
    // With the mode off nothing happens in 6 s, with it on the popup closes with result 1, and a
    // press on its button keeps it open.
    const struct {
        bool isGoingOn;
        bool isPressed;
        const char* events;
    } cases[]{{false, false, ""}, {true, false, "closed1 "}, {true, true, "pressed "}};
    for (const auto& [isGoingOn, isPressed, expected] : cases) {
        events.clear();
        RZ::preferences().autoForward = isGoingOn;
        LoadingLayer::showLayer(Popup::opener());
        settle();
        if (isPressed) tap(find<Popup>()->button.get());
        run(6 * 60);
        EXPECT_EQ(events, expected);
        // A popup that stayed open would lie over the next case's popup, and `find` would return
        // the older one.
        if (const auto popup = find<Popup>()) popup->removeFromParent();
    }
    // The preferences outlive the test, so popups in later tests would close by themselves.
    RZ::preferences().autoForward = false;
}

TEST_F(ScreenBasesTest, TheCloseButtonReturnsToThePreviousPageOrElseHome) {
    commonScreens().shop = Page::opener;  // the real shop page needs a server
    LoadingLayer::replaceScene(Page::opener());
    settle();
    LoadingLayer::pushScene(Page::opener());
    settle();
    const auto pushed = find<Page>();
    // If two buttons are tapped in the same frame, only the first one opens something.
    tap(pushed->shopButton());
    tap(pushed->closeButton());
    EXPECT_EQ(events, "");
    settle();
    // The first page, the pushed one and the shop: the shop button won and the close button was
    // ignored.
    EXPECT_EQ(director.sceneCount(), 3);
    director.popScene();
    run(40);

    // The tap ignored earlier must not have disabled the button for good. This time the page
    // closes and returns to the first one.
    tap(pushed->closeButton());
    settle();
    EXPECT_EQ(events, "closed1 ");
    EXPECT_EQ(director.sceneCount(), 1);
    run(30);  // waits, because a tap at the place of the last press is ignored for 0.4 s
    // No page lies below this one, so the button calls `goHome` instead of closing, and no second
    // "closed1 " appears.
    tap(find<Page>()->closeButton());
    settle();
    EXPECT_EQ(events, "closed1 home ");
    EXPECT_FALSE(find<Page>());
}

/// A layer that writes its touches into `events`.
class Pad : public engine::Layer {
public:
    bool onTouchBegan(engine::Touch&) override {
        events += "began ";
        return true;
    }
    void onTouchMoved(engine::Touch&) override { events += "moved "; }
    void onTouchEnded(engine::Touch&) override { events += "ended "; }
    void onTouchCancelled(engine::Touch&) override { events += "cancelled "; }
    bool followsOneFinger() const override { return true; }
};

TEST_F(ScreenBasesTest, ATouchGoesToTheFirstLayerThatTakesIt) {
    LoadingLayer::showLayer(Popup::opener());
    settle();
    const auto popup = find<Popup>();
    auto* pad = engine::createObject<Pad>();
    pad->setTouchEnabled(true);
    // The order of -1 puts the pad behind the popup's own button, which therefore gets a touch
    // first.
    popup->addChild(pad, -1);

    engine::TouchDispatcher& finger = director.touchDispatcher();
    const Point onButton = centreOf(popup->button.get()), beside{10, 10};
    const struct {
        std::function<void()> play;
        const char* events;
    } cases[]{
        {[&] { tap(popup->button.get()); }, "pressed "},
        {[&] {
             // The layer that took the beginning keeps the touch. The pad gets the end too, and
             // the button under the finger isn't pressed.
             finger.touchBegan(1, beside);
             finger.touchMoved(1, onButton);
             finger.touchEnded(1, onButton);
         },
         "began moved ended "},
        // the phone reports a broad thumb as two fingers
        {[&] {
             finger.touchBegan(1, beside);
             // The pad follows one finger, so the second neither begins nor ends anything there.
             finger.touchBegan(2, beside);
             finger.touchMoved(1, onButton);
             finger.touchEnded(1, beside);
             finger.touchEnded(2, beside);
         },
         "began moved ended "},
        // a disabled button covers the layer
        {[&] {
             popup->button->setEnabled(false);
             // The disabled button takes the touch without acting on it. The pad behind must not
             // receive it, or a tap on a greyed button would do something else.
             tap(popup->button.get());
             popup->button->setEnabled(true);
         },
         ""},
        // a message shows while the finger is on the button
        {[&] {
             finger.touchBegan(1, onButton);
             // The message cancels the press, so lifting the finger on the button does nothing.
             RZConfirmSprite::show("news");
             finger.touchEnded(1, onButton);
             director.getRunningScene()->getChildren().back()->removeFromParent();
         },
         ""},
        // a popup opens under the finger
        {[&] {
             finger.touchBegan(1, beside);
             // The pad is told at once that its touch is over, and the later end isn't reported to
             // it. This case has to be last, because its popup stays open above the pad.
             LoadingLayer::showLayer(Popup::opener(), popup.get());
             settle();
             finger.touchEnded(1, beside);
         },
         "began cancelled "},
    };
    for (const auto& [play, expected] : cases) {
        SCOPED_TRACE(expected);
        // Lets 0.4 s, which are 24 frames, pass, or a tap at the place of the last press would be
        // ignored.
        run(25);
        events.clear();
        play();
        EXPECT_EQ(events, expected);
    }
}

TEST_F(ScreenBasesTest, OpeningOrClosingAScreenCancelsAnotherFingersPress) {
    LoadingLayer::showLayer(Popup::opener());
    settle();
    const auto popup = find<Popup>();
    const auto add = [&](float x, const std::function<void()>& pressed) {
        auto* button = createStrokeButton({.stretch = 2}, {popup.get(), pressed});
        button->setPosition(x, 100);
        popup->addChild(button);
        return Point{x, 100};
    };
    const Point left = add(150, [] { events += "left "; }), right = add(500, [] { events += "right "; });
    const Point opens = add(320, [&] {
        events += "opened ";
        LoadingLayer::showLayer(Popup::opener(), popup.get());
    });
    const Point closes = centreOf(popup->closeButton()), bare{630, 300};
    // Fingers that only press don't disturb each other, and two on one button press it once. If
    // the first release opens or closes a screen, the press of the second finger is lost. The
    // closing case comes last because it removes the popup that holds the buttons.
    const struct {
        Point first, second;
        const char* events;
    } cases[] = {{left, bare, "left "},
                 {left, left, "left "},
                 {left, right, "left right "},
                 {opens, right, "opened "},
                 {closes, right, "closed1 "}};
    engine::TouchDispatcher& finger = director.touchDispatcher();
    for (const auto& [first, second, expected] : cases) {
        SCOPED_TRACE(expected);
        events.clear();
        finger.touchBegan(1, first);
        finger.touchBegan(2, second);
        run(2);
        // In the case with `bare`, the second touch is the palm, which leaves the screen before the thumb.
        const bool isBrief = second == bare;
        // Otherwise the first finger is lifted first, so its button acts while the second finger
        // is still down.
        if (isBrief) finger.touchEnded(2, second);
        finger.touchEnded(1, first);
        if (!isBrief) finger.touchEnded(2, second);
        settle();
        run(40);
        EXPECT_EQ(events, expected);
        // Loops over a copy, because removing a child changes the popup's own list. The popup that
        // was opened would cover the buttons in the next case.
        for (const auto& child : std::vector(popup->getChildren())) {
            if (dynamic_cast<Popup*>(child.get())) child->removeFromParent();
        }
    }
}

TEST_F(ScreenBasesTest, AListOnAPopupScrollsEvenIfTheDragBeginsOnAButton) {
    LoadingLayer::showLayer(Popup::opener());
    settle();
    const auto popup = find<Popup>();
    auto* list = engine::ScrollView::create({400, 300});
    list->setDirection(engine::ScrollDirection::Vertical);
    // The content is 900 high in a window of 300, so there are 600 to scroll.
    list->setContainerSize({400, 900});
    list->setPosition(100, 100);
    popup->addChild(list);
    auto* inRow = createStrokeButton({.stretch = 4}, {popup.get(), [] { events += "30 "; }});
    inRow->setPosition(200, 150);
    list->addChild(inRow);

    const Point button = centreOf(inRow);
    tap(inRow);
    EXPECT_EQ(events, "30 ");
    // A plain tap presses the button and may not move the list.
    EXPECT_EQ(list->getContentOffset(), Point());
    run(40);
    // Starts once on the button and once 150 to its right, on a bare part of the row that still
    // lies within the list's width of 400.
    for (const Point from : {button, button + Point{150, 0}}) {
        const float before = list->getContentOffset().y;
        director.touchDispatcher().touchBegan(0, from);
        for (int i = 1; i <= 10; ++i) {
            director.touchDispatcher().touchMoved(0, from - Point{0, 10.0f * static_cast<float>(i)});
            run(1);
        }
        // The finger has moved by 100 but is lifted where it began, on the button in the first
        // round. The drag must already have cancelled the press, so no second "30 " may appear.
        director.touchDispatcher().touchEnded(0, from);
        EXPECT_LT(list->getContentOffset().y, before);
        // Scrolls back, so that the second drag starts from the same place as the first.
        list->setContentOffset({});
    }
    EXPECT_EQ(events, "30 ");
}

}  // namespace
