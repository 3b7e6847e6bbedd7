/*
 * Checks the form of a log line, and that lines logged by several threads arrive whole.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include <regex>
#include <string>
#include <thread>
#include <vector>

namespace {

TEST(Log, LinesBeginWithTheTime) {
    testing::internal::CaptureStderr();
    engine::log("100%% of %s", "it");
    const std::string line = testing::internal::GetCapturedStderr();
    const std::regex wanted("\\d\\d-\\d\\d \\d\\d:\\d\\d:\\d\\d\\.\\d\\d\\d 100% of it\n");
    EXPECT_TRUE(std::regex_match(line, wanted)) << line;
}

TEST(Log, LinesFromSeveralThreadsDontMix) {
    std::vector<std::string> lines;
    // The sink fills a vector without a lock, so the log must call it for one thread at a time.
    engine::setLogSink([&](std::string_view line) { lines.emplace_back(line); });
    {
        // The threads are joined at the end of this block, before the sink goes.
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i) {
            threads.emplace_back([] {
                for (int line = 0; line < 500; ++line) engine::log("one line");
            });
        }
    }
    engine::setLogSink({});
    EXPECT_EQ(lines, std::vector<std::string>(2000, "one line"));
}

}  // namespace
