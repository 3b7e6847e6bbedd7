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

/// What a frame says about its own length in its first bytes, which are part of it.
inline std::int16_t frameLength(const char* frame) {
    return RZSocketBuffer(std::string_view(frame, sizeof(std::int16_t))).readShort();
}
/// The length and a code.
inline constexpr std::int16_t kShortestFrame = 6;

/// A message as it came from the server.
struct ReceivedFrame {
    std::int32_t code = 0;
    RZSocketBuffer body;  ///< the code and the fields, read from the start
};

/// The frames of one session that wait to be sent or to be dispatched. They outlive the session's single
/// connections: what one of them left waiting, the next goes on with. Usable from any thread.
class FrameQueues {
public:
    void queueForSending(const RZSocketBuffer& frame);
    /// Waits for frames and takes them all, one after the other in one text; nothing once the connection is over.
    /// Nobody else gets frames until `finishSending` has told how far these went.
    std::optional<std::string> takeForSending(const std::atomic<bool>& isOver);
    /// Puts back, in front, everything from the first frame that didn't go out whole; `sent` bytes did.
    void finishSending(const std::string& frames, std::size_t sent);
    /// Nothing waits to be sent, and nothing is on its way.
    bool isEverythingSent();
    /// Lets whoever waits look at `isOver` again.
    void wakeAll();

    /// Waits while too many frames are there already, so that a server that talks faster than the game reads has to
    /// wait, too. Takes nothing from a connection that is over: it could slip in behind the frames of a newer one.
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
