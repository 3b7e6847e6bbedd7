#pragma once

#include <cstdint>

/// Seconds that run down by the clock, also while the phone is locked or another page covers the one that shows them.
/// Set and read like a number:
///
///     SecondsLeft rest = 60;
///     if (rest > 0) return showRest(rest);
class SecondsLeft {
public:
    SecondsLeft(std::int64_t seconds = 0);
    /// A second that has begun counts: this is 0 only when all are over.
    operator int() const;
    /// True once after they have run out.
    bool takeEnd();

private:
    std::int64_t end_ = 0;  ///< in milliseconds; 0 for none
};
