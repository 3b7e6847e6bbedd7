#include "engine/base/Clock.h"

#include <time.h>

#include <atomic>

using std::chrono::steady_clock;
using std::chrono::system_clock;

namespace engine {

namespace {
std::atomic<bool> isTakenOver = false;
/// The time that `now` and `timeAwake` return while a host controls the clock.
std::atomic<Clock::rep> hostTime = 0;
std::atomic<Clock::rep> timeOfDayOffset = 0;

template <class Machine>
Clock::duration timeOf() {
    return std::chrono::duration_cast<Clock::duration>(Machine::now().time_since_epoch());
}

/// The time since the machine was started, including the time that it slept. `steady_clock` can't be used, because it
/// stops while an Android phone sleeps.
Clock::duration timeWithSleep() {
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t kClock = CLOCK_BOOTTIME;
#else
    constexpr clockid_t kClock = CLOCK_MONOTONIC;  // on other phones, this clock also goes on while they sleep
#endif
    timespec time{};
    clock_gettime(kClock, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}
}  // namespace

Clock::time_point Clock::now() {
    return time_point(isTakenOver ? duration(hostTime) : timeWithSleep());
}

Clock::duration Clock::timeAwake() {
    return isTakenOver ? duration(hostTime) : timeOf<steady_clock>();
}

system_clock::time_point Clock::timeOfDay() {
    if (!isTakenOver) return system_clock::now();
    return system_clock::time_point(
        std::chrono::duration_cast<system_clock::duration>(duration(hostTime + timeOfDayOffset)));
}

void Clock::takeOver() {
    hostTime = timeWithSleep().count();
    timeOfDayOffset = (timeOf<system_clock>() - timeWithSleep()).count();
    isTakenOver = true;
}

void Clock::advance(duration passed) {
    hostTime += passed.count();
}

void Clock::giveBack() {
    isTakenOver = false;
}

}  // namespace engine
