/*
 * Checks which menu item a touch chooses, also when a second finger is down, and when a toggle
 * changes. Handlers store the sender or its index, and the tests clear the stored item with
 * std::exchange so that a later check can't see an earlier choice. The menu's origin is at (320,
 * 480), so an item at x = -100 is touched at x = 220.
 */
#include "engine/controls/Menu.h"
#include "engine/drawing/Sprite.h"
#include "tests/support/StageTest.h"

using namespace engine;

namespace {

class MenuTest : public StageTest {
protected:
    MenuItemSprite* item(float x) {
        const auto picture = [] { return Sprite::createWithTexture(nullptr, {0, 0, 50, 50}); };
        auto* made = MenuItemSprite::create(picture(), picture(), [this](MenuItem* sender) { chosen = sender; });
        made->setPositionX(x);
        return made;
    }

    MenuItem* chosen = nullptr;
};

}  // namespace

TEST_F(MenuTest, ChoosesTheItemWhereTheFingerIsLifted) {
    MenuItemSprite *left = item(-100), *right = item(100);
    scene().addChild(Menu::create({left, right}));
    const Point middle{320, 480}, onLeft{220, 480}, onRight{420, 480};

    press(onLeft);
    EXPECT_TRUE(left->getSelectedImage()->isVisible());
    move(onRight);
    EXPECT_TRUE(left->getNormalImage()->isVisible() && right->getSelectedImage()->isVisible());
    release(onRight);
    EXPECT_EQ(std::exchange(chosen, nullptr), right);
    EXPECT_FALSE(right->isSelected());

    press(onLeft);
    // Lifting between the items chooses nothing, and neither does a tap on the disabled item; the
    // single check below covers both.
    release(middle);
    right->setEnabled(false);
    tap(onRight);
    EXPECT_EQ(chosen, nullptr);
}

TEST_F(MenuTest, ARestingHandDoesntBlockOtherItems) {
    MenuItemSprite *left = item(-100), *right = item(100);
    scene().addChild(Menu::create({left, right}));
    constexpr Point kOnLeft{220, 480}, kOnRight{420, 480}, kBeside{320, 480}, kSameThumb{230, 480};
    // After 5 frames the hand still holds the menu, so a tap on the right item chooses nothing and
    // lifting the hand chooses the left one. After 40 frames a tap on the other item wins and the
    // hand's own choice is dropped, but a tap beside the items, or 10 points from the hand on the
    // same item, leaves the choice to the hand.
    const struct {
        int frames;  ///< how many frames the hand has rested on the left item before the tap
        Point tapped;
        MenuItem *chosen, *chosenByTheHand;
    } cases[] = {{5, kOnRight, nullptr, left},
                 {40, kOnRight, right, nullptr},
                 {40, kBeside, nullptr, left},
                 {40, kSameThumb, nullptr, left}};
    for (const auto& [rested, tapped, expected, later] : cases) {
        SCOPED_TRACE(tapped.x);
        touches.touchBegan(1, kOnLeft);
        frames(rested);
        tap(tapped);
        EXPECT_EQ(std::exchange(chosen, nullptr), expected);
        touches.touchEnded(1, kOnLeft);
        EXPECT_EQ(std::exchange(chosen, nullptr), later);
    }
}

TEST_F(MenuTest, AToggleSwitchesBeforeItsHandlerRuns) {
    int seen = -1;
    const auto picture = [] { return Sprite::createWithTexture(nullptr, {0, 0, 50, 50}); };
    auto *off = picture(), *on = picture();
    auto* toggle = MenuItemToggle::create(
        {off, on}, [&](MenuItem* sender) { seen = static_cast<MenuItemToggle*>(sender)->getSelectedIndex(); });
    scene().addChild(Menu::create({toggle}));
    tap({320, 480});
    // The handler already sees the new index 1; the second tap wraps round to 0.
    EXPECT_EQ(seen, 1);
    EXPECT_TRUE(on->isVisible() && !off->isVisible());
    tap({320, 480});
    EXPECT_EQ(seen, 0);
}
