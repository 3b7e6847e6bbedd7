/*
 * Checks which list a turn of the mouse wheel moves: the one under the pointer, unless something
 * covers it. Pages inside a list come first, and the list takes over when they are at their end.
 * The fixture builds the lists and is itself the data source of the paged table, with three cells
 * of 200 by 100.
 */
#include "host/driver/Wheel.h"

#include "Component/RZTableView.h"
#include "Component/TouchShield.h"
#include "tests/support/StageTest.h"

using engine::Node;
using engine::Point;
using engine::ScrollView;
using engine::Size;

namespace {

class WheelTest : public StageTest, protected engine::TableViewDataSource {
protected:
    static ScrollView* place(ScrollView* list, Node& parent, Point at) {
        list->setPosition(at);
        parent.addChild(list);
        return list;
    }
    static ScrollView* createList(Size view, Size content) {
        Node* page = Node::create();
        page->setContentSize(content);
        auto* list = ScrollView::create(view, page);
        // Shows the top of the content. With 300 units of content in a view of 200, the offset is
        // -100 here and 0 at the end of the list.
        list->setContentOffset(list->minContainerOffset());
        return list;
    }

    int numberOfCells(engine::TableView*) override { return 3; }
    Size cellSizeForIndex(engine::TableView*, int) override { return {200, 100}; }
    engine::TableViewCell* cellAtIndex(engine::TableView*, int) override { return engine::TableViewCell::create(); }
};

TEST_F(WheelTest, TheMouseWheelScrollsTheListUnderThePointer) {
    ScrollView* list = place(createList({200, 200}, {200, 300}), scene(), {100, 100});
    place(createList({200, 200}, {200, 300}), scene(), {400, 100});
    const Point top = list->getContentOffset();
    // The second list covers 400 to 600 across, so this pointer is outside the first.
    host::turnWheel({450, 150}, -1);
    EXPECT_EQ(list->getContentOffset(), top) << "the wheel moved this list, though the pointer was on another one";
    host::turnWheel({150, 150}, -1);
    EXPECT_GT(list->getContentOffset().y, top.y);
    host::turnWheel({150, 150}, -9);
    EXPECT_EQ(list->getContentOffset(), Point{}) << "the list didn't stop at its end";
    host::turnWheel({150, 150}, 9);
    EXPECT_EQ(list->getContentOffset(), top);

    scene().addChild(TouchShield::create({640, 960}));
    host::turnWheel({150, 150}, -1);
    EXPECT_EQ(list->getContentOffset(), top) << "the wheel moved a covered list";
}

TEST_F(WheelTest, TheMouseWheelTurnsPagesAndThenScrollsTheListAroundThem) {
    ScrollView* list = place(createList({200, 200}, {200, 300}), scene(), {100, 100});
    auto* pages = RZTableView::create(this, {200, 100});
    // The pages fill the top 100 units of the content, which appear on the screen from 200 to 300,
    // under the pointer at 250.
    place(pages, *list->getContainer(), {0, 200});
    const Point top = list->getContentOffset();
    // The third turn finds the last page, 2, already open, so the page stays and the list moves
    // instead.
    for (const int page : {1, 2, 2}) {
        EXPECT_EQ(list->getContentOffset(), top);
        host::turnWheel({150, 250}, -1);
        EXPECT_EQ(pages->getCurPage(), page);
    }
    EXPECT_GT(list->getContentOffset().y, top.y);
}

}  // namespace
