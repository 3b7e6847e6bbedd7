#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

/// The time of day, in UTC since 1970. The player may set it at any time.
std::int64_t currentTimeMillis();

// --- The game's clock, for durations and deadlines: nobody can set it, and it goes on while the phone sleeps.
std::int64_t getTimeMillis();
std::int64_t getTimeSeconds();
/// The time on the game's clock `seconds` from now.
std::int64_t deadlineMillis(int seconds);
/// Milliseconds from `start` to `end`.
int timeSpan(std::int64_t start, std::int64_t end);

// --- Texts for a number of seconds.
/// The word for a unit in the player's language: 1 day, 2 hour, 3 minute, 4 second.
using TimeUnitWords = std::function<std::string(int unit)>;
/// Sets the function that gives the words. Until then, the words are empty.
void setTimeUnitWords(TimeUnitWords words);

/// All units from the largest that isn't 0 down to the seconds, with two digits each and the player's words. Minutes
/// and seconds always show.
std::string formatDuration(int seconds);
/// The largest unit and the one below it, put into the "%s" of `format`; empty units are left out.
std::string formatDurationShort(std::string_view format, int seconds);
/// The largest unit and the one below it, with the letters D, H, M and S: "1H2M".
std::string formatDurationLetters(int seconds);
/// "hh:mm:ss", without whole days.
std::string formatClock(int seconds);
