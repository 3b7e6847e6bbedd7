#pragma once

#include "engine/base/Log.h"

#include <mutex>
#include <set>
#include <string>
#include <string_view>

/// Collects the log's lines as long as it exists.
class LogLines {
public:
    LogLines() {
        engine::setLogSink([this](std::string_view line) {
            const std::lock_guard guard(lock_);
            text_.append(line) += '\n';
        });
    }
    ~LogLines() { engine::setLogSink({}); }
    std::string text() const {
        const std::lock_guard guard(lock_);
        return text_;
    }
    bool mention(std::string_view wanted) const { return text().find(wanted) != std::string::npos; }
    int count(std::string_view wanted) const {
        const std::string all = text();
        int found = 0;
        for (auto at = all.find(wanted); at != all.npos; at = all.find(wanted, at + 1)) ++found;
        return found;
    }
    /// Names of the frames that the game didn't find in any loaded sheet. Leaves out the empty name, which table rows
    /// without a picture have.
    std::set<std::string> missingFrames() const {
        constexpr std::string_view kLine = "No sprite frame ";
        const std::string all = text();
        std::set<std::string> names;
        for (auto at = all.find(kLine); at != all.npos; at = all.find(kLine, at)) {
            at += kLine.size();
            names.insert(all.substr(at, all.find('\n', at) - at));
        }
        names.erase("");
        return names;
    }

private:
    mutable std::mutex lock_;  // the practice server's threads write to the log, too
    std::string text_;
};
