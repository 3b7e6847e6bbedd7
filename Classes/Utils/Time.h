#pragma once

#include <cstdint>

/// Milliseconds since 1970 in UTC, from the phone's clock. The player may set that clock at any time.
std::int64_t currentTimeMillis();

// --- The game's clock, for durations and deadlines: nobody can set it, and it goes on while the phone sleeps.
std::int64_t getTimeMillis();
std::int64_t getTimeSeconds();
/// The time that the game's clock will show in `seconds` seconds, in milliseconds.
std::int64_t deadlineMillis(int seconds);
/// Milliseconds from `start` to `end`.
int timeSpan(std::int64_t start, std::int64_t end);
