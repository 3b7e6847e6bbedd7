/*
 * Checks scroll views and tables by sending touches, running frames and reading the container's
 * offset. In a vertical view an offset of 0 shows the bottom of the container and the smallest
 * offset shows its top, so a finger moving up raises the offset. A drag leaves the finger down
 * until release is called, so a test can look at the state in between. The table fixture is also
 * the data source: it tags each cell with its row, and the tags found in the container tell which
 * rows have cells.
 */
#include "engine/controls/ControlButton.h"
#include "engine/controls/TableView.h"
#include "tests/support/StageTest.h"

#include <set>

using namespace engine;

namespace {

class ScrollViewTest : public StageTest {
protected:
    /// A view of 200 x 300 at (100, 100). Its container is 1000 high, and the view shows its top.
    ScrollViewTest() {
        view = ScrollView::create({200, 300});
        view->setDirection(ScrollDirection::Vertical);
        view->setPosition(100, 100);
        view->setContainerSize({200, 1000});
        // 300 - 1000 = -700 puts the container's top edge at the view's top edge.
        view->setContentOffset(view->minContainerOffset());
        scene().addChild(view);
        frames(1);
    }
    float offset() const { return view->getContentOffset().y; }

    ScrollView* view;
};

}  // namespace

TEST_F(ScrollViewTest, AScrollViewFollowsTheFingerGlidesOnAndReturnsToItsEdge) {
    EXPECT_EQ(offset(), -700);
    // The finger goes up 200, so -700 becomes about -500; its 60 points sideways must not count in
    // a vertical view.
    drag({200, 150}, {260, 350});
    const float dragged = offset();
    EXPECT_NEAR(dragged, -500, 25) << "the view didn't follow the finger";
    EXPECT_EQ(view->getContentOffset().x, 0);
    release({260, 350});
    frames(30);
    EXPECT_GT(offset(), dragged + 50);

    // From -10 the finger pulls 280 further, past the limit of 0; after the release the view must
    // come back to exactly 0.
    view->setContentOffset({0, -10});
    drag({200, 110}, {200, 390});
    EXPECT_GT(offset(), 0) << "the view can't be pulled beyond its edge";
    release({200, 390});
    frames(120);
    EXPECT_EQ(offset(), 0);
}

TEST_F(ScrollViewTest, AFlickScrollsAsFarAtAnyFrameRate) {
    view->setContainerSize({200, 5000});
    /// How far the view glides after a flick. The finger moves 200 points in 0.1 s, and the screen reports its position
    /// 120 times a second.
    const auto flickDistance = [this](int framesPerSecond) {
        // A second has 240 ticks because each tested frame rate divides it: a frame comes every 16
        // ticks at 15 frames a second and every 2 at 120. The finger lifts at tick 24, which falls
        // between two frames at the slowest rate.
        constexpr int kTicks = 240;
        view->setContentOffset(view->minContainerOffset());
        const float start = offset();
        press({200, 110});
        for (int tick = 1; tick <= 4 * kTicks; ++tick) {
            const float finger = 110 + 2000.0f * static_cast<float>(tick) / kTicks;
            if (tick <= kTicks / 10 && tick % 2 == 0) move({200, finger});
            if (tick == kTicks / 10) release({200, finger});
            if (tick % (kTicks / framesPerSecond) == 0) director.mainLoop(1.0f / static_cast<float>(framesPerSecond));
        }
        return offset() - start;
    };
    const float usual = flickDistance(60);
    EXPECT_GT(usual, 600);
    for (const int framesPerSecond : {15, 30, 120}) {
        EXPECT_NEAR(flickDistance(framesPerSecond), usual, usual * 0.1f) << framesPerSecond;
    }
}

TEST_F(ScrollViewTest, ReturnsToItsEdgeAfterItWasRemovedAndAdded) {
    view->setContentOffset({0, 0});
    drag({200, 110}, {200, 390});
    ASSERT_GT(offset(), 0);
    // The scene gives up the view here, so the test holds a reference until it is added again.
    const Ref<ScrollView> kept(view);
    view->removeFromParent();
    scene().addChild(view);
    frames(120);
    EXPECT_EQ(offset(), 0);
}

TEST_F(ScrollViewTest, KeepsOffsetsWithinTheLimits) {
    view->setContentOffset({0, -5000});
    EXPECT_EQ(offset(), -700);
    view->setContentOffset({0, -100}, true);
    EXPECT_EQ(offset(), -700);
    frames(10);
    EXPECT_GT(offset(), -700);
    EXPECT_LT(offset(), -100);
    frames(30);
    EXPECT_EQ(offset(), -100);

    view->setContentOffsetInDuration({0, -700}, 1);
    frames(10);
    // The timed scroll runs as an action of the container, so stopping the container's actions
    // leaves the view where it is.
    view->getContainer()->stopAllActions();
    const float stopped = offset();
    frames(10);
    EXPECT_EQ(offset(), stopped);

    // The container is now shorter than the view: 300 - 120 = 180 puts it at the top, and a drag
    // can't move it.
    view->setContainerSize({200, 120});
    EXPECT_EQ(offset(), 180) << "a short list doesn't stand at the top";
    drag({200, 350}, {200, 150});
    EXPECT_EQ(offset(), 180);
}

TEST_F(ScrollViewTest, ADragDoesntPressTheButtonUnderTheFinger) {
    int presses = 0;
    ControlButton* button = ControlButton::create();
    button->setContentSize({200, 300});
    // The button covers the container from 700 to 1000, which is all that the view shows at offset
    // -700.
    button->setPosition(100, 850);
    button->addTarget([&](Control*, ControlEvent) { ++presses; }, ControlEvent::TouchUpInside);
    view->addChild(button);
    EXPECT_EQ(button->getParent(), view->getContainer());

    tap({200, 200});
    EXPECT_EQ(presses, 1);
    // The finger stays on the button, but 40 points make it a drag, so lifting it isn't a press.
    drag({200, 200}, {200, 240});
    release({200, 240});
    EXPECT_EQ(presses, 1);
}

TEST_F(ScrollViewTest, ATapPressesAButtonOnTheViewButADragScrolls) {
    int presses = 0;
    ControlButton* button = ControlButton::create();
    button->setContentSize({200, 300});
    button->setPosition(100, 850);
    button->addTarget([&](Control*, ControlEvent) { ++presses; }, ControlEvent::TouchUpInside);
    view->addChild(button);
    auto* page = Layer::create();
    page->setTouchEnabled(true);
    page->addChild(view);
    scene().addChild(page);
    tap({200, 200});
    EXPECT_EQ(presses, 1);
    drag({200, 200}, {200, 300});
    EXPECT_FALSE(button->isPressed());
    EXPECT_GT(offset(), -650);
    release({200, 300});
    EXPECT_EQ(presses, 1);

    // A button that is drawn in front of the view, but isn't its child, keeps its touches.
    button->setPosition(200, 200);
    page->addChild(button);
    view->setContentOffset(view->minContainerOffset());
    drag({200, 200}, {200, 300});
    EXPECT_EQ(offset(), -700);
}

TEST_F(ScrollViewTest, ASecondFingerDoesntDisturbADrag) {
    press({200, 150});
    touches.touchBegan(1, {250, 250});
    for (int i = 1; i <= 10; ++i) {
        move({200, 150 + 10.0f * static_cast<float>(i)});
        frames(1);
    }
    EXPECT_GT(offset(), -630);
    // The first finger has brought the view to about -600; if this finger's 100 points down
    // counted, it would be back near -700.
    touches.touchMoved(1, {250, 150});
    EXPECT_GT(offset(), -630) << "the second finger has moved the view";
    touches.touchEnded(1, {250, 150});
    move({200, 300});
    frames(1);
    EXPECT_GT(offset(), -580) << "the view no longer follows the first finger";

    // When the first finger leaves the screen, the second one continues the drag.
    touches.touchBegan(1, {250, 350});
    // The frames after the release let the glide fade, so the change measured next comes from the
    // second finger's 100 points down.
    release({200, 300});
    frames(60);
    const float before = offset();
    for (int i = 1; i <= 10; ++i) {
        touches.touchMoved(1, {250, 350 - 10.0f * static_cast<float>(i)});
        frames(1);
    }
    EXPECT_LT(offset(), before - 70);
    touches.touchEnded(1, {250, 250});
    EXPECT_FALSE(view->isDragging());
}

TEST_F(ScrollViewTest, ARestingHandDoesntBlockADrag) {
    constexpr int kHand = 1;
    touches.touchBegan(kHand, {290, 120});
    // 25 points start a scroll with the hand; after ten frames at rest it must let another finger
    // take over.
    touches.touchMoved(kHand, {290, 145});
    frames(10);
    const float before = offset();
    drag({200, 150}, {200, 300});
    const float dragged = offset();
    EXPECT_NEAR(dragged, before + 150, 25);
    // One-point tremors of the resting hand, before and after the release, must neither steer the
    // view nor end its glide.
    touches.touchMoved(kHand, {290, 146});
    release({200, 300});
    touches.touchMoved(kHand, {290, 147});
    frames(30);
    EXPECT_GT(offset(), dragged + 30) << "the resting hand has stopped the view";
}

TEST_F(ScrollViewTest, DisablingItsTouchesEndsADrag) {
    drag({200, 150}, {200, 350});
    view->setTouchEnabled(false);
    EXPECT_FALSE(view->isDragging());
    EXPECT_FALSE(view->isTouchMoved());
    const float stopped = offset();
    move({200, 150});
    frames(10);
    EXPECT_EQ(offset(), stopped);
    release({200, 150});
    drag({200, 350}, {200, 150});
    EXPECT_EQ(offset(), stopped);
}

TEST_F(ScrollViewTest, ADragStopsAnAnimatedScrollButATapDoesnt) {
    view->setContentOffsetInDuration({0, -100}, 1);
    frames(10);
    press({200, 200});
    frames(5);
    release({200, 200});
    frames(60);
    EXPECT_EQ(offset(), -100);

    view->setContentOffsetInDuration({0, -700}, 1);
    frames(2);
    drag({200, 200}, {200, 250});
    // The animation was heading for -700, so an offset that stays put while the finger is held
    // shows that the drag has ended it.
    const float dragged = offset();
    EXPECT_GT(dragged, -500);
    frames(10);
    EXPECT_EQ(offset(), dragged);
}

namespace {

// Takes a tap on each cell and passes the row's index to onTap, which must be set before the first
// tap, as calling an empty std::function throws.
struct TappableTable : TableView {
    std::function<void(int index)> onTap;

private:
    bool takesTaps(TableViewCell*) override { return true; }
    void cellTouched(TableViewCell* cell) override { onTap(cell->getIndex()); }
};

/// Rows of height 100, except for the first one, which is twice as high.
class TableTest : public StageTest, public TableViewDataSource {
protected:
    TableTest() {
        auto* tappable = createObject<TappableTable>(this, Size{200, 300}, ScrollDirection::Vertical);
        tappable->onTap = [this](int row) {
            // The row is recorded first, because onTouched may reload the table or take it out of
            // the scene.
            touched.push_back(row);
            if (onTouched) onTouched();
        };
        tappable->setPosition(100, 100);
        scene().addChild(tappable);
        table = tappable;
    }
    int numberOfCells(TableView*) override { return rows; }
    Size cellSizeForIndex(TableView*, int index) override { return {200, index == 0 ? firstHeight : 100}; }
    TableViewCell* cellAtIndex(TableView* asking, int index) override {
        // A reused cell still carries its former row's tag, so the tag is set in both cases; made
        // counts the cells created because none could be reused.
        TableViewCell* cell = asking->dequeueCell();
        if (!cell) {
            cell = TableViewCell::create();
            ++made;
        }
        cell->setTag(index);
        return cell;
    }

    std::set<int> shown() const {
        std::set<int> tags;
        for (const auto& cell : table->getContainer()->getChildren()) tags.insert(cell->getTag());
        return tags;
    }

    int rows = 50;
    float firstHeight = 200;
    int made = 0;
    std::vector<int> touched;
    std::function<void()> onTouched;
    TableView* table;
};

}  // namespace

TEST_F(TableTest, OnlyVisibleRowsHaveCells) {
    EXPECT_EQ(shown(), (std::set{0, 1}));
    // The rows add up to 200 + 49 * 100 = 5100, so row 1 starts at 5100 - 200 - 100 = 4800.
    EXPECT_EQ(table->cellOffset(1), (Point{0, 4800}));
    for (float y = table->getContentOffset().y; y < 0; y += 37) table->setContentOffset({0, y});
    // A window of 300 touches at most four rows, so many more cells would mean that old ones
    // aren't reused.
    EXPECT_LE(made, 5);
    // The window shows the container from 150 to 450, and row 49 lies at 0 to 100, so rows 48 to
    // 45 are in sight.
    table->setContentOffset({0, -150});
    EXPECT_EQ(shown(), (std::set{45, 46, 47, 48}));

    table = createObject<TableView>(this, Size{200, 300}, ScrollDirection::Horizontal);
    EXPECT_EQ(shown(), (std::set{0}));
    EXPECT_EQ(table->cellOffset(2), (Point{400, 0}));
}

TEST_F(TableTest, ATapChoosesACellButADragDoesnt) {
    tap({200, 350});
    tap({200, 150});
    tap({200, 50});
    EXPECT_EQ(touched, (std::vector{0, 1}));
    drag({200, 150}, {200, 200});
    release({200, 200});
    frames(2);
    tap({200, 200});
    EXPECT_EQ(touched.size(), 2u) << "a tap that stopped the table also chose a cell";
    tap({200, 200});
    EXPECT_EQ(touched.size(), 3u);
}

TEST_F(TableTest, EachFingerTapsItsCell) {
    press({200, 350});
    touches.touchBegan(1, {200, 150});
    release({205, 350});
    touches.touchEnded(1, {200, 150});
    EXPECT_EQ(touched, (std::vector{0, 1}));

    frames(60);
    press({200, 350});
    touches.touchBegan(1, {200, 150});
    // 40 points turn the first touch into a scroll, after which the second finger can't choose its
    // cell either.
    for (int i = 1; i <= 4; ++i) move({200, 350 - 10.0f * static_cast<float>(i)});
    touches.touchEnded(1, {200, 150});
    release({200, 310});
    EXPECT_EQ(touched.size(), 2u) << "a cell was chosen, though the table had scrolled away under the finger";
}

TEST_F(TableTest, ARestingFingerBlocksNoTaps) {
    touches.touchBegan(1, {290, 120});
    touches.touchMoved(1, {290, 145});
    tap({200, 350});
    EXPECT_TRUE(touched.empty()) << "a tap chose a cell while another finger was scrolling";
    // The other finger is still down, but after 40 frames at rest it no longer turns taps away.
    frames(40);
    tap({200, 350});
    touches.touchEnded(1, {290, 145});
    EXPECT_EQ(touched, (std::vector{0}));
}

TEST_F(TableTest, ATapOnACellsButtonDoesntChooseTheCell) {
    auto* button = ControlButton::create();
    button->setContentSize({60, 60});
    // Row 1 has its lower left corner at (100, 100) on the screen, so the button's middle is at
    // (250, 150).
    button->setPosition(150, 50);
    table->cellAtIndex(1)->addChild(button);
    tap({250, 150});
    EXPECT_TRUE(touched.empty());
    tap({150, 150});
    EXPECT_EQ(touched, (std::vector{1}));
}

TEST_F(TableTest, ATableMayReloadInItsCallbackAndKeepsItsPosition) {
    // The tapped row is the first one, and becomes higher. The table must still show its top.
    onTouched = [this] {
        // The content grows from 5100 to 5150, so its top is at -4850 instead of -4800; the old
        // offset would show the table 50 points below its top.
        firstHeight = 250;
        table->reloadData();
    };
    tap({200, 350});
    EXPECT_EQ(table->getContentOffset(), table->minContainerOffset());
    EXPECT_EQ(shown(), (std::set{0, 1}));

    onTouched = [this] { table->removeFromParent(); };
    // The callback removes the table while it is still handling the tap, so this reference must
    // keep it alive.
    Ref<TableView> kept(table);
    waitForNextTap();
    tap({200, 350});
    EXPECT_EQ(touched.size(), 2u);
    EXPECT_EQ(table->getParent(), nullptr);

    table->setContentOffset({0, 0});
    rows = 0;
    table->reloadData();
    EXPECT_TRUE(shown().empty());
    rows = 2;
    table->reloadData();
    EXPECT_EQ(shown(), (std::set{0, 1}));
}

TEST_F(TableTest, ATableMayReloadWhenAPressedButtonScrollsAway) {
    auto* button = ControlButton::create();
    button->setContentSize({60, 60});
    button->setPosition(150, 50);
    const auto reload = [this](Control*, ControlEvent) {
        rows = 20;
        table->reloadData();
    };
    button->addTarget(reload, ControlEvent::TouchCancel);
    table->cellAtIndex(0)->addChild(button);
    press({250, 250});
    // Jumping to the bottom drops row 0 while its button is pressed, so the cancel handler reloads
    // the table in the middle of its own scrolling. With 20 rows, offset 0 shows the last three.
    table->setContentOffset({0, 0});
    EXPECT_EQ(rows, 20) << "the press wasn't cancelled when its button scrolled away";
    EXPECT_EQ(shown(), (std::set{17, 18, 19}));
}

TEST_F(TableTest, ASingleCellCanBeRefreshed) {
    // The odd tag marks the old state; refreshing binds the row again and sets the tag back to 1,
    // while row 30 has no cell and nothing changes.
    table->cellAtIndex(1)->setTag(-5);
    table->updateCellAtIndex(1);
    table->updateCellAtIndex(30);
    EXPECT_EQ(shown(), (std::set{0, 1}));
    EXPECT_EQ(table->cellAtIndex(30), nullptr);
}
