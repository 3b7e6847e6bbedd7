/*
 * Checks the name that the host gives to the picture a node shows: that of the frame in a sprite
 * sheet, else that of the file without its folder, and an empty one if there is no picture to see.
 * The test writes a small sheet with its list of frames, loads it into the shared caches, and
 * compares one node for each kind of case.
 */
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "host/driver/PictureNames.h"
#include "tests/support/Canvas.h"
#include "tests/support/TemporaryFiles.h"

using namespace engine;

namespace {

TEST(PictureNames, AreThoseOfTheFramesOrFiles) {
    const TemporaryFiles files;
    const SurfacePointer sheet(paintQuarters(20, 20));
    IMG_SavePNG(sheet.get(), files.path("ui/sheet.png").c_str());
    // "one.png" and "same.png" are the same part of the sheet.
    files.write("ui/sheet.plist", R"(<plist><dict><key>frames</key><dict>
        <key>one.png</key><dict><key>frame</key><string>{{0,0},{10,10}}</string></dict>
        <key>same.png</key><dict><key>frame</key><string>{{0,0},{10,10}}</string>
          <key>sourceSize</key><string>{20,20}</string></dict>
        <key>two.png</key><dict><key>frame</key><string>{{10,0},{10,20}}</string></dict>
        </dict></dict></plist>)");
    SpriteFrameCache::shared().addSpriteFramesWithFile("ui/sheet.plist");
    auto* transparent = Sprite::create("ui/sheet.png");
    transparent->setOpacity(0);
    const struct {
        const char* what;
        const Node* node;
        // For same.png this is "one.png": both frames cut the same 10 by 10 pixels out of the
        // sheet, and the larger sourceSize doesn't tell them apart.
        std::string name;
    } cases[] = {
        {"a frame", Sprite::createWithSpriteFrameName("two.png"), "two.png"},
        {"a frame with the same pixels as another one", Sprite::createWithSpriteFrameName("same.png"), "one.png"},
        {"a stretched frame", NineSliceSprite::createWithSpriteFrameName("two.png"), "two.png"},
        {"a file", Sprite::create("ui/sheet.png"), "sheet.png"},
        {"a part of a file", Sprite::create("ui/sheet.png", {0, 0, 5, 5}), "sheet.png"},
        {"a stretched file", NineSliceSprite::create("ui/sheet.png"), "sheet.png"},
        {"a missing file", Sprite::create("none.png"), ""},
        {"a transparent sprite", transparent, ""},
        {"no sprite", Node::create(), ""},
    };
    for (const auto& [what, node, name] : cases) EXPECT_EQ(host::pictureNameOf(*node), name) << what;
    // The caches are shared, and would keep these frames and textures after the temporary files
    // are gone.
    SpriteFrameCache::shared().removeSpriteFrames();
    TextureCache::shared().removeAllTextures();
}

}  // namespace
