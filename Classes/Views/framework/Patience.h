#pragma once

#include "Utils/Backoff.h"

/// How long to wait for the server's answers. A server that everybody enters at once may need longer than the first
/// wait. So each attempt without an answer makes the next wait about twice as long: otherwise no attempt would succeed.
class Patience {
public:
    float seconds() const { return seconds_; }
    void grow() { seconds_ = longerWaits_.next(); }
    void reset() { *this = {}; }

private:
    static constexpr float kFirstSeconds = 20, kMostSeconds = 120;

    float seconds_ = kFirstSeconds;
    Backoff longerWaits_{2 * kFirstSeconds, kMostSeconds};
};
