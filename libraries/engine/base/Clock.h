#pragma once

#include <chrono>

namespace engine {

/// The clock for everything in the game's process. It shows the machine's time, unless a host takes it over to play
/// faster or slower. Usable from any thread.
class Clock {
public:
    using duration = std::chrono::nanoseconds;
    using rep = duration::rep;
    using period = duration::period;
    using time_point = std::chrono::time_point<Clock>;
    static constexpr bool is_steady = true;

    /// For measuring how long something takes. The player can't change this time, and it goes on while the phone
    /// sleeps.
    static time_point now();
    /// How long the machine has been awake. Use this for the timeout of something that can't arrive while the machine
    /// sleeps, such as a server's answer.
    static duration timeAwake();
    /// Date and time, which the player may change at any moment.
    static std::chrono::system_clock::time_point timeOfDay();

    /// Stops the clock. From now on, only `advance` moves the time, until `giveBack` is called.
    static void takeOver();
    static void advance(duration passed);
    static void giveBack();
};

}  // namespace engine
