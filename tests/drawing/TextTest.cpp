/*
 * Checks how text is broken into lines, measured, shrunk, cut and drawn, both with installed fonts
 * and with letters taken from a picture. Expected sizes are mostly compared with other
 * measurements instead of fixed numbers, since they depend on the fonts of the machine. Two
 * helpers turn a drawn label into something that can be compared: the rectangle around its visible
 * pixels, or its opacity as a string of columns.
 */
#include "engine/drawing/TextureCache.h"
#include "engine/text/BitmapLabel.h"
#include "engine/text/Label.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/TextFitting.h"
#include "tests/support/Canvas.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"

#include <algorithm>

using namespace engine;

namespace {

TEST(LineBreaker, BreaksLinesAtBlanksAndBetweenChineseCharacters) {
    using Lines = std::vector<std::string_view>;
    // `fitting` is the number of characters that a line can hold, and 0 means no limit, so that
    // only the line breaks in the text count. Blanks at a break are dropped. Closing marks don't
    // begin a line and opening ones don't end it: "邀请码" would fit into 3, but then "，" would come
    // first, so "码" moves down with it. If one character would be left alone, the last two lines
    // are evened out: eight characters with room for 7 become 4 and 4, not 7 and 1.
    const struct {
        std::string_view text;
        std::size_t fitting;
        Lines expected;
    } cases[] = {
        {"one\n\ntwo", 0, {"one", "", "two"}},
        {"one\r\n\r\ntwo\rthree", 0, {"one", "", "two", "three"}},
        {"the quick  fox", 9, {"the quick", "fox"}},
        {"the quick fox", 8, {"the", "quick", "fox"}},
        {"unbreakable", 4, {"unbr", "eaka", "ble"}},
        {"邀请码活动奖励", 3, {"邀请码", "活动", "奖励"}},
        {"邀请码，活动", 3, {"邀请", "码，", "活动"}},
        {"活动（奖励）", 3, {"活动", "（奖", "励）"}},
        {"他说“奖励”", 3, {"他说", "“奖", "励”"}},
        {"获得Gold奖励", 4, {"获得", "Gold", "奖励"}},
        {"加油🇨🇳", 3, {"加油", "🇨🇳"}},
        {"fits", 4, {"fits"}},
        {"a b c d e f", 5, {"a b c", "d e f"}},
        {"获得了十一个金币\n再来", 7, {"获得了十", "一个金币", "再来"}},
        {"see unbreakable  ", 4, {"see", "unbr", "eaka", "ble"}},
        {"", 4, {""}},
    };
    for (const auto& [text, fitting, expected] : cases) {
        // Structured bindings can't be captured by a lambda before C++20, nor by every compiler
        // since, so the lambda captures this copy.
        const auto count = fitting;
        EXPECT_EQ(breakLines(text, count ? [=](std::string_view) { return count; } : CountFitting{}), expected) << text;
    }
}

TEST(Label, HasItsMeasuredSizeFromTheStartAtAnyContentScale) {
    auto* label = Label::create("Hello", "Arial", 20);
    const Size size = label->getContentSize();
    EXPECT_EQ(Label::measure("Hello", "Arial", 20), size);
    EXPECT_GT(size.width, size.height);
    EXPECT_EQ(Label::measure("Hello\nHello", "Arial", 20), (Size{size.width, 2 * size.height}));

    // The scale may change the number of pixels in the texture, but not the size that the layout
    // sees.
    Director::shared().setContentScaleFactor(0.5f);
    EXPECT_EQ(Label::create("Hello", "Arial", 20)->getContentSize(), size);
    label->setString("Hello Hello");
    // The text holds the word twice and a blank, so it is wider than two words.
    EXPECT_GT(label->getContentSize().width, 2 * size.width);
    label->setString("");
    EXPECT_EQ(label->getContentSize(), Size{});
    // The director is shared, so a scale left at 0.5 would carry over to later tests.
    Director::shared().setContentScaleFactor(1);
}

/// The smallest rectangle around everything that a node draws in the window.
Rect inkOf(Node* node, Size window) {
    Canvas canvas(window);
    canvas.show(node);
    // The starting values lie outside the window, so the first bright pixel replaces all four.
    int left = 9999, bottom = 9999, right = -1, top = -1;
    for (int x = 0; x < static_cast<int>(window.width); ++x) {
        for (int y = 0; y < static_cast<int>(window.height); ++y) {
            // This skips the faint pixels at the edges of letters. It looks at red only, so the
            // text has to have a bright red part, as white does.
            if (canvas.at(x, y).r < 64) continue;
            left = std::min(left, x), right = std::max(right, x);
            bottom = std::min(bottom, y), top = std::max(top, y);
        }
    }
    // The far edges are the last bright pixels themselves: columns 3 to 7 give a width of 4 and a
    // `maxX` of 7.
    return {static_cast<float>(left), static_cast<float>(bottom), static_cast<float>(right - left),
            static_cast<float>(top - bottom)};
}

TEST(Label, TextInABoxIsWrappedAlignedAndCut) {
    const auto boxed = [](const std::string& text, Size box, HorizontalAlignment horizontal,
                          VerticalAlignment vertical) {
        auto* label = Label::create(text, "Arial", 20, box, horizontal, vertical);
        label->setAnchorPoint({0, 0});
        return label;
    };
    using enum VerticalAlignment;
    EXPECT_GT(inkOf(boxed("Hi", {200, 100}, HorizontalAlignment::Right, Top), {200, 100}).minX(), 150);
    EXPECT_GT(inkOf(boxed("Hi", {200, 100}, HorizontalAlignment::Right, Top), {200, 100}).minY(), 60);
    EXPECT_LT(inkOf(boxed("Hi", {200, 100}, HorizontalAlignment::Left, Bottom), {200, 100}).maxX(), 50);
    EXPECT_LT(inkOf(boxed("Hi", {200, 100}, HorizontalAlignment::Left, Bottom), {200, 100}).maxY(), 40);

    const float lineHeight = Label::measure("奖", "Arial", 20).height;
    const std::string text = "邀请码活动奖励邀请码活动奖励";
    // A height of 0 lets the box grow with its text. The 14 characters are about 20 wide, so five
    // fit into 100 and they need three lines. The width stays that of the box.
    EXPECT_EQ(boxed(text, {100, 0}, HorizontalAlignment::Left, Top)->getContentSize(), (Size{100, 3 * lineHeight}));
    // The window is larger than the box, so text that ran out of the box would be seen.
    const Rect cut = inkOf(boxed(text, {100, lineHeight}, HorizontalAlignment::Left, Top), {200, 200});
    EXPECT_LE(cut.maxY(), lineHeight);
    EXPECT_LE(cut.maxX(), 100);
}

TEST(Label, ALongTextShrinksOrIsCutToFit) {
    auto* name = Label::create("Hi", "Arial", 20);
    const Size small = name->getContentSize();
    // The limit stays in force for each later `setString`. A height of 0 sets no limit, and 14 is
    // the smallest size before text is cut.
    name->shrinkToFit({120, 0}, 14);
    EXPECT_EQ(name->getContentSize(), small) << "a label that has room has changed its size";
    const std::string longer = "WWWWWWWW", longest(24, 'W');
    name->setString(longer);
    EXPECT_LE(name->getContentSize().width, 120);
    EXPECT_LT(name->getContentSize().height, small.height) << "the letters haven't shrunk";
    name->setString(longest);
    EXPECT_LE(name->getContentSize().width, 120);
    EXPECT_GT(name->getContentSize().width, 90) << "more of the text was cut off than necessary";
    // The height is that of size 14, so the text was shrunk as far as allowed before it was cut.
    EXPECT_EQ(name->getContentSize().height, Label::measure("…", "Arial", 14).height);
    // Only the drawn text is cut. The label keeps the full string.
    EXPECT_EQ(name->getString(), longest);
    // Fitting starts again from the original size of 20, so a short text isn't left small after a
    // long one.
    name->setString("Hi");
    EXPECT_EQ(name->getContentSize(), small);

    std::string story;
    for (int i = 0; i < 12; ++i) story += "邀请码活动";
    EXPECT_GT(Label::measure(story, "Arial", 20, 200).height, 100);
    const FittedText fitted = fitText(story, {.font = "Arial", .size = 20, .box = {200, 100}}, {200, 100}, 10);
    // Here a smaller size is enough, so all 60 characters must survive.
    EXPECT_EQ(fitted.text, story);
    EXPECT_LE(Label::measure(story, "Arial", fitted.size, 200).height, 100);
}

/// A number without its last digits would be read as another number.
TEST(Label, NeverCutsANumber) {
    for (const std::string line : {"128000", "1,280,000", "价格 28000", "X50000"}) {
        // The number must stay whole and still fit into 30, so its size may fall below the 14
        // asked for.
        const FittedText fitted = fitText(line, {.font = "Arial", .size = 20}, {30, 0}, 14);
        EXPECT_EQ(fitted.text, line);
        EXPECT_LE(Label::measure(line, "Arial", fitted.size).width, 30);
    }
    const Size room{200, 30};
    // Each round moves the number a little to the right, so that the cut falls before, inside and
    // after it. The smallest size equals the normal one, which leaves cutting as the only way to
    // fit.
    for (int words = 10; words < 40; ++words) {
        const std::string story = std::string(static_cast<std::size_t>(words), 'i') + " 1,280,000 and more of it";
        const std::string shown = fitText(story, {.font = "Arial", .size = 20, .box = {200, 0}}, room, 20).text;
        const auto end = shown.find("…");
        if (end == shown.npos) continue;
        // The number begins at byte `words` + 1, after the letters and a blank. The "…" must stand
        // there or earlier, or else the whole number must be shown.
        EXPECT_TRUE(end <= static_cast<std::size_t>(words) + 1 || shown.find("1,280,000") != shown.npos) << shown;
    }
}

/// The opacity of each pixel, column by column.
std::string shapeOf(const std::string& text, const std::string& font = "Arial") {
    // Going column by column makes the string of a text begin with that of its leftmost letter, so
    // letters can be found with `starts_with` and `ends_with`. At equal height, a longer string
    // also means a wider picture. Rows are found by `pitch`, since SDL may pad them.
    const SDL_Surface& picture = *Label::create(text, font, 30)->getTexture()->pixels();
    std::string shape;
    for (int x = 0; x < picture.w; ++x) {
        for (int y = 0; y < picture.h; ++y)
            shape += static_cast<const char*>(picture.pixels)[y * picture.pitch + 4 * x + 3];
    }
    return shape;
}

TEST(Label, ShowsEveryCharacterThatAnInstalledFontHas) {
    // U+10FFFD is a private character that fonts normally lack, so its shape is the one shown for
    // a missing character.
    const std::string latinOnly = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", nobodys = "\U0010FFFD";
    for (const std::string& font : {std::string("Arial"), std::string("hkhb_font.ttf"), latinOnly}) {
        const auto widthOf = [&](const std::string& text) { return Label::measure(text, font, 30).width; };
        for (const std::string character : {"奖", "𠮷", "䶮", "א", "ب", "😀", "🎉"}) {
            EXPECT_TRUE(shapeOf(character, font) != shapeOf(nobodys, font)) << character << " in " << font;
            // A character borrowed from another font must take its own width and not overlap its
            // neighbours.
            EXPECT_NEAR(widthOf("A" + character + "B"), widthOf("A") + widthOf(character) + widthOf("B"), 2);
        }
        EXPECT_TRUE(shapeOf("奖", font) != shapeOf("励", font)) << font;
    }
    const std::string hebrew = shapeOf("אב גד");
    // The first letter stands at the far right, so from the left the picture shows ד, ג, a blank,
    // ב and א.
    EXPECT_TRUE(hebrew.starts_with(shapeOf("ד") + shapeOf("ג"))) << "Hebrew doesn't run from right to left";
    EXPECT_TRUE(hebrew.ends_with(shapeOf("ב") + shapeOf("א")));
    EXPECT_LT(shapeOf("علي").size(), (shapeOf("ع") + shapeOf("ل") + shapeOf("ي")).size())
        << "the Arabic letters don't join";
    EXPECT_EQ(shapeOf("👨‍👩‍👧").size(), shapeOf("👨").size())
        << "the emoji of a family has fallen apart into several";
}

TEST(Label, WrapsAndCutsForeignCharactersToo) {
    std::string story;
    for (int i = 0; i < 20; ++i) story += "奖𠮷🎉";
    const Size size = Label::measure(story, "Arial", 20, 200);
    EXPECT_GT(size.width, 170);
    EXPECT_LE(size.width, 200);
    // Sixty characters with about nine to a line make seven lines. Each is as high as a line of
    // Chinese alone, so characters from other fonts don't push the lines apart.
    EXPECT_EQ(size.height, 7 * Label::measure("奖", "Arial", 20).height);
    const FittedText fitted = fitText(story, {.font = "Arial", .size = 20}, {200, 0}, 20);
    EXPECT_GT(Label::measure(fitted.text, "Arial", 20).width, 170);
    EXPECT_LE(Label::measure(fitted.text, "Arial", 20).width, 200);
}

TEST(Label, KeepsTheColoursOfEmoji) {
    auto* label = Label::create("🍎", "Arial", 40);
    label->setAnchorPoint({0, 0});
    // Blue would remove all red from a tinted picture, so the red apple below shows that the tint
    // is left out. The opacity still counts, and the plain "■" is tinted as usual.
    label->setColor(kBlue);
    const Size size = label->getContentSize();
    Canvas canvas(size);
    const auto middle = [&] {
        canvas.show(label);
        return canvas.at(static_cast<int>(size.width / 2), static_cast<int>(size.height / 2));
    };
    const Color apple = middle();
    EXPECT_GT(apple.r, 180);
    EXPECT_LT(apple.b, 80);
    label->setOpacity(128);
    EXPECT_LT(middle().r, apple.r);
    label->setString("■");
    EXPECT_EQ(middle().r, 0);
}

TEST(BitmapLabel, LettersAreTakenFromThePictureAndPlacedSideBySide) {
    const TemporaryFiles files;
    SurfacePointer page(paintQuarters(20, 20));
    IMG_SavePNG(page.get(), files.path("fonts/two letters.png").c_str());
    // Codes 49 and 50 are "1" and "2", cut from the red and the green quarter. The page is looked
    // up beside the font file. Its quoted name contains a blank and one line has extra blanks, and
    // neither may upset the reading of the fields.
    files.write("fonts/digits.fnt",
                "info face=\"Any font\" size=10\ncommon lineHeight=12 base=10 scaleW=20 scaleH=20 pages=1\n"
                "page id=0 file=\"two letters.png\"\nchars count=2\n"
                "char id=49 x=0 y=0 width=10 height=10 xoffset=0 yoffset=2 xadvance=10 page=0 chnl=0\n"
                "char id=50 x=10   y=0 width=10 height=10 xoffset=0 yoffset=2 xadvance=11 page=0 chnl=0\n"
                "kernings count=1\nkerning first=49 second=49 amount=-1\n");

    auto* label = BitmapLabel::create("1x2", "fonts/digits.fnt");
    // The font has no "x", which takes no room: 10 + 11 = 21.
    EXPECT_EQ(label->getContentSize(), (Size{21, 12}));
    label->setAnchorPoint({0, 0});
    Canvas canvas({40, 24});
    canvas.show(label);
    EXPECT_EQ(canvas.at(5, 5), kRed);
    EXPECT_EQ(canvas.at(15, 5), kGreen);
    // The letters begin 2 below the top of a line that is 12 high, so they cover y from 0 to 10
    // and leave the top rows empty.
    EXPECT_EQ(canvas.at(5, 11), kBlack);
    label->setColor({100, 100, 100});
    canvas.show(label);
    EXPECT_EQ(canvas.at(5, 5), (Color{100, 0, 0}));

    label->setString("11");
    // The kerning pulls the second "1" back by one: 10 - 1 + 10 = 19.
    EXPECT_EQ(label->getContentSize(), (Size{19, 12}));
    auto* wrapped = BitmapLabel::create("12 1", "fonts/digits.fnt", 25);
    wrapped->setAnchorPoint({0, 0});
    // "12" is 21 wide and another "1" would exceed 25, so it goes to a second line, which is the
    // lower one and shows red only at its left.
    EXPECT_EQ(wrapped->getContentSize(), (Size{21, 24}));
    canvas.show(wrapped);
    EXPECT_EQ(canvas.at(5, 5), kRed);
    EXPECT_EQ(canvas.at(15, 5), kBlack);

    LogLines log;
    canvas.show(BitmapLabel::create("1", "fonts/none.fnt"));
    EXPECT_TRUE(log.mention("fonts/none.fnt"));
    TextureCache::shared().removeAllTextures();
}

}  // namespace
