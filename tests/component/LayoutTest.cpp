/*
 * Checks how a panel turns fractions of its size into sizes and places, with a picture of 50 x 20
 * on a board of 200 x 100.
 */
#include "Component/Layout.h"
#include "tests/component/ComponentTest.h"

using namespace engine;

namespace {

TEST_F(ComponentTest, APanelIsLaidOutByTheSizesOfItsPictures) {
    SpriteFrameCache::shared().addSpriteFrame(SpriteFrame::create(nullptr, {0, 0, 50, 20}), "board.png");
    auto* board = place(Node::create(), {0, 0});
    board->setContentSize({200, 100});
    const Layout panel(board);
    // Twice the width is 100 of 200, and the height 20 of 100.
    EXPECT_EQ(panel.sizeOf("board.png", {2, 1}), (Size{0.5f, 0.2f}));

    const Node* plate = panel.plate("board.png", {0, 0.5f}, {0.5f, 0.5f});
    // A size of 0 keeps the picture's own: 50 wide, and half the board high.
    EXPECT_EQ(plate->getContentSize(), (Size{50, 50}));
    EXPECT_EQ(panel.plate("board.png", {1, 0}, {0.5f, 0.5f})->getContentSize(), (Size{200, 20}));

    // The plate starts at x 75 and is 50 wide, so twice its width leads to 175. The anchor puts
    // the bottom 1.5 x 20 = 30 below its middle, 50 - 30 = 20.
    Node* picture = panel.picture("board.png", panel.on(plate, {2, 0.5f}), {0, 1.5f});
    EXPECT_EQ(picture->getBoundingBox(), (Rect{175, 20, 50, 20}))
        << "the picture isn't beside the plate and half its own height lower";
}

TEST_F(ComponentTest, ANodeMovedOnAPanelKeepsItsDrawingOrder) {
    auto* board = place(Node::create(), {0, 0});
    board->setContentSize({200, 100});
    const Layout panel(board);
    Node* below = panel.add(Node::create(), {0, 0});
    const Node* above = panel.add(Node::create(), {0, 0});
    panel.move(below, {0.5f, 0.5f});
    EXPECT_EQ(below->getPosition(), (Point{100, 50}));
    EXPECT_TRUE(above->isDrawnAbove(*below));
}

}  // namespace
