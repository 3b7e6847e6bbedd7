/*
 * Formats log lines and writes them to the sink, or to the standard error with the time in front.
 * The printf-style functions build the whole text first and pass it to `logText`, where a lock
 * guards both the writing and the exchange of the sink.
 */
#include "engine/base/Log.h"

#include "engine/base/Clock.h"

#include <time.h>

#include <chrono>
#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <vector>

namespace engine {

namespace {
struct Sink {
    std::mutex lock;
    std::function<void(std::string_view)> write;
};

// Never destroyed: worker threads may log until the process is gone.
Sink& sink() {
    static auto* instance = new Sink;
    return *instance;
}

void writeWithTime(std::string_view line) {
    using namespace std::chrono;
    // This clock follows the host while one controls the time. Both values below come from this
    // one reading, so seconds and milliseconds fit together.
    const auto now = floor<milliseconds>(Clock::timeOfDay());
    const std::time_t seconds = system_clock::to_time_t(floor<std::chrono::seconds>(now));
    std::tm local{};
    ::localtime_r(&seconds, &local);
    char date[32];
    std::strftime(date, sizeof date, "%m-%d %H:%M:%S", &local);
    std::fprintf(stderr, "%s.%03d %.*s\n", date, static_cast<int>(now.time_since_epoch().count() % 1000),
                 static_cast<int>(line.size()), line.data());
}

void logFormatted(const char* format, va_list arguments) {
    va_list measuring;
    // Measuring uses up the argument list, so it works on a copy, and the original remains for the
    // real formatting.
    va_copy(measuring, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, measuring);
    va_end(measuring);
    if (length < 0) return;
    // One more for the null that `vsnprintf` writes at the end; it isn't passed on to the log.
    std::vector<char> text(static_cast<std::size_t>(length) + 1);
    std::vsnprintf(text.data(), text.size(), format, arguments);
    logText({text.data(), static_cast<std::size_t>(length)});
}
}  // namespace

void log(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    logFormatted(format, arguments);
    va_end(arguments);
}

void logDetail([[maybe_unused]] const char* format, ...) {
#ifndef NDEBUG
    va_list arguments;
    va_start(arguments, format);
    logFormatted(format, arguments);
    va_end(arguments);
#endif
}

void logText(std::string_view line) {
    // Held during the whole write, so lines from several threads don't mix. A sink that logs would
    // lock this mutex a second time.
    std::lock_guard guard(sink().lock);
    if (sink().write) {
        sink().write(line);
    } else {
        writeWithTime(line);
    }
}

void assertFailed(std::string_view text, std::source_location where) {
    // A string_view needn't end with a null, so its length is passed along.
    log("Assert failed: %.*s (%s, %s:%u)", static_cast<int>(text.size()), text.data(), where.file_name(),
        where.function_name(), where.line());
}

void setLogSink(std::function<void(std::string_view)> write) {
    std::lock_guard guard(sink().lock);
    sink().write = std::move(write);
}

}  // namespace engine
