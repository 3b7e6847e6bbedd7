/*
 * Bridges a break in the music: `soften` measures the gap between the last output and the next
 * buffer, then adds a steadily smaller part of it, frame by frame.
 */
#include "engine/sound/SoftSeams.h"

#include <algorithm>

namespace engine {

namespace {
constexpr int kFadesPerSecond = 50;
}  // namespace

void SoftSeams::setForm(int frequency, int channels) {
    fade_ = frequency / kFadesPerSecond;
    channels_ = std::min(static_cast<std::size_t>(channels), kMostChannels);
    left_ = 0;
    last_ = {};
}

void SoftSeams::soften(std::span<std::int16_t> samples) {
    if (channels_ == 0 || samples.size() < channels_) return;
    if (expected_ > 0) {
        --expected_;
        left_ = fade_;
        for (std::size_t i = 0; i < channels_; ++i) gap_[i] = last_[i] - samples[i];
    }
    for (std::size_t at = 0; left_ > 0 && at + channels_ <= samples.size(); at += channels_, --left_) {
        for (std::size_t i = 0; i < channels_; ++i) {
            using Limits = std::numeric_limits<std::int16_t>;
            const int softened = samples[at + i] + gap_[i] * left_ / fade_;
            samples[at + i] = static_cast<std::int16_t>(std::clamp<int>(softened, Limits::min(), Limits::max()));
        }
    }
    // Kept after softening, so that a change during a fade starts from the level that was put out,
    // not from the samples as they came in.
    std::ranges::copy(samples.last(channels_), last_.begin());
}

}  // namespace engine
