#include "engine/base/Clock.h"

#include <time.h>

#include <atomic>

using std::chrono::steady_clock;
using std::chrono::system_clock;

namespace engine {

namespace {
std::atomic<bool> isTaken = false;
/// The time that `now` and `awake` give while a host has taken the clock over.
std::atomic<Clock::rep> taken = 0;
std::atomic<Clock::rep> fromThereToTimeOfDay = 0;

template <class Machine>
Clock::duration timeOf() {
    return std::chrono::duration_cast<Clock::duration>(Machine::now().time_since_epoch());
}

/// `steady_clock` stops while an Android phone sleeps.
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
    return time_point(isTaken ? duration(taken) : timeWithSleep());
}

Clock::duration Clock::awake() {
    return isTaken ? duration(taken) : timeOf<steady_clock>();
}

system_clock::time_point Clock::timeOfDay() {
    if (!isTaken) return system_clock::now();
    return system_clock::time_point(
        std::chrono::duration_cast<system_clock::duration>(duration(taken + fromThereToTimeOfDay)));
}

void Clock::takeOver() {
    taken = timeWithSleep().count();
    fromThereToTimeOfDay = (timeOf<system_clock>() - timeWithSleep()).count();
    isTaken = true;
}

void Clock::advance(duration passed) {
    taken += passed.count();
}

void Clock::giveBack() {
    isTaken = false;
}

}  // namespace engine
