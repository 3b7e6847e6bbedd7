#pragma once

#include <array>
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <span>

namespace engine {

/// Music that is cut off in the middle of a wave pops. This lets what it was at last fade away after it, within what
/// the mixer has made of everything else.
class SoftSeams {
public:
    /// For a change on the main thread that lets the music break off, or go on from its middle.
    template <class Change>
    void during(Change change) {
        expected_ = kAny;
        change();
        // What is heard next is the first that knows of it.
        expected_ = 1;
    }

    /// The mixer has begun to soften the last change.
    bool isHeard() const { return expected_ == 0; }

    // --- For the mixer's thread.
    void setForm(int frequency, int channels);
    /// What is heard next.
    void soften(std::span<std::int16_t> samples);

private:
    static constexpr std::size_t kMostChannels = 8;
    static constexpr int kAny = std::numeric_limits<int>::max();

    std::atomic<int> expected_ = 0;  ///< so many of the next buffers may begin with a gap
    std::size_t channels_ = 0;
    int fade_ = 0;
    int left_ = 0;  ///< of the fade
    std::array<int, kMostChannels> last_{}, gap_{};
};

}  // namespace engine
