#include "Canvas.h"
#include "engine/drawing/Sprite.h"

using namespace engine;

namespace {

Vertex corner(float x, float y, Color color = kWhite) {
    return {{x, y}, color, 255, {}};
}

void addSquare(DrawList& list, float x, float y, float side, Color color = kWhite) {
    list.quad(nullptr, {},
              {corner(x, y, color), corner(x + side, y, color), corner(x + side, y + side, color),
               corner(x, y + side, color)});
}

TEST(DrawList, NeighboursOfOneSheetAreOneBatch) {
    auto* sheet = Texture::create(paintQuarters(20, 20));
    auto* other = Texture::create(paintQuarters(20, 20));
    auto* parent = Node::create();
    for (int i = 0; i < 100; ++i) {
        auto* sprite = Sprite::createWithTexture(sheet, {0, 0, 10, 10});
        sprite->setRotation(static_cast<float>(i));
        parent->addChild(sprite);
    }
    parent->addChild(Sprite::createWithTexture(other));
    DrawList list;
    parent->visit(list, {});
    ASSERT_EQ(list.batches().size(), 2u);
    EXPECT_EQ(list.batches()[0].indexCount, 600u);
    EXPECT_EQ(list.batches()[1].firstVertex, 400u);
}

TEST(DrawList, LeavesOutWhatCannotBeSeen) {
    DrawList list;
    list.clear(Rect{0, 0, 100, 100});
    addSquare(list, 100, 0, 10);
    addSquare(list, -10, 0, 10);
    EXPECT_TRUE(list.vertices().empty());
    addSquare(list, 95, 95, 10);
    EXPECT_EQ(list.vertices().size(), 4u);
    list.pushClip({0, 0, 50, 50});
    addSquare(list, 60, 0, 10);
    list.popClip();
    EXPECT_EQ(list.vertices().size(), 4u);
    addSquare(list, 60, 0, 10);
    EXPECT_EQ(list.vertices().size(), 8u);
}

TEST(DrawList, ClipsCutTogether) {
    struct Clipped : Node {
        void draw(DrawList& list, const Transform&) override {
            list.pushClip({0, 0, 10, 20});
            list.pushClip({5, 10, 15, 10});
            addSquare(list, 0, 0, 20, kRed);
            list.popClip();
            addSquare(list, 0, 0, 5, kGreen);
            list.popClip();
            addSquare(list, 15, 0, 5, kBlue);
        }
    };
    Canvas canvas({20, 20});
    const auto node = Ref<Node>::adopt(new Clipped);
    canvas.show(node.get());
    EXPECT_EQ(canvas.at(7, 12), kRed);
    EXPECT_EQ(canvas.at(4, 12), kBlack);
    EXPECT_EQ(canvas.at(10, 12), kBlack);
    EXPECT_EQ(canvas.at(7, 9), kBlack);
    EXPECT_EQ(canvas.at(2, 2), kGreen);
    EXPECT_EQ(canvas.at(17, 2), kBlue);
}

}  // namespace
