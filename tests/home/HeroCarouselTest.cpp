/*
 * Runs the carousel on a stage that advances frame by frame, and checks when it turns, when a
 * resting finger opens a card and which touches have no effect. show() fills the player's cards
 * before it creates the carousel, whose callback records the opened cards in held and heldKind.
 * The tests then advance the stage, feed touches to the carousel and compare the positions of its
 * children. 60 frames make a second, and a turn is due after about 240.
 */
#include "Views/home/HeroCarousel.h"

#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/support/GameStage.h"

#include <gtest/gtest.h>

namespace {

class HeroCarouselTest : public testing::Test {
protected:
    HeroCarouselTest() { engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-common.plist"); }
    // show() appends to the shared player's cards, so without this the next test in the process
    // would start with the cards of this one.
    ~HeroCarouselTest() override { RZ::player().cardUserDatas.clear(); }

    HeroCarousel* show(const std::vector<int>& cards) {
        for (const int id : cards) RZ::player().cardUserDatas.push_back(RZCardUserData::createFromRow(id));
        auto* heroes = HeroCarousel::create(640, [this](const RZCardUserData* card) {
            ++held;
            heldKind = card->resIDC;
        });
        heroes->setPosition(320, 480);
        engine::Director::shared().getRunningScene()->addChild(heroes);
        return heroes;
    }
    /// The x position of a card, or -1 while the card is hidden.
    static float positionOf(const HeroCarousel* heroes, std::size_t card) {
        // The tests rely on the children having the order of the kinds passed to show(), and use
        // one index for both.
        const auto& picture = heroes->getChildren()[card];
        return picture->isVisible() ? picture->getPositionX() : -1;
    }

    // Members are constructed before the constructor's body, so the stage exists when the sprite
    // sheet is loaded.
    GameStage stage;
    int held = 0, heldKind = 0;
};

TEST_F(HeroCarouselTest, ShowsOneCardOfEachKindInTurn) {
    const auto* heroes = show({12010001, 12010001, 12010002});
    ASSERT_EQ(heroes->getChildrenCount(), 2);
    // Either card may come first, so the test looks for the one that stands at 0.
    const std::size_t first = positionOf(heroes, 0) == 0 ? 0 : 1;
    // 305 frames cover the wait of about 240 and the slide after it.
    stage.run(5 * 60 + 5);
    EXPECT_EQ(positionOf(heroes, first), -1);
    EXPECT_EQ(positionOf(heroes, 1 - first), 0);
}

TEST_F(HeroCarouselTest, ASingleCardStaysInItsPlace) {
    const auto* heroes = show({12010001});
    stage.run(10 * 60);
    EXPECT_EQ(positionOf(heroes, 0), 0);
}

TEST_F(HeroCarouselTest, AFingerThatRestsOnACardOpensItOnce) {
    auto* heroes = show({12010001, 12010002});
    engine::Touch touch(0, {320, 480});
    ASSERT_TRUE(heroes->onTouchBegan(touch));
    // A resting finger always moves a little.
    touch.moveTo({324, 480});
    heroes->onTouchMoved(touch);
    // Long enough for a second opening, since a later test sees a card open within 50 frames.
    stage.run(2 * 60);
    heroes->onTouchEnded(touch);
    EXPECT_EQ(held, 1);

    touch = engine::Touch(1, {320, 480});
    ASSERT_TRUE(heroes->onTouchBegan(touch));
    // 20 units are a push, whereas the 4 units above still count as resting.
    touch.moveTo({300, 480});
    heroes->onTouchMoved(touch);
    stage.run(65);
    heroes->onTouchEnded(touch);
    EXPECT_EQ(held, 1) << "a card opened, though the finger had pushed it aside";
}

TEST_F(HeroCarouselTest, ATouchAtTheEdgeOpensNoCard) {
    auto* heroes = show({12010001});
    heroes->setPosition(20, 480);
    // The touch meets the carousel's own position, so only the nearby edge of the screen keeps the
    // card closed.
    engine::Touch touch(0, {20, 480});
    ASSERT_TRUE(heroes->onTouchBegan(touch));
    stage.run(65);
    EXPECT_EQ(held, 0);
}

TEST_F(HeroCarouselTest, TheCarouselDoesntTurnWhileACardIsHeld) {
    const std::vector kinds{12010001, 12010002};
    auto* heroes = show(kinds);
    const std::size_t shown = positionOf(heroes, 0) == 0 ? 0 : 1;
    // The next card would come in half a second.
    stage.run(210);
    engine::Touch touch(0, {320, 480});
    ASSERT_TRUE(heroes->onTouchBegan(touch));
    // This ends at frame 270, past the turn that was due at 240.
    stage.run(60);
    EXPECT_EQ(heldKind, kinds[shown]);
    EXPECT_EQ(positionOf(heroes, shown), 0);
}

TEST_F(HeroCarouselTest, ATapOpensTheCardUnderTheFingerEvenDuringASlide) {
    const std::vector kinds{12010001, 12010002};
    auto* heroes = show(kinds);
    const std::size_t leaving = positionOf(heroes, 0) == 0 ? 0 : 1;
    stage.run(250);
    ASSERT_GT(positionOf(heroes, leaving), 0);
    const engine::Node& card = *heroes->getChildren()[leaving];
    // The point is given in the card's own coordinates, because the card has already left the
    // middle.
    engine::Touch touch(0, card.convertToWorldSpace({10, 10}));
    ASSERT_TRUE(heroes->onTouchBegan(touch));
    stage.run(50);
    EXPECT_EQ(heldKind, kinds[leaving]);
}

TEST_F(HeroCarouselTest, ASwipeDuringASlideDoesNothing) {
    auto* heroes = show({12010001, 12010002, 12010003});
    const auto& cards = heroes->getChildren();
    const auto leaving = std::ranges::find_if(cards, [](const auto& card) { return card->isVisible(); });
    stage.run(250);
    engine::Touch touch(0, (*leaving)->convertToWorldSpace({10, 10}));
    ASSERT_TRUE(heroes->onTouchBegan(touch));
    touch.moveTo(touch.getStartLocation() - engine::Point{60, 0});
    heroes->onTouchMoved(touch);
    // Holds the finger until the heroes have stopped, and for a while after that.
    stage.run(60);
    const auto standing = [&] {
        return std::vector{positionOf(heroes, 0), positionOf(heroes, 1), positionOf(heroes, 2)};
    };
    const std::vector<float> before = standing();
    // A touch that began during a slide must stay without effect even when the finger moves on
    // after the slide.
    touch.moveTo(touch.getStartLocation() - engine::Point{80, 0});
    heroes->onTouchMoved(touch);
    stage.run(30);
    EXPECT_EQ(held, 0);
    EXPECT_EQ(standing(), before);
}

TEST_F(HeroCarouselTest, TheCarouselIsEmptyWithoutCards) {
    auto* heroes = show({});
    engine::Touch touch(0, {320, 480});
    EXPECT_FALSE(heroes->onTouchBegan(touch));
}

}  // namespace
