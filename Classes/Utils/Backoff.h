#pragma once

#include "Utils/Random.h"

#include <algorithm>

/// The waits between attempts that nobody has answered: each is twice as long as the one before, up to a limit, give or
/// take a random share, so that phones that failed together don't ask together. Only for the main thread.
class Backoff {
public:
    /// The first wait and the longest one, in seconds.
    Backoff(float first, float longest) : first_(first), longest_(longest), wait_(first) {}

    /// The next wait in seconds, at most a quarter shorter or longer.
    float next() {
        const float wait = wait_;
        wait_ = std::min(2 * wait_, longest_);
        return wait * static_cast<float>(randomBetween(0.75, 1.25));
    }
    /// The next wait is the first one again. For when an answer has come, or may come sooner than expected.
    void reset() { wait_ = first_; }

private:
    float first_, longest_, wait_;
};
