#pragma once

#include "host/driver/SceneTree.h"

#include <gtest/gtest.h>

#include <cmath>
#include <iostream>
#include <map>
#include <string>
#include <thread>
#include <utility>

/// Prints what is on the screen after each failed check, as long as it exists: a check such as `shows("离开")` says
/// only what is missing. Costs nothing while all checks pass.
class ScreenReport : public testing::EmptyTestEventListener {
public:
    ScreenReport() { testing::UnitTest::GetInstance()->listeners().Append(this); }
    ~ScreenReport() override { testing::UnitTest::GetInstance()->listeners().Release(this); }
    ScreenReport(const ScreenReport&) = delete;
    ScreenReport& operator=(const ScreenReport&) = delete;

private:
    void OnTestPartResult(const testing::TestPartResult& result) override {
        // The practice server's threads may check something, too, but must not touch the scene.
        if (!result.failed() || std::this_thread::get_id() != thread_) return;
        const std::string now = describe();
        if (now == last_) return;
        std::cout << "On the screen (what is covered in brackets):\n" << now << std::flush;
        last_ = now;
    }

    /// All texts and pictures, in lines from the top.
    static std::string describe() {
        std::map<long, std::multimap<float, std::string>> lines;
        for (const host::VisibleThing& each : host::listVisible()) {
            if (each.name.empty()) continue;
            lines[-std::lround(each.centre.y)].emplace(each.centre.x,
                                                       each.isCovered ? '(' + each.name + ')' : each.name);
        }
        std::string text;
        for (const auto& [height, line] : lines) {
            const char* separator = "    ";
            for (const auto& [place, name] : line) text += std::exchange(separator, " | ") + name;
            text += '\n';
        }
        return text;
    }

    const std::thread::id thread_ = std::this_thread::get_id();
    std::string last_;
};
