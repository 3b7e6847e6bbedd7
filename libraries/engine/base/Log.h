#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>

namespace engine {

/// Writes one line to the log. Usable from any thread.
void log(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// For frequent details, such as the bytes of a message: only debug builds write them.
void logDetail(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// Writes a text that needs no formatting: per-cent signs in it mean nothing.
void logText(std::string_view line);

/// Logs the failed expectation with its place; the program goes on.
void assertFailed(std::string_view text, std::source_location where = std::source_location::current());

/// Sends the log's lines to `sink` in place of the standard error, and without the time before each. An empty function
/// undoes that. `sink` gets one line at a time, from any thread, and must not log itself.
void setLogSink(std::function<void(std::string_view)> sink);

}  // namespace engine
