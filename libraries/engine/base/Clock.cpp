#include "engine/base/Clock.h"

#include <atomic>

using std::chrono::steady_clock;
using std::chrono::system_clock;

namespace engine {

namespace {
std::atomic<bool> isTaken = false;
/// While the clock is taken over.
std::atomic<Clock::rep> taken = 0;
std::atomic<Clock::rep> fromThereToTimeOfDay = 0;

template <class Machine>
Clock::duration timeOf() {
    return std::chrono::duration_cast<Clock::duration>(Machine::now().time_since_epoch());
}
}  // namespace

Clock::time_point Clock::now() {
    return time_point(isTaken ? duration(taken) : timeOf<steady_clock>());
}

system_clock::time_point Clock::timeOfDay() {
    if (!isTaken) return system_clock::now();
    return system_clock::time_point(
        std::chrono::duration_cast<system_clock::duration>(duration(taken + fromThereToTimeOfDay)));
}

void Clock::takeOver() {
    taken = timeOf<steady_clock>().count();
    fromThereToTimeOfDay = (timeOf<system_clock>() - timeOf<steady_clock>()).count();
    isTaken = true;
}

void Clock::advance(duration passed) {
    taken += passed.count();
}

void Clock::giveBack() {
    isTaken = false;
}

}  // namespace engine
