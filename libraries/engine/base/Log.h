#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>

namespace engine {

/// Writes one line to the log. Usable from any thread.
void log(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// The same for what happens all the time, such as the bytes of a message: only debug builds write it.
void logDetail(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// The same for a text that is ready, whatever per-cent signs it holds.
void logText(std::string_view line);

/// Logs the failed expectation with its place; the program goes on.
void assertFailed(std::string_view text, std::source_location where = std::source_location::current());

/// Where log lines go instead of the standard error, which puts the time before each; an empty function restores that.
/// It gets one line at a time, from any thread, and may not log itself.
void setLogSink(std::function<void(std::string_view)> sink);

}  // namespace engine
