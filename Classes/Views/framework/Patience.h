#pragma once

#include "Utils/Backoff.h"

#include <memory>

// How many seconds to wait for an answer. A server that has just started again may need half a minute for each.
constexpr float kShortPatience = 5;     ///< usually
constexpr float kLongPatience = 20;     ///< if the player needs the answer even when it comes late
constexpr float kLongestPatience = 60;  ///< if he loses or pays something without the answer

/// How long to wait for the server's answers. A server that everybody enters at once may need longer than the first
/// wait. So each attempt without an answer makes the next wait about twice as long: otherwise no attempt would succeed.
class Patience {
public:
    explicit Patience(float firstSeconds = kLongPatience) : firstSeconds_(firstSeconds) {}

    float seconds() const { return seconds_; }
    void grow() { seconds_ = longerWaits_.next(); }
    void reset() { *this = Patience(firstSeconds_); }

private:
    static constexpr float kMostSeconds = 120;

    float firstSeconds_;
    float seconds_ = firstSeconds_;
    Backoff longerWaits_{2 * firstSeconds_, kMostSeconds};
};

/// For a screen that can't open without the answer, and doesn't offer to repeat the request.
inline std::shared_ptr<Patience> patienceWithoutRetry() {
    return std::make_shared<Patience>(50);
}
