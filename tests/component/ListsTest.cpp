/*
 * Drives lists, menus, progress bars, the bulletin strip and covering layers with touches and
 * time, and checks what they report and show. Buttons placed behind or beside a control count
 * their presses, which tells where a touch ended up. Many tests wait 0.6 s between taps, because a
 * tap soon after another one can be ignored on purpose. Tests that measure long times take over
 * the clock and have to give it back, and those that change the bulletins clear the shared user
 * data at the end.
 */
#include "Component/Buttons.h"
#include "Component/MarkLayer.h"
#include "Component/RZListSelSprite.h"
#include "Component/RZProgressBar.h"
#include "Component/RZRadioMenu.h"
#include "Component/RZRunningSprite.h"
#include "Component/RZScrollPanel.h"
#include "Component/RowList.h"
#include "Data/Tips.h"
#include "Protocol/BulletinResponse.h"
#include "UserData/Announcements.h"
#include "UserData/RZUserData.h"
#include "Utils/Time.h"
#include "Views/framework/RZGMessageMarkLayer.h"
#include "engine/base/Clock.h"
#include "host/driver/SceneTree.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Hear.h"
#include "tests/support/Nodes.h"
#include "tests/support/Wait.h"

#include <set>

using namespace engine;

using ListsTest = ComponentTest;

namespace {

/// A drop-down list of ten entries, and the button below it that opens and closes it.
class DropDownTest : public ComponentTest {
protected:
    // The entry's place is the middle of a row when the list is scrolled to its end.
    static constexpr Point kButton{320, 60}, kEntry{320, 342};

    // Opens the list with a tap on its button, as a player would, and waits until the next tap
    // counts. Each test so starts with an open list.
    DropDownTest() {
        place(createStrokeButton({.stretch = 3}, {&scene(), [this] { toggle(); }}), kButton);
        tap(kButton);
        seconds(0.6f);
    }

    // The tag on the scene is the only record of whether the list is open. Choosing an entry calls
    // this too, so a choice closes the list.
    void toggle() {
        if (isOpen()) return scene().removeChildByTag(RZListSelSprite::kTag);
        std::vector<RZSelData> entries;
        for (int i = 0; i < 10; ++i) entries.push_back({.value = i, .text = "x"});
        place(RZListSelSprite::createWithData(entries,
                                              [this](const RZSelData& entry) {
                                                  chosen = entry.value;
                                                  toggle();
                                              }),
              {320, 120});
    }
    bool isOpen() { return scene().getChildByTag(RZListSelSprite::kTag) != nullptr; }

    // Stays -1 until an entry is chosen, since 0 is a valid value.
    int chosen = -1;
};

}  // namespace

TEST_F(DropDownTest, EveryEntryCanBeReachedAndTapped) {
    // Ten drags of 300 points are far more than the ten rows of 81 points, so the list is surely
    // at its end.
    for (int i = 0; i < 10; ++i) {
        drag({320, 200}, {320, 500});
        seconds(0.3f);
        release({320, 500});
    }
    seconds(1);
    EXPECT_TRUE(isOpen() && chosen == -1) << "scrolling has closed the list or chosen an entry";
    int presses = 0;
    // Puts a button behind each of the two places tapped below, to notice a touch that falls
    // through the list.
    for (const float y : {180, 342}) {
        auto* below = place(createStrokeButton({}, {&scene(), [&] { ++presses; }}), {320, y});
        below->setZOrder(-1);
    }
    // The two rows at the end are blank.
    tap({320, 180});
    EXPECT_EQ(chosen, -1);
    // Two rows of 81 points above the lowest one, past the blank rows, lies the last entry.
    tap({320, 180 + 2 * 81});
    EXPECT_EQ(chosen, 9);
    EXPECT_EQ(presses, 0) << "what lies below the list was pressed";
    EXPECT_FALSE(isOpen());
}

TEST_F(DropDownTest, ATouchOnTheListsEdgeReachesTheButtonBehindIt) {
    int presses = 0;
    // Close to the list's left edge, where a touch neither chooses nor closes.
    constexpr Point kRim{45, 300};
    auto* button = createStrokeButton({}, {&scene(), [&] { ++presses; }});
    button->setZOrder(-1);
    place(button, kRim);
    tap(kRim);
    frames(2);
    EXPECT_EQ(presses, 1);
    EXPECT_TRUE(isOpen());
}

TEST_F(DropDownTest, ATouchBesideTheListClosesItAndStillPressesAButton) {
    int presses = 0;
    const Point other{80, 900};
    place(createStrokeButton({}, {&scene(), [&] { ++presses; }}), other)->setZOrder(-1);
    // One tap has to do both: close the list and press the button under the finger.
    tap(other);
    seconds(0.2f);
    EXPECT_EQ(presses, 1);
    EXPECT_FALSE(isOpen());

    tap(kButton);
    EXPECT_TRUE(isOpen());
    seconds(0.6f);
    // This button lies beside the list, so the touch could close the list first, and the button's
    // own toggle would then open it again.
    tap(kButton);
    seconds(0.2f);
    EXPECT_FALSE(isOpen()) << "the button has opened the list again instead of closing it";
}

TEST_F(DropDownTest, ATapJustAfterTheListHasClosedPressesNoButtonBehindIt) {
    int presses = 0;
    auto* below = place(createStrokeButton({}, {&scene(), [&] { ++presses; }}), kEntry);
    below->setZOrder(-1);
    // Lies beside the list at the right edge of the screen, so it closes the list.
    tap({636, 300});
    seconds(0.2f);
    EXPECT_FALSE(isOpen());
    tap(kEntry);
    // For a moment after closing, a tap where the list was is swallowed. The player may have aimed
    // at an entry. After another 0.6 s the same tap counts.
    EXPECT_EQ(presses, 0);
    seconds(0.6f);
    tap(kEntry);
    EXPECT_EQ(presses, 1);
}

TEST_F(DropDownTest, ATapJustAfterTheListHasClosedReachesANewPopup) {
    int presses = 0;
    tap({636, 300});
    seconds(0.2f);
    constexpr int kPopupOrder = 300;
    // The popup is in front of whatever swallows the tap, so it gets the tap at once.
    place(createStrokeButton({}, {&scene(), [&] { ++presses; }}), kEntry)->setZOrder(kPopupOrder);
    tap(kEntry);
    EXPECT_EQ(presses, 1);
}

TEST_F(DropDownTest, ATouchOfThePalmDoesntPreventAChoice) {
    constexpr Point kPalm{636, 300};
    // `palmLeaves` is the frame in which the palm leaves the screen. The thumb touches from the 4th to the 9th frame.
    for (const int palmLeaves : {2, 6, 12}) {
        SCOPED_TRACE(palmLeaves);
        chosen = -1;
        for (int frame = 0; frame <= 12; ++frame) {
            if (frame == 0) touches.touchBegan(1, kPalm);
            if (frame == 4) press(kEntry);
            if (frame == 9) {
                // The palm's touch beside the list must not have closed it yet, even if it ended
                // seven frames ago.
                EXPECT_TRUE(isOpen());
                release(kEntry);
            }
            if (frame == palmLeaves) touches.touchEnded(1, kPalm);
            frames(1);
        }
        // Which entry was hit doesn't matter here, only that there was a choice.
        EXPECT_GE(chosen, 0);
        seconds(0.6f);
        EXPECT_FALSE(isOpen());
        // Opens the list again for the next case.
        toggle();
    }
}

TEST_F(ListsTest, ATapBesideAButtonDoesntBlockTheNextTap) {
    int presses = 0;
    auto* list =
        place(RowList::create({300, 200}, 100,
                              [&](const Layout& row, int) {
                                  row.add(createStrokeButton({}, {&scene(), [&] { ++presses; }}), {0.5f, 0.5f});
                              }),
              {100, 100});
    list->show(2);
    const auto* button = findNode<RZControlButton>();
    ASSERT_TRUE(button);
    const Point middle = middleOf(*button);
    const float edge = button->getContentSize().width / 2;
    // The first tap lands 3 points outside the button and the second 10 points inside it, 0.2 s
    // later. Only a real press may start the time in which further taps are ignored.
    tap(middle + Point{edge + 3, 0});
    seconds(0.2f);
    tap(middle + Point{edge - 10, 0});
    EXPECT_EQ(presses, 1) << "a tap beside the button blocked the next tap";
}

TEST_F(ListsTest, StoppingAGlidingListPressesNoButton) {
    int presses = 0;
    // Each button is as large as its row.
    auto* list =
        place(RowList::create(
                  {300, 400}, 100,
                  [&](const Layout& row, int) {
                      row.add(createStrokeButton({.size = {300, 100}}, {&scene(), [&] { ++presses; }}), {0.5f, 0.5f});
                  }),
              {100, 100});
    list->show(60);
    drag({250, 150}, {250, 450});
    release({250, 450});
    seconds(0.2f);
    // The first tap only stops the list. The second one hits a list at rest and presses.
    for (const int expected : {0, 1}) {
        EXPECT_EQ(list->isGliding(), expected == 0);
        tap({250, 300});
        EXPECT_EQ(presses, expected);
        seconds(0.6f);
    }

    // A short drag of 20 points gives a slow glide. After six frames the list still moves, but so
    // little that a tap is meant for the button.
    drag({250, 150}, {250, 170});
    release({250, 170});
    frames(6);
    ASSERT_TRUE(list->isGliding());
    tap({250, 400});
    EXPECT_EQ(presses, 2) << "the button ignored a tap, though the list had almost stopped";
}

TEST_F(ListsTest, ARadioMenuChoosesTheItemThatTheFingerLastMovedOver) {
    constexpr Point kA{100, 500}, kB{300, 500}, kC{500, 500}, kNowhere{300, 100};
    int ran = 0;
    std::vector<MenuItem*> items;
    for (const Point at : {kA, kB, kC}) {
        MenuItem* item = createObject<MenuItem>([&ran](MenuItem* sender) { ran = sender->getTag(); });
        item->setTag(static_cast<int>(items.size()) + 1);
        item->setContentSize({100, 100});
        // Moves each item by half its size, so that the touched points are the middles of the
        // items.
        item->setPosition(at - Point{50, 50});
        items.push_back(item);
    }
    auto* menu = place(RZRadioMenu::create(items), {0, 0});

    // Every case starts with item 2 chosen. Choosing it again still runs its action. The last item
    // that the finger moved over counts, even if it is released elsewhere; a release on another
    // item without a move chooses nothing; and a finger may leave an item and come back.
    const struct {
        Point from, over, to;
        bool moves;
        int ran, chosen;
    } cases[] = {{kB, {}, kB, false, 2, 2},
                 {kA, kC, kNowhere, true, 3, 3},
                 {kA, {}, kC, false, 0, 2},
                 {kA, kNowhere, kA, true, 1, 1}};
    for (const auto& [from, over, to, moves, expectedRun, chosen] : cases) {
        menu->setSelectedItem(items[1]);
        ran = 0;
        press(from);
        if (moves) move(over);
        release(to);
        EXPECT_EQ(ran, expectedRun);
        for (const MenuItem* item : items) EXPECT_EQ(item->isSelected(), item->getTag() == chosen);
    }

    menu->setSelectedItem(items[1]);
    ran = 0;
    press(kA);
    // A cancelled touch and a dropped one both restore the earlier choice without running an
    // action.
    touches.touchCancelled(0, kA);
    EXPECT_TRUE(ran == 0 && items[1]->isSelected() && !items[0]->isSelected());
    press(kA);
    menu->dropTouch();
    EXPECT_TRUE(ran == 0 && items[1]->isSelected() && !items[0]->isSelected())
        << "an item was chosen, though the finger had begun to scroll";
}

TEST_F(ListsTest, AProgressBarFillsDuringTheRemainingTime) {
    int fills = 0;
    auto* bar = place(RZProgressBar::create("xp_bg", "xp_bar", true, [&] { ++fills; }));
    bar->setMaxTimes(1);
    // The first fill takes the 0.2 s that remain, and the second the whole 0.6 s. With one repeat
    // the bar fills twice and then hides.
    bar->setAnimationDuration(0.2f, 0.6f);
    bar->startAnimation();
    // Runs frames until the bar has filled this often and returns the real milliseconds it took.
    // The checks set only a lower limit, with 10 ms to spare, because a slow machine may take
    // longer.
    const auto millisTo = [&](int count) {
        const std::int64_t start = getTimeMillis();
        EXPECT_TRUE(waitUntil([&] {
            frames(1);
            return fills == count;
        }));
        return getTimeMillis() - start;
    };
    EXPECT_GE(millisTo(1), 190);
    EXPECT_TRUE(bar->isVisible());
    EXPECT_GE(millisTo(2), 590) << "the bar took less than the whole time to fill again";
    EXPECT_FALSE(bar->isVisible());
}

TEST_F(ListsTest, ProgressBarsStayExactOverManyHours) {
    Clock::takeOver();
    auto* bar = place(RZProgressBar::create("xp_bg", "xp_bar", true));
    bar->setAnimationDuration(3600, 36'000);
    bar->startAnimation();
    for (int i = 0; i < 6000; ++i) {
        // Moves the clock by 16 ms a frame, 96 s in all. A bar that counted 6000 frames at 60 a
        // second would be at 100 s and show the wrong time.
        Clock::advance(std::chrono::milliseconds(16));
        frames(1);
    }
    Clock::giveBack();
    const std::string left = findNode<engine::BitmapLabel>()->getString();
    // The second value allows for rounding up a started second.
    EXPECT_TRUE(left == formatDurationLetters(3600 - 96) || left == formatDurationLetters(3600 - 96 + 1)) << left;
}

TEST_F(ListsTest, AProgressBarGrowsInSteps) {
    struct Case {
        float seconds, value;
        int steps;  ///< within six seconds
    };
    // A step of 0.01 of 60 s takes 0.6 s, so there are 10 in six seconds, and half the step gives
    // 20. At 600 s the same step would take 6 s, but the bar still has to move 10 times.
    for (const auto& [length, value, steps] : {Case{60, 0.01f, 10}, {60, 0.005f, 20}, {600, 0.01f, 10}}) {
        Clock::takeOver();
        auto* bar = place(RZProgressBar::create("xp_bg", "xp_bar", false));
        bar->setProgressValue(value);
        bar->setAnimationDuration(length, length);
        bar->startAnimation();
        std::set<float> seen;
        // Five frames more than six seconds, so that the last step falls inside.
        for (int i = 0; i < 60 * 6 + 5; ++i) {
            Clock::advance(std::chrono::microseconds(16'667));
            frames(1);
            seen.insert(findNode<ProgressTimer>()->getPercentage());
        }
        Clock::giveBack();
        // The value at the start is in the set too, hence one more than the steps.
        EXPECT_EQ(seen.size(), steps + 1u) << length << " s, " << value;
        // The next case searches the scene for a bar and must not find this one.
        bar->removeFromParent();
    }
}

TEST_F(ListsTest, ABulletinDisappearsOnceItWasShownAndHasExpired) {
    auto& news = RZ::announcements().bulletins;
    news.clear();
    // Each pair is a level and an age in milliseconds. Levels 0 and 1 have a younger and an older
    // bulletin; levels 2 and 3 stay although they are a minute old.
    const std::pair<int, int> levelsAndAges[] = {{0, 1000},   {0, 8000},   {1, 30'000}, {1, 37'000},
                                                 {2, 60'000}, {3, 60'000}, {3, 60'000}};
    for (const auto& [level, age] : levelsAndAges) {
        news.push_back(RZBulletinUserData::create());
        news.back()->description = "x";
        news.back()->level = level;
        news.back()->lifeTime = getTimeMillis() - age;
    }
    auto* strip = place(RZRunningSprite::create(400));
    seconds(1.9f);
    const auto levels = [&] {
        std::string all;
        for (const auto& each : news) all += std::to_string(each->level);
        return all;
    };
    EXPECT_EQ(levels(), "0011233") << "a bulletin disappeared before the player could see it";
    seconds(0.2f);
    // After two seconds on screen the bulletins aged 8 s and 37 s are gone.
    ASSERT_EQ(levels(), "01233");
    EXPECT_EQ(news[3]->description, "x");
    // Of the two bulletins of level 3, only the second one has had its text replaced.
    EXPECT_NE(news[4]->description, "x");
    news.insert(news.begin(), RZBulletinUserData::create());
    news.front()->description = "fire";
    // Old enough to expire, but not shown yet, so it still has to appear.
    news.front()->lifeTime = getTimeMillis() - 8000;
    seconds(0.1f);
    const auto isShown = [] { return host::findLabel([](const std::string& text) { return text == "fire"; }); };
    EXPECT_TRUE(isShown()) << "the new bulletin doesn't show at once";
    strip->removeFromParent();
    // A new strip starts without what the old one had shown, and must leave out the bulletin that
    // has expired by now.
    place(RZRunningSprite::create(400));
    EXPECT_FALSE(isShown()) << "an expired bulletin is shown again";

    RZ::BulletinResponse often;
    often.content = "x";
    // The clock stands still while taken over. So each lap runs a second of frames for the
    // movement and moves the clock by a second for the ages.
    Clock::takeOver();
    for (int i = 0; i < 15; ++i) {
        hear(often);
        seconds(1);
        Clock::advance(std::chrono::seconds(1));
    }
    Clock::giveBack();
    // A bulletin arrives every second. If each arrival started the strip again, all 15 would still
    // be there.
    EXPECT_LT(std::ranges::count(news, 0, &RZBulletinUserData::level), 10) << "the strip never gets to its end";
    RZ::RZUserData::clearSharedInstance();
}

TEST_F(ListsTest, ABulletinRunsInOneLine) {
    auto& news = RZ::announcements().bulletins;
    news = {RZBulletinUserData::create()};
    news.front()->description = "new oil\r\nat the gate\ntonight";
    place(RZRunningSprite::create(400));
    // A line break becomes a single space, also when it consists of two characters.
    EXPECT_TRUE(host::findLabel([](const std::string& text) { return text == "new oil at the gate tonight"; }));
    RZ::RZUserData::clearSharedInstance();
}

TEST_F(ListsTest, ALongBulletinIsSplitIntoSeveralPictures) {
    constexpr int kLargestPicture = 4096;
    auto& news = RZ::announcements().bulletins;
    news = {RZBulletinUserData::create()};
    std::string seen;
    for (int i = 0; i < 300; ++i) news.front()->description += "奖励" + std::to_string(i);
    place(RZRunningSprite::create(400));
    // The condition is always false, so the search visits every label. It collects their texts in
    // order, which shows that no piece is lost or doubled at a cut.
    findNode<Label>(scene(), [&](const Label& label) {
        seen += label.getString();
        EXPECT_LE(label.getContentSize().width, kLargestPicture);
        return false;
    });
    EXPECT_EQ(seen, news.front()->description);
    RZ::RZUserData::clearSharedInstance();
}

TEST_F(ListsTest, ADarkeningLayerTakesEveryTouchUntilItIsRemoved) {
    struct Listener : Layer {
        // Counts the touch and claims it with the same expression, which is true from the first
        // touch on.
        bool onTouchBegan(Touch&) override { return ++touches > 0; }
        int touches = 0;
    };
    auto* mark = place(MarkLayer::createMarkLayer(kBlack, 120), {0, 0});
    // Added after the mark, so by order alone it would get the touch first.
    auto* listener = place(createObject<Listener>(), {0, 0});
    listener->setTouchEnabled(true);
    tap({320, 480});
    EXPECT_EQ(listener->touches, 0) << "what was added after the layer stands in front of it";
    mark->removeFromParent();
    auto* veil = place(RZGMessageMarkLayer::create(), {0, 0});
    tap({320, 480});
    EXPECT_EQ(listener->touches, 0);
    veil->removeFromParent();
    tap({320, 480});
    EXPECT_EQ(listener->touches, 1);
}

TEST_F(ListsTest, AScrollPanelStaysWithinItsBounds) {
    auto* panel = place(RZScrollPanel::create(Size{200, 100}), {300, 400});
    panel->setBoundRect({});
    // Without bounds to move in, the panel stays where it was placed.
    EXPECT_EQ(panel->boundLayerPos({9999, -9999}), (Point{300, 400}));
    panel->setBoundRect({100, -150, 400, 250});
    // Targets far outside are held at the nearest corner of the allowed area, which reaches from
    // {150,200} to {450,450}.
    EXPECT_EQ(panel->boundLayerPos({9999, 9999}), (Point{450, 450}));
    EXPECT_EQ(panel->boundLayerPos({-9999, -9999}), (Point{150, 200}));
}
