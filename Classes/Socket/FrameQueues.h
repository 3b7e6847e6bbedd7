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

/// The length of a frame in bytes, read from its first two bytes, which are part of that length.
inline std::int16_t frameLength(const char* frame) {
    return RZSocketBuffer(std::string_view(frame, sizeof(std::int16_t))).readShort();
}
/// A frame with just its length and a code, without fields.
inline constexpr std::int16_t kShortestFrame = 6;

/// A message as it came from the server.
struct ReceivedFrame {
    std::int32_t code = 0;
    RZSocketBuffer body;  ///< the code and the fields; the next read gives the code
};

/// The frames of one session that wait to be sent or to be read by the game. When a connection ends, the session's next
/// one goes on with the frames that are left. Usable from any thread.
class FrameQueues {
public:
    void queueForSending(const RZSocketBuffer& frame);
    /// Waits for frames to send and takes them all, joined into one string; nothing once the connection is over. Until
    /// `finishSending` is called, nobody else gets frames.
    std::optional<std::string> takeForSending(const std::atomic<bool>& isOver);
    /// Called after `takeForSending`, when `sent` bytes of `frames` have been sent. Puts the frames that weren't sent
    /// whole back to the front of the queue.
    void finishSending(const std::string& frames, std::size_t sent);
    /// Whether no frame waits to be sent or is being sent.
    bool isEverythingSent();
    /// Wakes all waiting threads, so that they check `isOver` again.
    void wakeAll();

    /// Waits while the queue is full, so that a server that sends faster than the game reads has to wait, too. Drops
    /// the frame if its connection has ended meanwhile: it must not end up among the frames of a newer connection.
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
