/*
 * Draws one page with sixteen kinds of nodes in a grid of four by four, once for each window size,
 * and saves it as a picture. The functions at the top paint their textures in code and write the
 * few files they need into a temporary folder. The test puts each node into the middle of its cell
 * and counts the pixels there that differ from the background. Sizes are multiplied by the scale
 * of the window, so the page looks alike in both.
 */
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Layer.h"
#include "engine/text/BitmapLabel.h"
#include "engine/text/Label.h"
#include "tests/support/Canvas.h"
#include "tests/support/TemporaryFiles.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

constexpr Color kNight{24, 28, 44}, kGold{236, 190, 80}, kSky{90, 160, 230};

/// A coin: round, lit from the top left, soft at its rim.
Texture* coin() {
    // Painted at the first call and then shared by all coins. The static Ref keeps it for later
    // tests, even when the texture cache is emptied.
    static const Ref<Texture> picture = Texture::create(paint(64, 64, [](int x, int y) {
        const float distance = std::hypot(static_cast<float>(x) - 31.5f, static_cast<float>(y) - 31.5f);
        // The light falls from 1.1 at the top left to 0.47 at the bottom right, and a ring between
        // 22 and 25 pixels from the middle is darker by 0.3. It stays above zero even there, so
        // the colours can be cast to bytes.
        const float light = 1.1f - static_cast<float>(x + y) / 200 - (distance > 22 && distance < 25 ? 0.3f : 0);
        // The limit is needed where the light is above 1: 236 * 1.1 is about 260, which doesn't
        // fit into a byte.
        const auto lit = [=](int channel) { return static_cast<std::uint8_t>(std::min(255.0f, channel * light)); };
        // Opaque up to 30 pixels from the middle and transparent from 31 on. The pixels between
        // get a part of the opacity, which makes the rim soft.
        return Pixel({lit(236), lit(190), lit(80)},
                     static_cast<std::uint8_t>(std::clamp(31 - distance, 0.0f, 1.0f) * 255));
    }));
    return picture.get();
}

/// A panel with a bright rim and cut corners.
SpriteFrame* panel() {
    auto* texture = Texture::create(paint(30, 30, [](int x, int y) {
        // The distance to the nearest edge, 0 for the outermost pixels.
        const int side = std::min({x, y, 29 - x, 29 - y});
        // The distances to the nearest edges in both directions, added up. Equal sums lie on a
        // diagonal, so sums below 6 cut the corner off, and 6 and 7 carry the golden rim along the
        // cut: 3,4 is gold although it is 3 pixels from the edge.
        const int corner = std::min(x, 29 - x) + std::min(y, 29 - y);
        if (corner < 6) return Pixel(kBlack, 0);
        return Pixel(side < 2 || corner < 8 ? kGold : Color{60, 70, 110});
    }));
    return SpriteFrame::create(texture);
}

Sprite* coinSprite(const std::function<void(Sprite*)>& change = {}) {
    auto* sprite = Sprite::createWithTexture(coin());
    // Calling an empty std::function throws, and the default argument is an empty one.
    if (change) change(sprite);
    return sprite;
}

ProgressTimer* filled(ProgressTimer* timer) {
    timer->setPercentage(70);
    return timer;
}

Node* rowOfCoins(float scale) {
    auto* row = Node::create();
    for (int i = 0; i < 3; ++i) {
        auto* sprite = coinSprite();
        // The middles are at 32, 56 and 80, so coins of 64 reach from 0 to 112. That is the width
        // of the texture below, and a change of the distance or number has to change it too.
        sprite->setPosition(Point{32 + 24 * static_cast<float>(i), 32} * scale);
        sprite->setRotation(90.0f * static_cast<float>(i));
        row->addChild(sprite);
    }
    DrawList content;
    // Records the row into a list instead of showing it. The list is then moved into the texture,
    // so it can't be used afterwards.
    row->visit(content, {});
    auto* picture = Sprite::createWithTexture(
        Texture::create(static_cast<int>(112 * scale), static_cast<int>(64 * scale), std::move(content)));
    picture->setOpacity(160);
    return picture;
}

Node* sparks(const TemporaryFiles& files) {
    files.write("sparks.plist", R"(<plist><dict>
        <key>maxParticles</key><integer>120</integer><key>duration</key><real>-1</real>
        <key>particleLifespan</key><real>1</real><key>particleLifespanVariance</key><real>0.3</real>
        <key>angle</key><real>90</real><key>angleVariance</key><real>25</real>
        <key>speed</key><real>60</real><key>speedVariance</key><real>20</real>
        <key>startParticleSize</key><real>26</real><key>finishParticleSize</key><real>4</real>
        <key>startColorRed</key><real>1</real><key>startColorGreen</key><real>0.4</real>
        <key>startColorBlue</key><real>0.1</real><key>startColorAlpha</key><real>0.6</real>
        <key>finishColorRed</key><real>1</real><key>finishColorGreen</key><real>0.1</real>
        <key>blendFuncSource</key><integer>770</integer><key>blendFuncDestination</key><integer>1</integer>
        </dict></plist>)");
    auto* system = ParticleSystem::create("sparks.plist");
    system->setTexture(Texture::create(paint(32, 32, [](int x, int y) {
        const float distance = std::hypot(static_cast<float>(x) - 15.5f, static_cast<float>(y) - 15.5f);
        // Opaque in the middle and transparent from 16 pixels on. At a distance of 8 half of the
        // opacity is left.
        return Pixel(kWhite, static_cast<std::uint8_t>(std::clamp(1 - distance / 16, 0.0f, 1.0f) * 255));
    })));
    // The particles are born before the page gives the system its place. Only grouped particles
    // move there with it, while free ones would stay behind.
    system->setPositionType(ParticleSystem::PositionType::Grouped);
    // Runs 1.5 seconds ahead, longer than the longest lifespan of 1.3, so the picture shows a full
    // flame and not its beginning.
    for (int i = 0; i < 90; ++i) system->update(1.0f / 60);
    return system;
}

BitmapLabel* digits(const TemporaryFiles& files) {
    // The digit n is drawn as n bars above each other.
    SurfacePointer page(paint(40, 20, [](int x, int y) {
        const int digit = x / 10 + 1;
        // Each digit is 10 pixels wide and each bar 5 high, with gaps of 2 columns and 1 row. 4 -
        // y / 5 numbers the bars from the bottom, so digit 2 has its bars at y from 10 to 13 and
        // from 15 to 18.
        return x % 10 < 8 && y % 5 < 4 && 4 - y / 5 <= digit ? Pixel(kWhite) : Pixel(kBlack, 0);
    }));
    IMG_SavePNG(page.get(), files.path("bars.png").c_str());
    std::string text = "common lineHeight=22\npage id=0 file=\"bars.png\"\n";
    for (int digit = 1; digit <= 4; ++digit) {
        // The id is the code of the character, and x is the left edge of its drawing in the page:
        // 0 for the digit 1 and 30 for the digit 4.
        text += "char id=" + std::to_string('0' + digit) + " x=" + std::to_string(10 * digit - 10) +
                " y=0 width=10 height=20 xoffset=0 yoffset=1 xadvance=11\n";
    }
    files.write("bars.fnt", text);
    auto* label = BitmapLabel::create("1234", "bars.fnt");
    label->setColor(kSky);
    return label;
}

/// Shows every kind of node once, each in a cell with a caption. The picture is for people to look at. The test only
/// checks that no cell is empty, in two resolutions.
class Page : public testing::TestWithParam<Size> {};

TEST_P(Page, ShowsEveryKindOfNode) {
    const Size window = GetParam();
    // 1 for the window of 640 and 1.6875 for the one of 1080.
    const float scale = window.width / 640;
    // Set before any node is made. A texture of 64 pixels then measures 64 * scale, as the
    // positions in rowOfCoins assume.
    Director::shared().setContentScaleFactor(1 / scale);
    const TemporaryFiles files;

    auto* stretched = NineSliceSprite::createWithSpriteFrame(panel());
    stretched->setPreferredSize(Size{130, 80} * scale);
    auto* layer = ColorLayer::create(kSky, 200, Size{90, 60} * scale);
    // Makes the layer hang by its middle like the other nodes. Otherwise its anchor wouldn't
    // count, and the layer would sit beside the middle of its cell.
    layer->setIgnoresAnchorForPosition(false);
    layer->setAnchorPoint({0.5f, 0.5f});
    auto* fire = sparks(files);
    // The sizes and speeds in the plist are fixed numbers, so the whole node is scaled instead.
    fire->setScale(scale);
    // Filled row by row from the top left. The grid and both loops below count on exactly sixteen
    // entries.
    const struct {
        std::string caption;
        Node* node;
    } cells[] = {
        {"Sprite", coinSprite()},
        {"翻转 flipped", coinSprite([](Sprite* sprite) { sprite->setFlipX(true), sprite->setFlipY(true); })},
        {"染色 tinted", coinSprite([](Sprite* sprite) { sprite->setColor(kSky); })},
        {"半透明 half", coinSprite([](Sprite* sprite) { sprite->setOpacity(110); })},
        {"additive", coinSprite([](Sprite* sprite) {
             sprite->setBlendFunc({BlendFactor::SrcAlpha, BlendFactor::One});
         })},
        {"turned, skewed", coinSprite([](Sprite* sprite) { sprite->setRotation(30), sprite->setSkewX(20); })},
        {"stretched rect", Sprite::createWithTexture(coin(), Rect{{}, Size{130, 70} * scale})},
        {"NineSlice", stretched},
        {"ColorLayer", layer},
        {"Bar 70%", filled(ProgressTimer::createBar(coinSprite()))},
        {"Clock 70%", filled(ProgressTimer::create(coinSprite()))},
        {"drawn texture", rowOfCoins(scale)},
        {"BitmapLabel", digits(files)},
        {"Particles", fire},
        {"Label, wrapped",
         Label::create("点击屏幕，进入 Duskhold 的世界。", "Arial", 20 * scale, Size{140, 0} * scale)},
        {"Label, right", Label::create("Attack\n攻击力 1280", "hkhb_font.ttf", 24 * scale, Size{140, 90} * scale,
                                       HorizontalAlignment::Right, VerticalAlignment::Center)},
    };

    auto* page = Node::create();
    page->addChild(ColorLayer::create(kNight, 255, window));
    const Size cell{window.width / 4, window.height / 4};
    const auto centreOf = [&](int index) {
        // Counts rows from the top, though heights grow upwards. In the window of 640 by 960,
        // index 5 is in the second column and row, with its middle at 240,600.
        return Point{(static_cast<float>(index % 4) + 0.5f) * cell.width,
                     window.height - (static_cast<float>(index / 4) + 0.5f) * cell.height};
    };
    for (int i = 0; i < 16; ++i) {
        const auto& [caption, node] = cells[i];
        auto* title = Label::create(caption, "Arial", 18 * scale);
        // At least 96 above the middle, while the count below looks only 30 up and down. So a
        // caption can't make an empty cell look filled.
        title->setPosition(centreOf(i) + Point{0, 0.4f * cell.height});
        title->setColor({170, 180, 200});
        node->setPosition(centreOf(i));
        page->addChild(title);
        page->addChild(node);
    }

    Canvas canvas(window);
    canvas.show(page);
    EXPECT_TRUE(canvas.renderer().saveScreenshot(TEST_PICTURES "/drawing-" +
                                                 std::to_string(static_cast<int>(window.width)) + ".png"));
    for (int i = 0; i < 16; ++i) {
        const Point centre = centreOf(i);
        int drawn = 0;
        for (int x = -60; x < 60; ++x) {
            for (int y = -30; y < 30; ++y) {
                // The comparison adds 1 for each pixel that isn't background. Of the 7200 pixels
                // around the middle, more than 200 must differ.
                drawn += canvas.at(static_cast<int>(centre.x) + x, static_cast<int>(centre.y) + y) != kNight;
            }
        }
        EXPECT_GT(drawn, 200) << cells[i].caption;
    }
    // The director and the cache are shared with later tests. The second window also writes its
    // files under the same names, so nothing may remain from the first.
    Director::shared().setContentScaleFactor(1);
    TextureCache::shared().removeAllTextures();
}

INSTANTIATE_TEST_SUITE_P(Windows, Page, testing::Values(Size{640, 960}, Size{1080, 1920}));

}  // namespace
