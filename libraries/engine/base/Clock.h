#pragma once

#include <chrono>

namespace engine {

/// The time that the game goes by, and whoever shares its process. It is the machine's, unless a host plays at a pace
/// of its own and takes it over. Usable from any thread.
class Clock {
public:
    using duration = std::chrono::nanoseconds;
    using rep = duration::rep;
    using period = duration::period;
    using time_point = std::chrono::time_point<Clock>;
    static constexpr bool is_steady = true;

    /// Nobody can set it, and it goes on while the phone sleeps.
    static time_point now();
    /// How long the machine has been awake: for waiting for what can't come while it sleeps.
    static duration awake();
    /// The player may set it at any time.
    static std::chrono::system_clock::time_point timeOfDay();

    /// Time stands still from now on, but for what `advance` adds.
    static void takeOver();
    static void advance(duration passed);
    static void giveBack();
};

}  // namespace engine
