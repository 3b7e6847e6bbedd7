/*
 * Builds small nodes from painted textures, draws them off to a canvas and compares single pixels
 * with colours worked out by hand. Several tests share a window of 20 by 20 pixels and a picture
 * of four coloured quarters, where a wrong flip, turn or offset puts a colour into the wrong
 * quarter. One helper centres a node in that window, and another draws it and reads the middle of
 * each quarter. For drawn textures, a node is first recorded into a draw list, and the texture
 * made from that list is then shown through a sprite.
 */
#include "engine/drawing/MissingPicture.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/drawing/Sprite.h"
#include "tests/support/Canvas.h"

using namespace engine;

namespace {

Texture* quarters() {
    return Texture::create(paintQuarters(20, 20));
}

/// The colours at the middle of the four quarters of a 20 by 20 window: top left, top right, bottom left, bottom right.
std::vector<Color> quartersShown(Node* node) {
    // The canvas counts y from the bottom, so y = 15 lies in the upper half. The functions given
    // to `paint` count y from the top.
    Canvas canvas({20, 20});
    canvas.show(node);
    return {canvas.at(5, 15), canvas.at(15, 15), canvas.at(5, 5), canvas.at(15, 5)};
}

template <class T>
T* centred(T* node) {
    // This is the middle of the 20 by 20 window. It centres only nodes that still have their
    // anchor in the middle.
    node->setPosition({10, 10});
    return node;
}

/// A frame whose picture is stored turned clockwise by 90 degrees, as in some sprite sheets.
SpriteFrame* rotatedFrame() {
    // Upright, the picture has red and green above blue and yellow. A clockwise turn brings the
    // bottom left corner to the top left, so blue and red are stored above yellow and green. The
    // `true` below marks the frame as turned, and the sprite has to turn it back.
    auto* turned = Texture::create(
        paint(20, 20, [](int x, int y) { return y < 10 ? (x < 10 ? kBlue : kRed) : (x < 10 ? kYellow : kGreen); }));
    return SpriteFrame::create(turned, {0, 0, 20, 20}, true, {}, {20, 20});
}

TEST(Sprite, ShowsItsPictureTheRightWayRound) {
    const auto flipped = [](bool x, bool y) {
        auto* sprite = centred(Sprite::createWithTexture(quarters()));
        sprite->setFlipX(x);
        sprite->setFlipY(y);
        return sprite;
    };
    auto* turned = flipped(false, false);
    // Positive angles turn clockwise: red moves from the top left to the top right, and blue from
    // the bottom left to the top left.
    turned->setRotation(90);
    const struct {
        const char* what;
        Node* node;
        std::vector<Color> expected;
    } cases[] = {
        {"plain", flipped(false, false), {kRed, kGreen, kBlue, kYellow}},
        {"flipped sideways", flipped(true, false), {kGreen, kRed, kYellow, kBlue}},
        {"flipped upside down", flipped(false, true), {kBlue, kYellow, kRed, kGreen}},
        {"turned clockwise", turned, {kBlue, kRed, kYellow, kGreen}},
        {"stored turned", centred(Sprite::createWithSpriteFrame(rotatedFrame())), {kRed, kGreen, kBlue, kYellow}},
    };
    for (const auto& [what, node, expected] : cases) EXPECT_EQ(quartersShown(node), expected) << what;
}

TEST(Sprite, TrimmedFrameKeepsItsPlaceWhenFlipped) {
    auto* white = Texture::create(paint(10, 10, [](int, int) { return kWhite; }));
    // Only the top right quarter of the original had pixels.
    auto* frame = SpriteFrame::create(white, {0, 0, 10, 10}, false, {5, 5}, {20, 20});
    // The offset leads from the middle of the original to the middle of the kept pixels: (10 + 5,
    // 10 + 5) = (15, 15), so the picture covers 10 to 20 in both directions. A flip has to mirror
    // the offset too, which moves that middle to x = 5.
    auto* sprite = centred(Sprite::createWithSpriteFrame(frame));
    EXPECT_EQ(sprite->getContentSize(), (Size{20, 20}));
    EXPECT_EQ(quartersShown(sprite), (std::vector<Color>{kBlack, kWhite, kBlack, kBlack}));
    sprite->setFlipX(true);
    EXPECT_EQ(quartersShown(sprite), (std::vector<Color>{kWhite, kBlack, kBlack, kBlack}));
}

/// A missing picture needs a size, because other nodes are placed by it and lists take the height of their rows from
/// it.
TEST(Sprite, AMissingPictureHasASize) {
    const auto sizeOf = [](const char* name) { return Sprite::create(name)->getContentSize(); };
    const Size icon = sizeOf("none.png");
    EXPECT_GT(icon.width, 0);
    EXPECT_GT(icon.height, 0);
    EXPECT_EQ(Sprite::createWithSpriteFrameName("none.png")->getContentSize(), icon);
    EXPECT_EQ(NineSliceSprite::createWithSpriteFrameName("none.png")->getOriginalSize(), icon);
    // An empty size means that the name is unknown, and such a picture keeps the default size, as
    // "none.png" shows below.
    setSizeOfMissing([](const std::string& name) { return name == "panel.png" ? Size{300, 200} : Size{}; });
    EXPECT_EQ(sizeOf("panel.png"), (Size{300, 200}));
    EXPECT_EQ(sizeOf("none.png"), icon);
    // The function applies to the whole program, so it has to be taken away again, or later tests
    // would get its sizes.
    setSizeOfMissing({});
    EXPECT_EQ(quartersShown(centred(Sprite::create("none.png"))), std::vector(4, kBlack));
}

TEST(Sprite, CanBeTintedBlendedAndStretched) {
    Canvas canvas({20, 20});
    auto* white = Texture::create(paint(2, 2, [](int, int) { return kWhite; }));
    // The rectangle, not the 2 by 2 texture, decides the size of the sprite, and the white pixels
    // are spread over all of it.
    auto* back = Sprite::createWithTexture(white, {0, 0, 20, 20});
    back->setAnchorPoint({0, 0});
    back->setColor({100, 0, 0});
    auto* half = Sprite::createWithTexture(white, {0, 0, 10, 20});
    half->setAnchorPoint({0, 0});
    half->setColor({0, 200, 0});
    half->setOpacity(128);
    // A parent's tint isn't passed on to its children. Otherwise the green of 0 in `back` would
    // wipe out the green of `half`.
    back->addChild(half);

    canvas.show(back);
    EXPECT_EQ(canvas.at(15, 19), (Color{100, 0, 0}));
    // An opacity of 128 is about 0.5, so red is 100 * 0.5 = 50 from the back and green is 200 *
    // 0.5 = 100 from the front. Rounding may shift both by 1.
    EXPECT_NEAR(canvas.at(5, 5).r, 50, 1);
    EXPECT_NEAR(canvas.at(5, 5).g, 100, 1);

    // With a target factor of one, the back isn't dimmed: its red stays at 100, and the green of
    // about 100 is added to it.
    half->setBlendFunc({BlendFactor::SrcAlpha, BlendFactor::One});
    canvas.show(back);
    EXPECT_EQ(canvas.at(5, 5).r, 100);
    EXPECT_NEAR(canvas.at(5, 5).g, 100, 1);
}

TEST(NineSlice, CornersKeepTheirSize) {
    // A white middle with a border that is 4 pixels wide.
    auto* texture = Texture::create(paint(
        12, 12, [](int x, int y) { return x >= 4 && x < 8 && y >= 4 && y < 8 ? kWhite : (x < 4 ? kRed : kBlue); }));
    auto* frame = SpriteFrame::create(texture, {0, 0, 12, 12});
    // Without insets, the frame is cut into thirds. For 12 pixels these are 4 wide, so both rounds
    // must look the same.
    for (const Rect insets : {Rect{}, Rect{4, 4, 4, 4}}) {
        auto* sprite = NineSliceSprite::createWithSpriteFrame(frame, insets);
        sprite->setPreferredSize({40, 30});
        sprite->setAnchorPoint({0, 0});
        Canvas canvas({40, 30});
        canvas.show(sprite);
        EXPECT_EQ(canvas.at(2, 15), kRed);
        // The borders stay 4 wide, so the white middle reaches from x = 4 to 36. If the whole
        // picture were stretched, red would reach to 40 / 3 = 13 and blue would begin at 27, and
        // both this pixel and the next would have the wrong colour.
        EXPECT_EQ(canvas.at(10, 15), kWhite);
        EXPECT_EQ(canvas.at(28, 15), kWhite);
        EXPECT_EQ(canvas.at(38, 15), kBlue);
        EXPECT_EQ(canvas.at(20, 27), kBlue);
        EXPECT_EQ(canvas.at(20, 18), kWhite);
    }
    // The insets are cut to the frame: x from -5 to 95 becomes 0 to 12, and y from 6 to 106
    // becomes 6 to 12, which leaves a height of 6.
    auto* clamped = NineSliceSprite::createWithSpriteFrame(frame, {-5, 6, 100, 100});
    EXPECT_EQ(clamped->getCapInsets(), (Rect{0, 6, 12, 6}));
}

TEST(NineSlice, DoesntDrawNeighbouringPicturesOfItsSheet) {
    auto* sheet = Texture::create(paint(12, 12, [](int x, int) { return x >= 4 && x < 8 ? kWhite : kBlack; }));
    auto* frame = SpriteFrame::create(sheet, {4, 0, 4, 12});
    // The middle column is a single pixel at the left or right edge of the frame, stretched to 37.
    // If smoothing reached past the frame, black from the next picture in the sheet would darken
    // the pixels near that edge.
    for (const Rect insets : {Rect{0, 5, 1, 1}, Rect{3, 5, 1, 1}}) {
        auto* sprite = NineSliceSprite::createWithSpriteFrame(frame, insets);
        sprite->setPreferredSize({40, 12});
        sprite->setAnchorPoint({0, 0});
        Canvas canvas({40, 12});
        canvas.show(sprite);
        for (const int x : {5, 20, 34}) EXPECT_EQ(canvas.at(x, 6), kWhite) << x << " of " << insets.minX();
    }
}

TEST(ProgressTimer, ShowsOnlyTheCompletedPart) {
    const auto shown = [](ProgressTimer* timer, float percentage) {
        timer->setPercentage(percentage);
        return quartersShown(centred(timer));
    };
    auto* bar = ProgressTimer::createBar(Sprite::createWithTexture(quarters()));
    // The bar fills from left to right, so one half shows red and blue.
    EXPECT_EQ(shown(bar, 50), (std::vector<Color>{kRed, kBlack, kBlue, kBlack}));
    EXPECT_EQ(shown(bar, 0), (std::vector<Color>{kBlack, kBlack, kBlack, kBlack}));
    auto* clock = ProgressTimer::create(Sprite::createWithTexture(quarters()));
    // The clock starts at the top and runs clockwise, so each 25 percent uncovers one quarter: top
    // right, bottom right, bottom left, top left.
    EXPECT_EQ(shown(clock, 25), (std::vector<Color>{kBlack, kGreen, kBlack, kBlack}));
    EXPECT_EQ(shown(clock, 75), (std::vector<Color>{kBlack, kGreen, kBlue, kYellow}));
}

/// Draws the node into a texture of 20 by 20 pixels.
Sprite* drawnPicture(Node* node, ColorFilter filter = nullptr) {
    DrawList content;
    node->visit(content, {});
    return centred(Sprite::createWithTexture(Texture::create(20, 20, std::move(content), filter)));
}

TEST(DrawnTexture, KeepsTheDrawnPixelsAndLeavesTheRestTransparent) {
    auto* white = Texture::create(paint(2, 2, [](int, int) { return kWhite; }));
    auto* left = Sprite::createWithTexture(white, {0, 0, 10, 10});
    left->setAnchorPoint({0, 0});
    left->setOpacity(128);
    Sprite* picture = drawnPicture(left);
    // The texture holds what was recorded, not the node, so moving the node now must not move the
    // picture.
    left->setPosition({10, 10});

    auto* back = Sprite::createWithTexture(white, {0, 0, 20, 20});
    back->setColor({100, 0, 0});
    centred(back)->addChild(picture);
    // The second round has a new renderer, which must draw the texture anew.
    for (int i = 0; i < 2; ++i) {
        const auto shown = quartersShown(back);
        EXPECT_EQ(shown[0], (Color{100, 0, 0}));
        EXPECT_EQ(shown[3], (Color{100, 0, 0}));
        // White at half opacity over red 100 gives 255 * 0.5 + 100 * 0.5 = 178 for red and 128 for
        // green. If the opacity were applied twice, green would be only about 64.
        EXPECT_NEAR(shown[2].r, 178, 1);
        EXPECT_NEAR(shown[2].g, 128, 1);
    }
}

TEST(DrawnTexture, ARecolouredPictureKeepsItsOpacity) {
    auto* sprite = Sprite::createWithTexture(Texture::create(paint(20, 20, [](int, int) { return Pixel(kRed, 128); })));
    sprite->setAnchorPoint({0, 0});
    // The filter must get the full red of 255, not one already dimmed by the opacity. It becomes
    // green 255, which at opacity 128 shows as 128 over black; dimming it twice would give 64.
    const Color shown = quartersShown(drawnPicture(sprite, [](Color color) { return Color{0, color.r, 0}; }))[0];
    EXPECT_NEAR(shown.g, 128, 1);
    EXPECT_EQ(shown.r, 0);
}

TEST(Mesh, BendsANodeTogetherWithItsChildren) {
    auto* white = Texture::create(paint(2, 2, [](int, int) { return kWhite; }));
    auto* ground = Sprite::createWithTexture(white, {0, 0, 40, 10});
    ground->setAnchorPoint({0, 0});
    ground->setColor(kGreen);
    auto* stone = Sprite::createWithTexture(white, {0, 0, 4, 4});
    stone->setPosition({5, 5});
    stone->setColor(kRed);
    ground->addChild(stone);

    auto* mesh = Mesh::create(4, 4, {40, 40});
    // The function returns a shift for each grid point. The columns are 10 apart, so those at x =
    // 0 and 10 rise by 20, and those at 20, 30 and 40 stay where they are.
    mesh->bend([](Point place) { return Point{0, place.x < 15 ? 20.0f : 0}; });
    Canvas canvas({40, 40});
    for (const bool isBent : {true, false}) {
        ground->setMesh(isBent ? mesh : nullptr);
        canvas.show(ground);
        EXPECT_EQ(canvas.at(5, 25), isBent ? kRed : kBlack);
        EXPECT_EQ(canvas.at(8, 28), isBent ? kGreen : kBlack);
        EXPECT_EQ(canvas.at(8, 8), isBent ? kBlack : kGreen);
        // Between the columns at 10 and 20 the shift falls evenly from 20 to 0. At x = 15 it is
        // about 10, so the ground covers y from 10 to 20 there.
        EXPECT_EQ(canvas.at(15, 15), isBent ? kGreen : kBlack)
            << "the slope between the two halves is in the wrong place";
        EXPECT_EQ(canvas.at(30, 5), kGreen);
    }
}

}  // namespace
