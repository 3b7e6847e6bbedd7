#pragma once

#include "Socket/RZSocketBuffer.h"

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <optional>
#include <string>

namespace RZ {

/// Reads the length of a frame in bytes. It stands in the frame's first two bytes, and counts these two, too.
inline std::int16_t frameLength(const char* frame) {
    return RZSocketBuffer(std::string_view(frame, sizeof(std::int16_t))).readShort();
}
/// The length of a frame without fields: 2 bytes for the length, 4 for the code.
inline constexpr std::int16_t kShortestFrame = 6;

/// A message as it came from the server.
struct ReceivedFrame {
    std::int32_t code = 0;
    RZSocketBuffer body;  ///< the code and the fields; reading starts at the code
};

/// The frames of one session: those that wait to be sent, and those that wait until the game reads them. If the
/// connection breaks, the session's next connection continues with the same queues. Usable from any thread.
class FrameQueues {
public:
    void queueForSending(const RZSocketBuffer& frame);
    /// Waits until there are frames to send, and takes all of them, joined into one string. `std::nullopt` once the
    /// connection is over. Other threads that call this function wait until `finishSending` is called.
    std::optional<std::string> takeForSending(const std::atomic<bool>& isOver);
    /// Must be called after `takeForSending`. `sent` is how many bytes of `frames` were sent. Frames that weren't sent
    /// completely go back to the front of the queue.
    void finishSending(const std::string& frames, std::size_t sent);
    /// Whether no frame waits to be sent or is being sent.
    bool isEverythingSent();
    /// Wakes all waiting threads, so that they check `isOver` again.
    void wakeAll();

    /// Adds a received frame. If the queue is full, waits until the game has read a frame: this slows down a server
    /// that sends too fast. If the frame's connection has ended, the frame is dropped, so that it can't end up among
    /// the frames of a newer connection.
    void addReceived(ReceivedFrame frame, const std::atomic<bool>& isOver);
    std::optional<ReceivedFrame> takeReceived();

private:
    std::mutex sendLock_;
    std::condition_variable sendCondition_;
    std::string toSend_;
    bool isSending_ = false;

    std::mutex receiveLock_;
    std::condition_variable receiveCondition_;
    std::deque<ReceivedFrame> received_;
};

}  // namespace RZ
