#pragma once

#include <array>
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <span>

namespace engine {

/// Music that is cut off in the middle of a wave pops. This lets what it was at last fade away after it, within what
/// the mixer has made of everything else.
class SoftSeams {
public:
    /// The music is about to break off, or to go on from its middle. For the main thread.
    void expect() { expected_ = kBuffers; }

    // --- For the mixer's thread.
    void setForm(int frequency, int channels);
    /// What is heard next.
    void soften(std::span<std::int16_t> samples);

private:
    static constexpr std::size_t kMostChannels = 8;
    /// Another one may begin before the music has heard of it.
    static constexpr int kBuffers = 2;

    std::atomic<int> expected_ = 0;
    std::size_t channels_ = 0;
    int fade_ = 0;
    int left_ = 0;  ///< of the fade
    std::array<int, kMostChannels> last_{}, gap_{};
};

}  // namespace engine
