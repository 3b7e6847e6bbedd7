#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

namespace RZ {

/// How many requests with this code the game has sent since it was started, from all screens together.
int countSent(std::int32_t code);

/// Tells the answers to the game's own requests from messages that the server sends without a request. Counts the
/// requests with certain codes, whoever sends them, and their answers. Earlier requests count as answered.
class SentRequests {
public:
    explicit SentRequests(std::vector<std::int32_t> codes) : codes_(std::move(codes)), answered_(count()) {}

    int count() const {
        int sent = 0;
        for (const std::int32_t code : codes_) sent += countSent(code);
        return sent;
    }
    int countAnswered() const { return answered_; }
    bool isAnyOpen() const { return answered_ < count(); }
    /// To be called for each message that may be an answer. Returns whether it is one.
    bool takeAnswer() {
        const bool isAnswer = isAnyOpen();
        if (isAnswer) ++answered_;
        return isAnswer;
    }
    /// Counts the first `count` requests as answered: their answers have come, or never will.
    void settle(int count) { answered_ = std::max(answered_, count); }

private:
    std::vector<std::int32_t> codes_;
    int answered_;
};

}  // namespace RZ
