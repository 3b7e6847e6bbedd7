/*
 * Checks a view that shows one page at a time and turns it by swipe, by code or by way of its
 * arrow buttons' state. The fixture is the data source and builds the cells; its callbacks append
 * to `story`, which `told` returns and empties, so a test compares what has happened since its
 * last look. Touches go through the press, move and release helpers in screen coordinates, with
 * the table placed at (100, 100).
 */
#include "Component/RZTableView.h"
#include "engine/controls/ControlButton.h"
#include "tests/component/ComponentTest.h"

using namespace engine;

namespace {

/// Five pages of 200 x 100. Each has three pictures of 40 x 40: one without a tag, a hidden one, and one to tap.
class RZTableViewTest : public ComponentTest, public TableViewDataSource {
protected:
    RZTableViewTest() {
        table =
            RZTableView::create(this, {200, 100}, [this](RZTableView*, int page) { story += std::to_string(page); });
        table->setPageButton(previous.get(), next.get());
        table->setActionFunc([this](Sprite* item) { story += "!" + std::to_string(item->getTag()); });
        // With true the page is set without a callback, so `story` is still empty when a test
        // begins.
        table->adjustScrollView(0, true);
        place(table, {100, 100});
    }

    int numberOfCells(TableView*) override { return pages; }
    Size cellSizeForIndex(TableView*, int) override { return {200, 100}; }
    TableViewCell* cellAtIndex(TableView*, int index) override {
        TableViewCell* cell = TableViewCell::create();
        // The three pictures lie on the same spot, so a tap there has to pass over the untagged
        // and the hidden one. The page indexes stay far below 90, so the hidden tag can't be
        // mistaken for one.
        for (const int tag : {-1, 90, index}) {
            Sprite* item = Sprite::create("blank.png", {0, 0, 40, 40});
            item->setPosition(100, 50);
            item->setVisible(tag != 90);
            cell->addChild(item, 0, tag);
        }
        return cell;
    }
    void swipe(Point from, float way) {
        press(from);
        move({from.x + way, from.y});
        release({from.x + way, from.y});
        waitForNextTap();
    }
    /// The callbacks since the last call of `told`: a page's index, or "!" and the tag of the tapped item.
    std::string told() { return std::exchange(story, ""); }

    int pages = 5;
    std::string story;
    Ref<ControlButton> previous{ControlButton::create()}, next{ControlButton::create()};
    RZTableView* table;
};

// The items are centred at (100, 50) in a page, which is (200, 150) on the screen, and cover x
// from 180 to 220. The second point is inside the window but beside them.
constexpr Point kItem{200, 150}, kBeside{120, 110};

}  // namespace

TEST_F(RZTableViewTest, TurnsOnePageWithASwipe) {
    struct Case {
        Point from;
        float way;
        std::string told;
    };
    // The cases build on each other, starting at page 0. A way of 14 turns the page even from an
    // item, 4 still counts as a tap, and 150 turns no more than one page. The last swipe starts
    // left of the window, which begins at x = 100, and is ignored.
    const Case cases[] = {{kBeside, -14, "1"}, {kItem, -14, "2"}, {kBeside, -150, "3"}, {kItem, 50, "2"},
                          {kItem, 0, "!2"},    {kItem, 4, "!2"},  {kBeside, 4, ""},     {{50, 150}, 60, ""}};
    for (const auto& [from, way, expected] : cases) {
        swipe(from, way);
        EXPECT_EQ(told(), expected) << from.x << " by " << way;
        EXPECT_FLOAT_EQ(table->getContentOffset().x, -200.0f * static_cast<float>(table->getCurPage()));
    }

    press(kItem);
    // The page stays at -400, the offset of page 2, while the finger moves. At 260 the finger has
    // left the item, so coming back to within 1 of the start doesn't make it a tap again.
    move({260, 150});
    EXPECT_FLOAT_EQ(table->getContentOffset().x, -400) << "the page moves with the finger";
    move({201, 150});
    release({201, 150});
    EXPECT_EQ(told(), "") << "an item that the finger has left was tapped";

    press(kBeside);
    // The finger goes 20 sideways, enough for a swipe, but 80 upwards, and the larger direction
    // decides.
    move({140, 190});
    release({140, 190});
    EXPECT_EQ(told(), "") << "a finger that goes up turned the page";
}

TEST_F(RZTableViewTest, ATapThatDoesNothingDoesntDelayTheNextOne) {
    tap(kBeside);
    EXPECT_TRUE(touches.takesTap(kBeside));
    tap(kItem);
    EXPECT_FALSE(touches.takesTap(kItem));
}

TEST_F(RZTableViewTest, ARestingHandDoesntBlockSwipes) {
    touches.touchBegan(1, kBeside);
    swipe({250, 150}, -60);
    EXPECT_EQ(told(), "") << "a second finger turned the page";
    // After these frames the resting finger no longer blocks the other one. Lifting it later must
    // not count as a tap or a swipe.
    frames(40);
    swipe({250, 150}, -60);
    EXPECT_EQ(told(), "1");
    touches.touchEnded(1, kBeside);
    EXPECT_EQ(told(), "");
}

TEST_F(RZTableViewTest, AnArrowButtonShowsOnlyIfThereIsAPageInItsDirection) {
    const auto buttons = [this] {
        EXPECT_EQ(previous->isVisible(), previous->isEnabled());
        EXPECT_EQ(next->isVisible(), next->isEnabled());
        return std::pair(previous->isEnabled(), next->isEnabled());
    };
    EXPECT_EQ(buttons(), std::pair(false, true));
    table->adjustScrollView(2, true);
    EXPECT_EQ(buttons(), std::pair(true, true));
    EXPECT_EQ(told(), "");
    // Page 70 is brought back to the last one, 4, and the callback reports that index.
    table->adjustScrollView(70, false);
    EXPECT_EQ(buttons(), std::pair(true, false));
    EXPECT_EQ(told(), "4");
    // The loop counts with the member because numberOfCells returns it, and reloadData makes the
    // table ask again. Even with no pages, page 0 is reported.
    for (pages = 1; pages >= 0; --pages) {
        table->reloadData();
        table->adjustScrollView(1, false);
        EXPECT_EQ(buttons(), std::pair(false, false));
        EXPECT_EQ(told(), "0");
    }
}

TEST_F(RZTableViewTest, ThePagesMayBeRemovedInTheirOwnCallback) {
    previous = next = nullptr;
    director.mainLoop(0);
    // The table is removed while it is still handling the release of the finger, so it can't rely
    // on its members after the callback unless something keeps it alive.
    table->setPageChanged([](RZTableView* gone, int) { gone->removeFromParent(); });
    swipe(kItem, -20);
    EXPECT_EQ(scene().getChildrenCount(), 0);
}
