/*
 * Checks the number displays: a label that rolls to a new value, a bar or row of symbols for
 * points out of a maximum, the gold sum in the top bar, and numbers that fly off and fade. Tests
 * that let time pass first put the node into the scene with `place` and then step the clock with
 * `frames` or `seconds`. `find` digs the label, sprite or timer out of the node tree, so that a
 * test can read what is shown. The tables of cases mix ordinary values with limits such as zero,
 * negative numbers and values near INT_MAX.
 */
#include "Component/RZFlyNumber.h"
#include "Component/RZPropNumber.h"
#include "Component/RZZoneTopBar.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "tests/component/ComponentTest.h"

#include <climits>
#include <cmath>

using engine::BitmapLabel;
using engine::Node;
using engine::ProgressTimer;

namespace {

/// The first child of a type, at any depth.
template <class T>
T* find(const Node* node) {
    // A child is tested before its own subtree, so of several matches the first in depth-first
    // order wins. The node passed in isn't tested itself, and nullptr means that nothing below it
    // matched.
    for (const auto& child : node->getChildren()) {
        if (auto* found = dynamic_cast<T*>(child.get())) return found;
        if (auto* found = find<T>(child.get())) return found;
    }
    return nullptr;
}

RZPropNumber* bar(int maxValue, RZPropNumberViewType type = kPropNumberBar) {
    return RZPropNumber::create("hp_bg.png", "hp_bar2.png", "", type, maxValue);
}

TEST(Numbers, ShowTheirMaximumOnlyWhenThereIsOne) {
    RZNumberSprite* number = RZNumberSprite::create(7);
    EXPECT_EQ(number->getString(), "7");
    number->setValue(35, 120);
    EXPECT_EQ(number->getString(), "35/120");
    number->setValue(35, 0);
    EXPECT_EQ(number->getString(), "35");
}

class NumbersTest : public ComponentTest {};

TEST_F(NumbersTest, ANumberRollsToItsNewValue) {
    struct Case {
        int delta, halfway;
    };
    for (const auto& [delta, halfway] : std::initializer_list<Case>{{25, 112}, {5000, 2650}, {-7, 97}, {0, 100}}) {
        RZNumberSprite* number = place(RZNumberSprite::create(100));
        number->changeCurValue(delta);
        frames(17);
        // The margin is 2% of the change: 100 points for 5000, but 0.5 for 25, 0.14 for -7 and
        // nothing for 0. The small changes must therefore show exactly the listed integer halfway.
        EXPECT_NEAR(number->getValue(), halfway, 0.02 * std::abs(delta)) << delta;
        frames(17);
        EXPECT_EQ(number->getValue(), 100 + delta);
    }
}

TEST_F(NumbersTest, ARollingNumberStopsWhenItGetsAnotherValue) {
    RZNumberSprite* number = place(RZNumberSprite::create(100));
    number->changeCurValue(500);
    seconds(0.2f);
    // This change arrives while 100 is still rolling to 600. The first roll is finished at once,
    // so the new one starts from 600 and no points of the first are lost.
    number->changeCurValue(10);
    EXPECT_EQ(number->getValue(), 600);
    // Setting a value has to end the running roll, or the next second of updates would overwrite
    // the 3.
    number->setValue(3, 9);
    seconds(1);
    EXPECT_EQ(number->getString(), "3/9");
    // INT_MAX - 5 + 100 doesn't fit an int, so the target has to stop at INT_MAX instead of
    // wrapping to a negative number.
    number->setValue(INT_MAX - 5);
    number->changeCurValue(100);
    seconds(1);
    EXPECT_EQ(number->getValue(), INT_MAX);
}

TEST_F(NumbersTest, TheLargestSumOfGoldLeavesItsIconVisible) {
    RZ::player().coin = INT_MAX;
    const Node* bar = place(RZZoneTopBar::create());
    const auto& shown = bar->getChildren();
    const auto sum = std::ranges::find_if(shown, [](const auto& child) {
        const auto* number = dynamic_cast<const BitmapLabel*>(child.get());
        return number && number->getString() == std::to_string(INT_MAX);
    });
    ASSERT_TRUE(sum != shown.end());
    // The label is taken to follow its icon directly in the list of children. Its left edge may
    // reach half a point into the icon, which leaves room for rounding.
    EXPECT_GE((*sum)->getBoundingBox().minX() + 0.5f, (*std::prev(sum))->getBoundingBox().maxX());
    RZ::RZUserData::clearSharedInstance();
}

TEST_F(NumbersTest, ABarIsFilledInWholePercents) {
    struct Case {
        int value, maxValue;
        float percentage;
    };
    // 3 of 7 is 42.86 and is cut to 42, not rounded. Values outside the range are held at 0 or
    // 100, and a maximum of 0 gives 0 instead of a division by zero. In the last case
    // 2'000'000'000 * 100 exceeds an int, so the calculation needs a wider type to arrive at 93.
    for (const auto& [value, maxValue, percentage] :
         std::initializer_list<Case>{{3, 7, 42}, {9, 7, 100}, {-1, 7, 0}, {5, 0, 0}, {2'000'000'000, INT_MAX, 93}}) {
        RZPropNumber* made = bar(maxValue);
        made->setValue(value);
        EXPECT_EQ(find<ProgressTimer>(made)->getPercentage(), percentage) << value << " of " << maxValue;
    }
}

TEST_F(NumbersTest, TheLabelOnABarShowsTheChosenValue) {
    RZPropNumber* made = place(bar(120));
    auto* number = find<RZNumberSprite>(made);
    EXPECT_TRUE(number->isVisible());
    EXPECT_EQ(number->getString(), "0");
    // A fresh bar shows its label. Setting a value hides it here, and it comes back when
    // setLabelType chooses what to show.
    made->setValue(35);
    EXPECT_FALSE(number->isVisible());

    const float width = made->getContentSize().width;
    // The missing points are 120 - 35 = 85. kPropNumberValue has to stay last, because the roll
    // after the loop expects the plain value.
    for (const auto& [type, text] : std::initializer_list<std::pair<RZPropNumberLabelType, std::string>>{
             {kPropNumberMissing, "85"}, {kPropNumberValueOfMax, "35/120"}, {kPropNumberValue, "35"}}) {
        made->setLabelType(type);
        EXPECT_TRUE(number->isVisible());
        EXPECT_EQ(number->getString(), text);
        const auto place = number->getBoundingBox();
        // Missing points end at 95% of the bar's width. The other two texts are centred: the gaps
        // on both sides are equal, so minX + maxX is the width.
        EXPECT_FLOAT_EQ(type == kPropNumberMissing ? place.maxX() / 0.95f : place.minX() + place.maxX(), width);
    }
    made->changeCurValue(-10);
    seconds(1);
    EXPECT_EQ(number->getString(), "25");
    made->setLabelType(kPropNumberMissing);
    // Without a maximum, 0 - 156 would be negative, so the label stops at 0. The bar recovers when
    // a maximum returns: 25 of 120 is 20.8, cut to 20.
    made->setValue(156, 0);
    EXPECT_EQ(number->getString(), "0") << "the label shows missing points, though the bar has no maximum";
    made->setValue(25, 120);
    EXPECT_EQ(find<ProgressTimer>(made)->getPercentage(), 20);
}

TEST_F(NumbersTest, ABarOfSymbolsShowsOneSymbolForEachPoint) {
    RZPropNumber* made = bar(5, kPropNumberPips);
    made->setValue(2);
    std::vector<float> places;
    int visible = 0;
    for (const auto& child : made->getChildren()) {
        // What remains after skipping the label counts as a symbol, so comparing `places` also
        // proves that there are five.
        if (dynamic_cast<RZNumberSprite*>(child.get())) continue;
        places.push_back(child->getPositionX());
        visible += child->isVisible();
    }
    // Five symbols share the width in equal cells, so a tenth of it is half a cell, and the
    // centres lie at its odd multiples. A width of 100 gives 10, 30, 50, 70 and 90.
    const float half = std::floor(made->getContentSize().width / 10);
    EXPECT_EQ(places, (std::vector{half, 3 * half, 5 * half, 7 * half, 9 * half}));
    EXPECT_EQ(visible, 2);
}

TEST_F(NumbersTest, FlyingNumbersShowAPlusOrAMinus) {
    struct Case {
        int value;
        bool withSign;
        std::string text;
    };
    // Of the signed cases just the value above 0 gets a plus, so 0 reads "-0". Without a sign, -25
    // loses its minus too. INT_MIN has no positive counterpart in an int, so its text can't come
    // from negating the value as an int.
    for (const auto& [value, withSign, text] : std::initializer_list<Case>{{25, true, "+25"},
                                                                           {-25, true, "-25"},
                                                                           {0, true, "-0"},
                                                                           {-25, false, "25"},
                                                                           {INT_MIN, true, "-2147483648"}}) {
        EXPECT_EQ(find<BitmapLabel>(RZFlyNumber::create(value, withSign))->getString(), text);
    }
}

TEST_F(NumbersTest, FlyingNumbersStandBesideOrOnTheirIcon) {
    RZFlyNumber* beside = RZFlyNumber::create("ico_exp.png", 25, true, kFlyNumberRise, {});
    // Font and text change after creation, and both can change the label's width. The two parts
    // must be laid out again for the label still to begin where the icon ends.
    beside->setFontName("fonts/impact.fnt");
    beside->setCurValueStr("+2500");
    EXPECT_FLOAT_EQ(find<engine::Sprite>(beside)->getBoundingBox().maxX(),
                    find<BitmapLabel>(beside)->getBoundingBox().minX());

    // The last argument is a fraction of the icon's size: {0.5, 0.25} puts the label at half its
    // width and a quarter of its height.
    RZFlyNumber* on = RZFlyNumber::create("ico_exp.png", 25, true, kFlyNumberOnIcon, {0.5f, 0.25f});
    const engine::Size icon = find<engine::Sprite>(on)->getContentSize();
    EXPECT_EQ(find<BitmapLabel>(on)->getPosition(), (engine::Point{icon.width / 2, icon.height / 4}));
}

TEST_F(NumbersTest, FlyingNumbersFadeAndDisappear) {
    struct Case {
        RZFlyNumberTypeEnum type;
        float halfFaded, gone;  // seconds
        engine::Point way;
    };
    for (const auto& [type, halfFaded, gone, way] :
         std::initializer_list<Case>{{kFlyNumberRise, 0.45f, 0.6f, {0, 35}},
                                     {kFlyNumberOnIcon, 0.8f, 1.0f, {20, 35}},
                                     {kFlyNumberDrift, 0.9f, 1.2f, {20, 50}},
                                     {kFlyNumberPop, 0.59f, 0.62f, {0, 0}}}) {
        // The reference keeps the number alive after it has left the scene, so that its parent can
        // still be asked for at the end.
        const engine::Ref<RZFlyNumber> number(place(RZFlyNumber::create("ico_exp.png", -5, true, type, {})));
        number->setNumberScale(2);
        number->startAnimation();
        seconds(halfFaded);
        // Half of the full opacity of 255, with a margin for the length of a frame.
        EXPECT_NEAR(find<BitmapLabel>(number.get())->getOpacity(), 127, 25) << type;
        const engine::Point moved = number->getPosition() - engine::Point{320, 480};
        EXPECT_NEAR(moved.x, way.x, 5) << type;
        EXPECT_NEAR(moved.y, way.y, 6) << type;
        // Both times count from the start of the animation, so this waits for the difference and
        // 0.1 s more. For kFlyNumberRise that is 0.6 - 0.45 + 0.1 = 0.25 s.
        seconds(gone - halfFaded + 0.1f);
        EXPECT_FALSE(number->getParent()) << type;
    }
}

}  // namespace
