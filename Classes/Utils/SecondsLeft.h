#pragma once

#include <cstdint>

/// A countdown in seconds. It also continues while the phone is locked, or while another page covers the countdown. It
/// is set and read like a number:
///
///     SecondsLeft rest = 60;
///     if (rest > 0) return showRest(rest);
class SecondsLeft {
public:
    SecondsLeft(std::int64_t seconds = 0);
    /// Stays at 1 for two seconds, and is 0 only when the time is surely over: the server may have rounded it down.
    operator int() const;
    /// Whether the server's countdown may be over already, although this one isn't. What ends with it mustn't be bought
    /// any more.
    bool isEnding() const { return *this == 1; }
    /// True at the first call after the countdown has ended, false at all other calls.
    bool hasJustEnded();

private:
    std::int64_t end_ = 0;  ///< when the countdown ends, in milliseconds of the game's clock; 0: no countdown
};
