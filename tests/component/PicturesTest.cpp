/*
 * Checks the helpers that build pictures: outlined labels, rows of stars, item cells, frame
 * animations and floating texts. Results are mostly read from the node tree as sizes, positions,
 * tags and textures, while the outline's colours are sampled from a drawing on a Canvas. The tests
 * of folder animations first register frames in the shared SpriteFrameCache under names such as
 * "fire/1.png". These have no texture, so a frame is recognised by its identity and not by its
 * image. Tests about duration put the node into the scene and step the clock.
 */
#include "Component/Animations.h"
#include "Component/FloatingText.h"
#include "Component/ItemCells.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZStarSprite.h"
#include "Utils/Fonts.h"
#include "engine/actions/Calls.h"
#include "engine/drawing/TextureCache.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Canvas.h"

using namespace engine;

using PicturesTest = ComponentTest;

TEST_F(PicturesTest, AnOutlineEnlargesALabelByItsWidthAndFollowsTheText) {
    const Label* plain = Label::create("ore", kTextFont, 40);
    RZLabelTTF* label = RZLabelTTF::createWithDefaultStroke("ore", kTextFont, 40, {255, 0, 0}, {0, 0, 255});
    const Size size = plain->getContentSize();
    // The default outline is 1 wide and lies on both sides of the text, which makes 2 in each
    // direction.
    EXPECT_EQ(label->getContentSize(), (Size{size.width + 2, size.height + 2}));
    EXPECT_EQ(label->description(), std::string("<RZLabelTTF | FontName = ") + kTextFont + ", FontSize = 40.0>");

    label->setAnchorPoint(0, 0);
    label->setPosition(50, 60);
    // The text grows and then returns to the first one, so the size has to shrink again. The
    // single child shows that an outline is replaced, not stacked on the previous one, and an
    // empty text has none.
    for (const char* text : {"ore and stone", "ore"}) label->setString(text);
    EXPECT_EQ(label->getContentSize(), (Size{size.width + 2, size.height + 2}));
    EXPECT_EQ(label->getPosition(), (Point{50, 60}));
    EXPECT_EQ(label->getChildrenCount(), 1);
    label->setString("");
    EXPECT_EQ(label->getChildrenCount(), 0);
}

TEST_F(PicturesTest, WhiteLettersGetABlackOutline) {
    RZLabelTTF* label = RZLabelTTF::createWithStrokeSize("M", kTextFont, 60, {255, 0, 0}, {0, 0, 255}, 4);
    label->setPosition(40, 40);
    auto* back = ColorLayer::create({0, 200, 0}, 255, {80, 80});
    back->addChild(label);
    // Draws the label and gathers the colours along the middle row as 0xRRGGBB. Smoothed edges can
    // add blended colours, so the checks look for single colours in the set and don't compare it
    // as a whole.
    const auto colours = [&] {
        Canvas canvas({80, 80});
        canvas.show(back);
        std::set<int> found;
        for (int x = 0; x < 80; ++x) {
            const Color c = canvas.at(x, 40);
            found.insert(c.r << 16 | c.g << 8 | c.b);
        }
        return found;
    };
    EXPECT_TRUE(colours().contains(0xFF0000) && colours().contains(0x0000FF));
    // A change of the fill colour has to renew the outline as well: with white letters the
    // requested blue gives way to black.
    label->setColor(kWhite);
    EXPECT_TRUE(colours().contains(0xFFFFFF) && colours().contains(0));
    EXPECT_FALSE(colours().contains(0x0000FF));
}

TEST_F(PicturesTest, ARowHasOneStarForEachPossibleGrade) {
    const float star = Sprite::createWithSpriteFrameName("star_normal.png")->getContentSize().width;
    // The number of stars is the larger of the two grades, so level 5 of 3 still gives five. They
    // stand edge to edge from x = 0, which puts the fifth at four widths.
    for (const auto& [level, highest, count] : {std::tuple{3, 5, 5}, {0, 3, 3}, {5, 3, 5}}) {
        RZStarSprite* row = RZStarSprite::create("star_normal.png", level, highest);
        ASSERT_EQ(row->getChildrenCount(), count);
        EXPECT_EQ(row->getChildren().back()->getPositionX(), star * static_cast<float>(count - 1));
    }
}

TEST_F(PicturesTest, TheTagsOfAnIconsStarsTellTheLitOnes) {
    std::vector<int> tags;
    for (const auto& star : RZCardIcoSprite::create("star_normal.png", 2, 5)->getChildren())
        tags.push_back(star->getTag());
    // A tag is the star's index, plus 100 for those past the level. At level 2, star 1 keeps tag 1
    // and star 2 gets 102.
    EXPECT_EQ(tags, (std::vector{0, 1, 102, 103, 104}));
}

TEST_F(PicturesTest, ACellWithoutAPictureKeepsItsSize) {
    // This picture can't be found, so the size has to come from the cell's border and the scale.
    const ThingLook unknown{.resName = "nothing.png", .icoType = 2};
    const Size frame = Sprite::createWithSpriteFrameName("ico_sborder_bg.png")->getContentSize();
    EXPECT_EQ(createItemCellByType(unknown, {.scale = 2})->getContentSize(), frame * 2);
    EXPECT_EQ(createItemCell(unknown, {.scale = 2}, {})->getContentSize(), frame * 2);
}

TEST_F(PicturesTest, AnAnimationRepeatsAFrameInPlaceOfAMissingOne) {
    auto& cache = SpriteFrameCache::shared();
    // Two gaps are left on purpose: "fire/3.png" has a frame before it, "fire/7-1.png" has none.
    for (const char* name : {"fire/1.png", "fire/2.png", "fire/4.png", "fire/7-2.png"})
        cache.addSpriteFrame(SpriteFrame::create(nullptr, {0, 0, 1, 1}), name);
    const auto frame = [&](const char* name) { return cache.findSpriteFrame(name); };

    const auto& frames = createFolderFrameAnimation({.folder = "fire", .last = 4})->getFrames();
    ASSERT_EQ(frames.size(), 4u);
    // Frame 2 stands in for the missing 3, so the animation keeps its four frames and its length.
    EXPECT_EQ(frames[2], frame("fire/2.png"));
    EXPECT_EQ(frames[3], frame("fire/4.png"));
    const auto& late = createFolderFrameAnimation({.folder = "fire", .prefix = 7, .last = 2})->getFrames();
    ASSERT_EQ(late.size(), 2u);
    // With no earlier frame to repeat, the gap is filled by a frame without a texture.
    EXPECT_EQ(late[0]->getTexture(), nullptr);
    EXPECT_EQ(late[1], frame("fire/7-2.png"));
    // A sprite is made although "fire/7-1.png" is missing, because "fire/1.png" exists. Starting
    // at 3 gives nullptr, even though "fire/4.png" is there.
    EXPECT_TRUE(createLoopAnimationSprite({.folder = "fire", .prefix = 7, .last = 2}, 1))
        << "the animation is missing, though its folder has a first picture";
    EXPECT_EQ(createLoopAnimationSprite({.folder = "fire", .first = 3, .last = 4}, 1), nullptr);
}

TEST_F(PicturesTest, AnAnimationOfFilesPlaysThemInEitherDirection) {
    // Comparing textures by pointer relies on the cache returning the same texture for a file it
    // has already loaded.
    const auto texture = [](const std::string& file) { return TextureCache::shared().addImage(file); };
    for (const bool reverse : {false, true}) {
        const auto& frames =
            createFileAnimation({.pattern = "effect/chest/chest1-%d.png", .first = 2, .last = 4, .reverse = reverse})
                ->getFrames();
        ASSERT_EQ(frames.size(), 3u);
        EXPECT_EQ(frames[0]->getTexture(),
                  texture(reverse ? "effect/chest/chest1-4.png" : "effect/chest/chest1-2.png"));
        EXPECT_EQ(frames[1]->getTexture(), texture("effect/chest/chest1-3.png"));
    }
    // Without a pattern the result is one blank frame, not an empty animation.
    const auto& blank = createFileAnimation({})->getFrames();
    ASSERT_EQ(blank.size(), 1u);
    EXPECT_EQ(blank[0]->getTexture(), texture("blank.png"));
}

TEST_F(PicturesTest, TheNextActionRunsAfterAnEffectHasEnded) {
    SpriteFrameCache::shared().addSpriteFrame(SpriteFrame::create(nullptr, {0, 0, 1, 1}), "fire/1.png");
    bool over = false;
    place(createEffectSprite({.folder = "fire", .delay = 0.5f}, 1, 2, CallFunc::create([&] { over = true; })));
    // One frame of 0.5 s played twice lasts 1 s, so the action must still wait at 0.9 s and have
    // run by 1.1 s.
    seconds(0.9f);
    EXPECT_FALSE(over);
    seconds(0.2f);
    EXPECT_TRUE(over);
}

TEST_F(PicturesTest, FloatingTextsRiseAndDisappear) {
    showFloatingText("", &scene());
    EXPECT_EQ(scene().getChildrenCount(), 0);
    showFloatingText(std::string(200, 'x'), &scene());
    // The reference lets the text be examined after it has left the scene, which happens between
    // 1.3 and 1.5 s.
    const Ref<Node> text = scene().getChildren().front();
    EXPECT_LE(text->getContentSize().width, scene().getContentSize().width);
    const float start = text->getPositionY();
    seconds(1.3f);
    EXPECT_GT(text->getPositionY(), start);
    EXPECT_TRUE(text->isRunning());
    seconds(0.2f);
    EXPECT_FALSE(text->isRunning());
}
