/*
 * Taps a count picker and a button with a cooldown, and compares their state with the number of
 * callbacks. Buttons are found by the name of their picture, and frames between the taps decide
 * whether a tap counts.
 */
#include "Component/RZControlSlider.h"
#include "Component/RZCoolingSprite.h"
#include "engine/controls/ControlSlider.h"
#include "engine/controls/Menu.h"
#include "host/driver/Targets.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Nodes.h"
#include "tests/support/Wait.h"

namespace {

class CountingTest : public ComponentTest {};

TEST_F(CountingTest, ACountCanBePickedByButtonsAndSlider) {
    int more = 0, fewer = 0, changes = 0;
    auto* picker = place(RZControlSlider::create(
        10, 3, [&] { ++more; }, [&] { ++fewer; }, [&] { ++changes; }));
    // A quarter of a second after opening, a tap must still be ignored.
    frames(15);
    tap(host::findTarget("number_max.png").value());
    EXPECT_EQ(more, 0) << "a double tap has opened it and added a piece";
    frames(25);
    EXPECT_EQ(picker->getCurr(), 3);
    EXPECT_EQ(changes, 0);

    picker->setCurrMin();
    EXPECT_EQ(picker->getCurr(), 1);
    picker->setCurrMax();
    EXPECT_EQ(picker->getCurr(), 10);
    picker->setMin(5);
    // The count is raised to the minimum of 5. The changes so far are 3 to 1, 1 to 10 and 10 to 5,
    // so setMin() alone reported none.
    picker->setCurr(2);
    EXPECT_EQ(picker->getCurr(), 5);
    EXPECT_EQ(changes, 3);

    const auto& slider = *findNode<engine::ControlSlider>();
    const engine::Point middle = middleOf(slider), quarter{slider.getContentSize().width / 4, 0};
    // Disabling locks the slider, but both buttons still call their functions.
    picker->setEnable(false);
    for (const char* button : {"number_max.png", "number_1.png"}) tap(host::findTarget(button).value());
    tap(middle);
    EXPECT_EQ(more, 1);
    EXPECT_EQ(fewer, 1);
    EXPECT_EQ(picker->getCurr(), 5);
    picker->setEnable(true);
    tap(middle + quarter);
    // The tap is at three quarters of the range from 5 to 10, which gives 8.75: the picker doesn't
    // round.
    EXPECT_FLOAT_EQ(picker->getCurr(), 5 + 5 * 0.75f);

    for (int taps = 0; taps < 4; ++taps) {
        frames(12);
        tap(host::findTarget("number_max.png").value());
    }
    EXPECT_EQ(more, 5) << "some of the quick taps didn't count";
}

TEST_F(CountingTest, AButtonWithACooldownIsDisabledForAWhileAfterEachClick) {
    int clicks = 0;
    auto* item = RZCoolingSprite::create(0.3f, "btn_home.png", "btn_home_sel.png", [&](RZCoolingSprite* sender) {
        ++clicks;
        // The cooldown may begin only after the callback.
        EXPECT_TRUE(sender->isEnabled());
    });
    place(engine::Menu::create({item}));
    frames(1);
    tap({320, 480});
    frames(1);
    // This tap falls into the 0.3 seconds of cooldown and must not count.
    tap({320, 480});
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(waitUntil([&] {
        frames(1);
        return item->isEnabled();
    }));
    tap({320, 480});
    EXPECT_EQ(clicks, 2);
}

}  // namespace
