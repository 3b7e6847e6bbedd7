/*
 * Checks two countdown widgets and a counter of seconds against the real clock. The widgets get a
 * deadline, and their labels change while frames run, so a check needs both real time and frames
 * to pass. To show that the counter doesn't depend on the time of day, the file replaces the clock
 * function for the whole program, and one test shifts the result by an hour.
 */
#include "Component/RZCountdownSprite.h"
#include "Utils/SecondsLeft.h"
#include "Utils/Time.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Wait.h"

#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <ctime>
#include <thread>

namespace {
/// Seconds by which the phone's clock is set ahead.
std::atomic<std::time_t> setAhead = 0;
}  // namespace

/// Replaces the system's function in this program, so that tests can change the phone's clock.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept {
    // Goes straight to the kernel, because a call of clock_gettime() would end up in this function
    // again.
    const long failure = syscall(SYS_clock_gettime, clock, time);
    // Only the time of day is shifted. Other clocks, such as the monotonic one, keep their real
    // values.
    if (clock == CLOCK_REALTIME) time->tv_sec += setAhead;
    return static_cast<int>(failure);
}

namespace {

class CountdownTest : public ComponentTest {
protected:
    /// The texts of the countdown's labels, in the sequence in which the labels were added.
    static std::string text(const engine::Node* countdown) {
        // Joins the labels with spaces and skips other children, so labels with "01" and "05" give
        // "01 05".
        std::string result;
        for (const auto& child : countdown->getChildren()) {
            const auto* label = dynamic_cast<engine::BitmapLabel*>(child.get());
            if (label) result += (result.empty() ? "" : " ") + label->getString();
        }
        return result;
    }
    // A negative number gives a deadline that has already passed.
    static std::int64_t deadlineIn(std::int64_t millis) { return getTimeMillis() + millis; }
};

TEST_F(CountdownTest, ShowsTheRemainingTime) {
    struct Case {
        std::int64_t millis;
        std::string letters, clock;
    };
    auto* countdown = place(RZCountdownSprite::create({200, 40}));
    auto* clock = place(RZTimeSprite::create({200, 68}));
    // The extra 500 milliseconds keep the expected second on show for a while. 3725.5 seconds are
    // 1 hour, 2 minutes and 5 seconds: the letters show the two largest units, the clock only
    // minutes and seconds. 700 milliseconds are rounded down to 0.
    for (const auto& [millis, letters, digits] :
         std::initializer_list<Case>{{65'500, "1M5S", "01 05"}, {3'725'500, "1H2M", "02 05"}, {700, "0s", "00 00"}}) {
        // The countdowns follow real time, so a slow machine may show a later value. Then the test starts them again.
        EXPECT_TRUE(waitUntil([&] {
            countdown->start(deadlineIn(millis));
            clock->start(deadlineIn(millis));
            seconds(0.2f);
            return text(countdown) == letters && text(clock) == digits && !countdown->isStop();
        })) << text(countdown)
            << ", " << text(clock);
    }
}

TEST_F(CountdownTest, ShowsAnotherTextInEachLabel) {
    for (const auto& [countdown, expected] :
         {std::pair{RZCountdownSprite::create({200, 40}), "soon"}, {RZTimeSprite::create({200, 68}), "soon soon"}}) {
        countdown->showString("soon");
        EXPECT_EQ(text(countdown), expected);
    }
}

TEST_F(CountdownTest, ACountdownReportsItsEndOnce) {
    int ends = 0;
    auto* countdown = place(RZCountdownSprite::create({}, [&ends] { ++ends; }));
    countdown->start(deadlineIn(-1));
    seconds(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(text(countdown), "0s");
    EXPECT_TRUE(countdown->isStop());
    // The countdown has already ended, so resuming it must not lead to a second report.
    countdown->pauseTimer();
    countdown->resumeTimer();
    seconds(1);
    EXPECT_EQ(ends, 1) << "the end was reported again after a pause";
    // This also silences later starts: the next deadline has passed already, yet the count stays
    // at 1.
    countdown->stopWithNoCallback();
    countdown->start(deadlineIn(-1));
    seconds(1);
    EXPECT_EQ(ends, 1);
}

TEST_F(CountdownTest, ACountdownMayRestartOrBeRemovedInItsCallback) {
    // Declared before the widget is created, because the callback refers to it and needs its value
    // only later.
    RZCountdownSprite* countdown = nullptr;
    int ends = 0;
    countdown = place(RZCountdownSprite::create({}, [&] {
        // The first two ends start the countdown again from within its own callback. The third
        // removes the widget while that callback is still running.
        if (++ends < 3) return countdown->start(deadlineIn(-1));
        countdown->removeFromParent();
    }));
    countdown->start(deadlineIn(-1));
    seconds(1);
    EXPECT_EQ(ends, 3);
}

TEST_F(CountdownTest, ACountdownStandsStillWhilePaused) {
    auto* countdown = place(RZCountdownSprite::create());
    countdown->start(deadlineIn(900));
    countdown->pauseTimer();
    EXPECT_TRUE(countdown->isPause() && countdown->isStop());
    // Sleeps longer than the 900 milliseconds that were left, so the deadline would pass if the
    // pause didn't hold it.
    std::this_thread::sleep_for(std::chrono::milliseconds(1000));
    seconds(1);
    EXPECT_EQ(text(countdown), "") << "it ticked during the pause";
    countdown->resumeTimer();
    EXPECT_FALSE(countdown->isStop());

    // Less than a second was left, so 60 more give between 60 and 61 seconds, shown as 1M. If the
    // pause had used up time, less than a minute would remain.
    countdown->appendTime(60);
    seconds(0.2f);
    EXPECT_EQ(text(countdown), "1M");

    countdown->pauseTimer();
    countdown->start(deadlineIn(5'500));
    EXPECT_TRUE(countdown->isPause() && countdown->isStop()) << "a new start has ended the pause";
    countdown->resumeTimer();
    EXPECT_FALSE(countdown->isStop());
}

TEST(SecondsLeft, CountDownEvenIfNobodyReadsThem) {
    SecondsLeft left = 1;
    EXPECT_EQ(left, 1);
    EXPECT_FALSE(left.hasJustEnded());
    // Nothing reads the counter during the sleep, so it can't rely on being called once a second.
    std::this_thread::sleep_for(std::chrono::milliseconds(1010));
    EXPECT_FALSE(left.hasJustEnded()) << "the server may have rounded 1.9 seconds down";
    std::this_thread::sleep_for(std::chrono::milliseconds(1000));
    EXPECT_EQ(left, 0);
    EXPECT_TRUE(left.hasJustEnded());
    EXPECT_FALSE(left.hasJustEnded()) << "the end was reported twice";
}

TEST(SecondsLeft, IgnoreChangesOfThePhonesClock) {
    constexpr std::time_t kHour = 3600;
    const std::int64_t timeOfDay = currentTimeMillis();
    const SecondsLeft left = 28;
    for (const std::time_t ahead : {-kHour, kHour}) {
        setAhead = ahead;
        // First proves that the shift works, since the next check would otherwise mean nothing.
        // The wide limits allow for a slow machine but are far below an hour.
        EXPECT_NEAR(static_cast<double>(currentTimeMillis() - timeOfDay), 1000.0 * static_cast<double>(ahead), 20'000);
        EXPECT_NEAR(left, 28, 20);
    }
    // The shift applies to the whole program, so it has to be undone for the tests that follow.
    setAhead = 0;
}

}  // namespace
