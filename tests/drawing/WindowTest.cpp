/*
 * Draws sprites through real renderers on a hidden window and reads back the middle pixel. Most of
 * the tests throw the renderer away and create another while the sprite lives on, since a new
 * renderer has to get its pictures again from the files or from pixels that were kept.
 */
#include "engine/drawing/Sprite.h"
#include "engine/drawing/TextureCache.h"
#include "tests/support/Canvas.h"
#include "tests/support/HiddenWindow.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

using namespace engine;

namespace {

class WindowTest : public testing::Test {
protected:
    // The body of a destructor runs before the members are destroyed, so the shared cache is
    // emptied while the window and the files still exist.
    ~WindowTest() override { TextureCache::shared().removeAllTextures(); }

    static DrawList frameOf(Sprite* sprite) {
        DrawList list;
        list.clear(Rect{0, 0, 40, 40});
        sprite->visit(list, {});
        return list;
    }
    static Color middleOf(Renderer& renderer) {
        const SurfacePointer picture = renderer.readFrame();
        // The frame has three bytes per pixel. Rows are `pitch` bytes apart, which may be more
        // than 40 * 3.
        const auto* pixel = static_cast<const std::uint8_t*>(picture->pixels) + 20 * picture->pitch + 20 * 3;
        return {pixel[0], pixel[1], pixel[2]};
    }

    const TemporaryFiles files_;
    HiddenWindow window_{{40, 40}};
};

TEST_F(WindowTest, EachRendererLoadsItsPicturesOverSeveralFrames) {
    // These pictures are so large that each takes several frames to reach the renderer.
    SurfacePointer large(paint(1200, 900, [](int x, int) { return Pixel(x < 600 ? kRed : kGreen, 255); }));
    for (const char* name : {"one.png", "other.png"}) IMG_SavePNG(large.get(), files_.path(name).c_str());
    const Ref<Sprite> sprite = Sprite::create("one.png", {0, 0, 40, 40});
    sprite->setAnchorPoint(0, 0);
    // No sprite shows this picture, but it is in the cache, so the renderer must load it too
    // before it has all pictures.
    const Ref<Texture> unseen = TextureCache::shared().addImage("other.png");
    for (int round = 0; round < 2; ++round) {
        auto renderer = Renderer::create(window_.get(), {40, 40});
        ASSERT_TRUE(renderer);
        EXPECT_FALSE(Renderer::hasAllPictures());
        // `middleOf` reads the frame back. For this, the renderer first loads all missing pictures, so the colour is
        // already right.
        renderer->present(frameOf(sprite.get()));
        EXPECT_EQ(middleOf(*renderer), kRed);
        // Loading goes on from frame to frame, so the wait has to keep presenting.
        EXPECT_TRUE(waitUntil([&] {
            renderer->present(frameOf(sprite.get()));
            return Renderer::hasAllPictures();
        }));
    }
}

TEST_F(WindowTest, ANewRendererShowsAReplacedFile) {
    const auto write = [&](int size, Color color) {
        const SurfacePointer picture(paint(size, size, [color](int, int) { return Pixel(color); }));
        // Writes a new file and renames it, since the renderer may still be reading the old file.
        IMG_SavePNG(picture.get(), files_.path("new.png").c_str());
        std::filesystem::rename(files_.path("new.png"), files_.path("one.png"));
    };
    // The file must exist before the sprite is created, which takes its size of 40 by 40 from it.
    write(40, kRed);
    const Ref<Sprite> sprite = Sprite::create("one.png");
    sprite->setAnchorPoint(0, 0);
    // The sprite keeps that size while the file shrinks to 4 and grows to 80. The middle at (20,
    // 20) lies far outside 4 by 4 pixels, so it is green only if the new picture is stretched over
    // the whole sprite.
    for (const auto& [size, color] : {std::pair(40, kRed), std::pair(4, kGreen), std::pair(80, kBlue)}) {
        write(size, color);
        const auto renderer = Renderer::create(window_.get(), {40, 40});
        renderer->present(frameOf(sprite.get()));
        EXPECT_EQ(middleOf(*renderer), color) << size;
    }
}

TEST_F(WindowTest, APictureIsPaintedOnceItComesIntoSight) {
    int painted = 0;
    const auto paintRed = [&] {
        ++painted;
        return SurfacePointer(paint(40, 40, [](int, int) { return kRed; }));
    };
    // The size is given in advance, so the sprite can be laid out without painting anything.
    const Ref<Sprite> sprite = Sprite::createWithTexture(Texture::create(40, 40, paintRed, "red"));
    EXPECT_EQ(sprite->getContentSize(), (Size{40, 40}));
    for (int round = 0; round < 2; ++round) {
        const auto renderer = Renderer::create(window_.get(), {40, 40});
        // The sprite is 40 wide and placed by its middle, so it covers x from 40 to 80, just
        // beyond the window.
        sprite->setPosition(60, 20);
        renderer->present(frameOf(sprite.get()));
        // In the first round nothing has been painted yet. In the second, the count is still 1
        // from the round before.
        EXPECT_EQ(painted, round);
        sprite->setPosition(20, 20);
        renderer->present(frameOf(sprite.get()));
        EXPECT_EQ(middleOf(*renderer), kRed);
    }
    EXPECT_EQ(painted, 1) << "the picture was painted again for the next window";
}

TEST_F(WindowTest, AChangedColourShowsInTheNextFrame) {
    const auto renderer = Renderer::create(window_.get(), {40, 40});
    const Ref<Sprite> sprite = Sprite::createWithTexture(Texture::create(paintQuarters(80, 80)), {0, 0, 40, 40});
    sprite->setAnchorPoint(0, 0);
    // White comes twice to include a frame in which nothing changes. Then the tint must take
    // effect in both directions: red times black is black, and white brings the red back.
    for (const Color color : {kWhite, kWhite, kBlack, kWhite}) {
        sprite->setColor(color);
        renderer->present(frameOf(sprite.get()));
        EXPECT_EQ(middleOf(*renderer), color == kWhite ? kRed : kBlack);
    }
}

}  // namespace
