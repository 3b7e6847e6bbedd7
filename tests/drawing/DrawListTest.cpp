/*
 * Checks how a DrawList gathers quads into batches and leaves out what its clip hides, and how a
 * Renderer fits a list into a window. Nodes or addSquare fill the list. The tests then count
 * batches and vertices, or show the result and read single pixels back. Heights grow upwards in a
 * list, but downwards in the pixels that SDL returns.
 */
#include "engine/drawing/Sprite.h"
#include "tests/support/Canvas.h"

#include <SDL.h>

using namespace engine;

namespace {

Vertex corner(float x, float y, Color color = kWhite) {
    return {{x, y}, color, 255, {}};
}

void addSquare(DrawList& list, float x, float y, float side, Color color = kWhite) {
    list.addQuad(nullptr, {},
                 {corner(x, y, color), corner(x + side, y, color), corner(x + side, y + side, color),
                  corner(x, y + side, color)});
}

TEST(DrawList, SpritesOfOneSheetInARowAreDrawnAsOneBatch) {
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
    // Each sprite takes four vertices and six indices, so 100 sprites give 600 indices, and the
    // other sheet begins at vertex 400. The different rotations must not split the batch.
    EXPECT_EQ(list.batches()[0].indexCount, 600u);
    EXPECT_EQ(list.batches()[1].firstVertex, 400u);
}

TEST(DrawList, LeavesOutInvisibleNodes) {
    DrawList list;
    list.clear(Rect{0, 0, 100, 100});
    // These two squares only touch the area, at x = 100 and at x = 0, and that counts as outside.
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

TEST(DrawList, NestedClipsIntersect) {
    struct Clipped : Node {
        void draw(DrawList& list, const Transform&) override {
            list.pushClip({0, 0, 10, 20});
            // The two clips share x from 5 to 10 and y from 10 to 20. The pixel at 7,12 lies
            // inside, and the three black pixels lie just beyond one edge each.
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

/// A window may be smaller than the frame, and have other proportions.
TEST(Renderer, FitsTheWholeFrameIntoItsWindow) {
    // Starts SDL's video without a display.
    Renderer::createOffscreen({1, 1});
    const std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window(SDL_CreateWindow("", 0, 0, 30, 20, 0),
                                                                           SDL_DestroyWindow);
    // The frame is halved to 20 by 20 and centred, which leaves bars of 5 pixels at the left and
    // right. Red then covers x from 5 to 15 in the lower half.
    const auto renderer = Renderer::create(window.get(), {40, 40});
    ASSERT_TRUE(renderer);
    DrawList list;
    addSquare(list, 0, 0, 20, kRed);
    addSquare(list, 20, 20, 20, kGreen);
    renderer->present(list);

    SurfacePointer shown(SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_Renderer* screen = SDL_GetRenderer(window.get());
    // Without a logical size the viewport is the whole window again, so the bars are read as well.
    SDL_RenderSetLogicalSize(screen, 0, 0);
    SDL_RenderReadPixels(screen, nullptr, shown->format->format, shown->pixels, shown->pitch);
    const auto at = [&](int x, int y) {
        const auto* bytes = static_cast<const std::uint8_t*>(shown->pixels) + y * shown->pitch + 4 * x;
        return Color{bytes[0], bytes[1], bytes[2]};
    };
    EXPECT_EQ(at(8, 18), kRed);
    EXPECT_EQ(at(22, 2), kGreen);
    EXPECT_EQ(at(8, 2), kBlack);
    EXPECT_EQ(at(2, 18), kBlack);
}

}  // namespace
