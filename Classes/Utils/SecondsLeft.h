#pragma once

#include <cstdint>

/// A countdown in seconds. It goes by the game's clock, also while the phone is locked or another page covers the one
/// that shows it. Set and read like a number:
///
///     SecondsLeft rest = 60;
///     if (rest > 0) return showRest(rest);
class SecondsLeft {
public:
    SecondsLeft(std::int64_t seconds = 0);
    /// Rounded up, so that it is 0 only when the time is over.
    operator int() const;
    /// True at the first call after the countdown has ended, and false from then on.
    bool hasJustEnded();

private:
    std::int64_t end_ = 0;  ///< the moment on the game's clock in milliseconds; 0 without a countdown
};
