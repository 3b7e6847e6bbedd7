/*
 * Tests the shared caches of textures and sprite frames with a small sheet that the fixture writes
 * into a temporary folder: sizes, lifetime, eviction, logging and loading in the background. The
 * caches and the scale factor belong to the whole process, so the fixture's destructor empties and
 * resets them for the next test. Tests that call `removeUnusedTextures` to get rid of something
 * drain the autorelease pool first, because objects waiting there could still hold a texture. The
 * last test needs no fixture and reads a picture in a process of its own, where threads are
 * refused.
 */
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/PictureReading.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "tests/support/Canvas.h"
#include "tests/support/LogLines.h"
#include "tests/support/NoThreads.h"
#include "tests/support/TemporaryFiles.h"

#include <chrono>
#include <cstdlib>
#include <thread>

using namespace engine;

namespace {

/// A folder with one sheet of two frames.
class Caches : public testing::Test {
protected:
    Caches() {
        SurfacePointer sheet(paintQuarters(20, 20));
        IMG_SavePNG(sheet.get(), files_.path("ui/sheet.png").c_str());
        files_.write("ui/sheet.plist", R"(<plist><dict><key>frames</key><dict>
            <key>red.png</key><dict><key>frame</key><string>{{0,0},{10,10}}</string></dict>
            <key>small.png</key><dict><key>frame</key><string>{{10,0},{10,10}}</string>
              <key>offset</key><string>{-2,3}</string><key>rotated</key><false/>
              <key>sourceSize</key><string>{20,30}</string></dict>
            </dict></dict></plist>)");
        // This file exists but can't be decoded, unlike a name that isn't found at all.
        files_.write("broken.png", "no picture");
    }
    ~Caches() override {
        SpriteFrameCache::shared().removeSpriteFrames();
        TextureCache::shared().removeAllTextures();
        Director::shared().setContentScaleFactor(1);
    }

    const TemporaryFiles files_;
};

TEST_F(Caches, SpriteSheetSizesAreInPoints) {
    Director::shared().setContentScaleFactor(0.5f);
    SpriteFrameCache::shared().addSpriteFramesWithFile("ui/sheet.plist");
    const auto* frame = SpriteFrameCache::shared().spriteFrameByName("small.png");
    ASSERT_TRUE(frame);
    // At a scale of 0.5, a pixel counts as two points. The frame at x 10 with 10 by 10 pixels
    // therefore starts at 20 and measures 20 by 20, and the offset of -2, 3 becomes -4, 6.
    EXPECT_EQ(frame->getRect(), (Rect{20, 0, 20, 20}));
    EXPECT_EQ(frame->getOffset(), (Point{-4, 6}));
    EXPECT_EQ(frame->getOriginalSize(), (Size{40, 60}));
    EXPECT_EQ(Sprite::create("ui/sheet.png")->getContentSize(), (Size{40, 40}));
}

TEST_F(Caches, SpritesKeepTheirPictureWhenItIsRemovedFromTheCache) {
    SpriteFrameCache::shared().addSpriteFramesWithFile("ui/sheet.plist");
    // The plist names no texture. The cache files it under the sheet's name with this ending,
    // although the picture on disk is a PNG.
    EXPECT_TRUE(TextureCache::shared().textureForKey("ui/sheet.pvr.ccz"));
    const Ref<Sprite> sprite = Sprite::createWithSpriteFrameName("red.png");
    AutoreleasePool::drain();

    // Must remove nothing here, since the frames and the sprite still use the texture.
    TextureCache::shared().removeUnusedTextures();
    EXPECT_TRUE(TextureCache::shared().textureForKey("ui/sheet.pvr.ccz"));
    // Removal by key takes the texture out even while it is in use. From here on, the sprite's own
    // reference has to keep the picture alive.
    TextureCache::shared().removeTextureForKey("ui/sheet.pvr.ccz");
    SpriteFrameCache::shared().removeSpriteFramesFromFile("ui/sheet.plist");
    EXPECT_FALSE(SpriteFrameCache::shared().findSpriteFrame("red.png"));
    Canvas canvas({20, 20});
    canvas.show(sprite.get());
    EXPECT_EQ(canvas.at(2, 2), kRed);

    // Loads the sheet a second time. The sprite still holds the first texture, so once the frames
    // are gone nothing uses the new one, and it can be removed although the sprite lives on.
    SpriteFrameCache::shared().addSpriteFramesWithFile("ui/sheet.plist");
    EXPECT_TRUE(SpriteFrameCache::shared().findSpriteFrame("red.png"));
    SpriteFrameCache::shared().removeSpriteFrames();
    AutoreleasePool::drain();
    TextureCache::shared().removeUnusedTextures();
    EXPECT_FALSE(TextureCache::shared().textureForKey("ui/sheet.pvr.ccz"));
}

TEST_F(Caches, MissingPicturesAreLoggedAndDrawNothing) {
    LogLines log;
    Canvas canvas({20, 20});
    auto* parent = Node::create();
    parent->addChild(Sprite::create("nowhere.png"));
    parent->addChild(Sprite::create("broken.png"));
    parent->addChild(Sprite::createWithSpriteFrameName("no-frame.png"));
    parent->addChild(NineSliceSprite::createWithSpriteFrameName("no-slice.png"));
    SpriteFrameCache::shared().addSpriteFramesWithFile("no-sheet.plist");
    canvas.show(parent);
    // The slash asks for a path in the log: broken.png is found and then fails to decode, while
    // the other names lead to no file or frame.
    for (const char* name : {"nowhere.png", "/broken.png", "no-frame.png", "no-slice.png", "no-sheet.plist"}) {
        EXPECT_TRUE(log.mention(name)) << name;
    }
}

TEST_F(Caches, KeepTheMostRecentlyUsedTextures) {
    TextureCache& cache = TextureCache::shared();
    for (const char* name : {"a.png", "b.png", "c.png"}) {
        std::filesystem::copy_file(files_.path("ui/sheet.png"), files_.path(name));
        cache.addImage(name);
    }
    // Asking again makes a.png the newest, so the order from oldest to newest is now b, c, a.
    cache.addImage("a.png");
    AutoreleasePool::drain();
    // The limit is 3200 bytes, room for two pictures of 20 by 20 pixels at 4 bytes each. The three
    // take 4800, so the oldest has to go.
    cache.removeUnusedTextures(2 * 20 * 20 * 4);
    EXPECT_TRUE(cache.textureForKey("a.png"));
    EXPECT_FALSE(cache.textureForKey("b.png"));
    EXPECT_TRUE(cache.textureForKey("c.png"));
}

TEST_F(Caches, TexturesLoadInTheBackground) {
    int calls = 0;
    Texture* loaded = nullptr;
    const auto done = [&](Texture* texture) { ++calls, loaded = texture; };
    // Finished pictures are handed over during the scheduler's update, so the loop has to drive
    // it. It gives up after 500 rounds of 10 ms, about 5 seconds, and returns the count so that a
    // missing call shows in the failure. `calls` is never reset, so the second wait asks for 2.
    const auto waitFor = [&](int count) {
        for (int i = 0; i < 500 && calls < count; ++i) {
            Director::shared().scheduler().update(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return calls;
    };
    TextureCache::shared().addImageAsync("ui/sheet.pvr.ccz", done);
    // The callback mustn't run inside `addImageAsync` itself, and no update has happened yet.
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(waitFor(1), 1);
    EXPECT_TRUE(loaded);
    EXPECT_EQ(TextureCache::shared().textureForKey("ui/sheet.pvr.ccz"), loaded);

    LogLines log;
    TextureCache::shared().addImageAsync("nowhere.png", done);
    EXPECT_EQ(waitFor(2), 2);
    // `loaded` still held the first texture, so null here proves that a failed load also reports
    // back.
    EXPECT_FALSE(loaded);
    EXPECT_TRUE(log.mention("nowhere.png"));
}

bool readsPictureWithoutThreads() {
    const TemporaryFiles files;
    IMG_SavePNG(SurfacePointer(paintQuarters(20, 20)).get(), files.path("picture.png").c_str());
    // Stays in force until the function returns, so it covers both the start of the reading and
    // `take`.
    const NoThreads refused;
    const auto reading = PictureReading::of("picture.png");
    return reading && reading->take();
}

TEST(PictureReading, WorksWhenNoThreadCanStart) {
    // Runs in a new process, since this one may already have the threads that read pictures.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // The exit code carries the result out of the child process: 0 if the picture was read.
    // `_Exit` skips exit handlers and static destructors, but the helper has already returned, so
    // its temporary files are cleaned up.
    EXPECT_EXIT(std::_Exit(readsPictureWithoutThreads() ? 0 : 1), testing::ExitedWithCode(0), "");
}

}  // namespace
