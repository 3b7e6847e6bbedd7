#pragma once

#include "engine/base/Log.h"

#include <mutex>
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

private:
    mutable std::mutex lock_;  // the practice server's threads write to the log, too
    std::string text_;
};
