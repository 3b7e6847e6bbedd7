#pragma once

#include <array>
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <span>

namespace engine {

/// Removes the click that is heard when music stops in the middle of a wave: instead of a jump to silence, the last
/// level fades out.
class Declicker {
public:
    /// Calls `change`, which interrupts the music or resumes it in its middle, and removes the click that this would
    /// cause. Main thread only.
    template <class Change>
    void during(Change change) {
        pendingBuffers_ = kAny;
        change();
        // The change is done, so only the next buffer can still begin with a jump.
        pendingBuffers_ = 1;
    }

    /// Whether the mixer has begun to soften the last change.
    bool isHeard() const { return pendingBuffers_ == 0; }

    // --- For the mixer's thread.
    void setFormat(int frequency, int channels);
    /// Removes the click from the samples that are heard next.
    void soften(std::span<std::int16_t> samples);

private:
    static constexpr std::size_t kMostChannels = 8;
    static constexpr int kAny = std::numeric_limits<int>::max();

    std::atomic<int> pendingBuffers_ = 0;  ///< how many of the next buffers may begin with a jump
    std::size_t channels_ = 0;
    int fadeLength_ = 0;
    int fadeLeft_ = 0;  ///< samples left of the fade
    std::array<int, kMostChannels> last_{}, jump_{};
};

}  // namespace engine
