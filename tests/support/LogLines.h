#pragma once

#include "engine/base/Log.h"

#include <string>
#include <string_view>

/// What is logged while it lives.
class LogLines {
public:
    LogLines() {
        engine::setLogSink([this](std::string_view line) { text_.append(line) += '\n'; });
    }
    ~LogLines() { engine::setLogSink({}); }
    const std::string& text() const { return text_; }
    bool mention(std::string_view text) const { return text_.find(text) != std::string::npos; }

private:
    std::string text_;
};
