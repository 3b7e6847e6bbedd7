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

/// Writes the text as it is: per-cent signs in it aren't placeholders.
void logText(std::string_view line);

/// Logs a failed assertion and its place in the code. The program continues.
void assertFailed(std::string_view text, std::source_location where = std::source_location::current());

/// Sends the log's lines to `sink` instead of the standard error, and without the time at their start. An empty
/// function restores the standard error. `sink` gets one line at a time, from any thread, and must not write to the log
/// itself.
void setLogSink(std::function<void(std::string_view)> sink);

}  // namespace engine
