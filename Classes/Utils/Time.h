#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

/// Milliseconds since 1970 in UTC, from the phone's clock. The player may set that clock at any time.
std::int64_t currentTimeMillis();

// --- The game's clock, for durations and deadlines: nobody can set it, and it goes on while the phone sleeps.
std::int64_t getTimeMillis();
std::int64_t getTimeSeconds();
/// The time that the game's clock will show in `seconds` seconds, in milliseconds.
std::int64_t deadlineMillis(int seconds);
/// Milliseconds from `start` to `end`.
int timeSpan(std::int64_t start, std::int64_t end);

// --- Texts for a number of seconds.
/// Returns the word for a unit of time in the player's language. The units are 1: day, 2: hour, 3: minute, 4: second.
using TimeUnitWords = std::function<std::string(int unit)>;
/// Sets the function that returns the words for units. Without it, the words are empty.
void setTimeUnitWords(TimeUnitWords words);

/// The duration with the words for its units and two digits for each number. It begins with the largest unit that isn't
/// 0, but always contains minutes and seconds.
std::string formatDuration(int seconds);
/// Only the two largest units of the duration, such as days and hours, put into the "%s" of `format`. Units that are 0
/// are left out.
std::string formatDurationShort(std::string_view format, int seconds);
/// Only the two largest units of the duration, with the letters D, H, M and S: "1H2M". Units that are 0 are left out.
std::string formatDurationLetters(int seconds);
/// The duration as "hh:mm:ss"; whole days are left out.
std::string formatClock(int seconds);
