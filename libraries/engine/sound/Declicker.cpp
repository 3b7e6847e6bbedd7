/*
 * Hides a jump in the sound by adding the missing difference to the new samples and shrinking it
 * to zero over a fiftieth of a second. A fade can run on into the next buffer.
 */
#include "engine/sound/Declicker.h"

#include <algorithm>

namespace engine {

namespace {
constexpr int kFadesPerSecond = 50;
}  // namespace

void Declicker::setFormat(int frequency, int channels) {
    fadeLength_ = frequency / kFadesPerSecond;
    channels_ = std::min(static_cast<std::size_t>(channels), kMostChannels);
    fadeLeft_ = 0;
    last_ = {};
}

void Declicker::soften(std::span<std::int16_t> samples) {
    if (channels_ == 0 || samples.size() < channels_) return;
    if (pendingBuffers_ > 0) {
        --pendingBuffers_;
        fadeLeft_ = fadeLength_;
        for (std::size_t i = 0; i < channels_; ++i) jump_[i] = last_[i] - samples[i];
    }
    for (std::size_t at = 0; fadeLeft_ > 0 && at + channels_ <= samples.size(); at += channels_, --fadeLeft_) {
        for (std::size_t i = 0; i < channels_; ++i) {
            using Limits = std::numeric_limits<std::int16_t>;
            // If the last level was 1000 and silence follows, the jump is 1000: the first frame
            // stays at 1000, and halfway through the fade 500 is left.
            const int softened = samples[at + i] + jump_[i] * fadeLeft_ / fadeLength_;
            samples[at + i] = static_cast<std::int16_t>(std::clamp<int>(softened, Limits::min(), Limits::max()));
        }
    }
    std::ranges::copy(samples.last(channels_), last_.begin());
}

}  // namespace engine
