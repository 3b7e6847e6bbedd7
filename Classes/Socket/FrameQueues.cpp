#include "Socket/FrameQueues.h"

#include <utility>

namespace RZ {

namespace {
/// How many received frames may wait in the queue. The game needs some seconds to read so many.
constexpr std::size_t kMostWaiting = 1000;
}  // namespace

void FrameQueues::queueForSending(const RZSocketBuffer& frame) {
    // The frame is empty if the request was too long for a frame.
    if (frame.size() < kShortestFrame) return;
    {
        std::lock_guard guard(sendLock_);
        toSend_.append(frame.bodyData(), frame.size());
    }
    sendCondition_.notify_all();
}

std::optional<std::string> FrameQueues::takeForSending(const std::atomic<bool>& isOver) {
    std::unique_lock guard(sendLock_);
    sendCondition_.wait(guard, [&] { return isOver || (!isSending_ && !toSend_.empty()); });
    if (isOver) return {};
    isSending_ = true;
    return std::exchange(toSend_, {});
}

void FrameQueues::finishSending(const std::string& frames, std::size_t sent) {
    std::size_t done = 0;
    while (done < sent) {
        const std::size_t next = done + static_cast<std::size_t>(frameLength(&frames[done]));
        if (next > sent) break;
        done = next;
    }
    {
        std::lock_guard guard(sendLock_);
        toSend_.insert(0, frames, done);
        isSending_ = false;
    }
    sendCondition_.notify_all();
}

bool FrameQueues::isEverythingSent() {
    std::lock_guard guard(sendLock_);
    return toSend_.empty() && !isSending_;
}

void FrameQueues::wakeAll() {
    // Taking both locks makes sure that no thread is just between checking `isOver` and starting to wait: such a thread
    // would miss the notification.
    { std::scoped_lock guard(sendLock_, receiveLock_); }
    sendCondition_.notify_all();
    receiveCondition_.notify_all();
}

void FrameQueues::addReceived(ReceivedFrame frame, const std::atomic<bool>& isOver) {
    std::unique_lock guard(receiveLock_);
    receiveCondition_.wait(guard, [&] { return isOver || received_.size() < kMostWaiting; });
    if (!isOver) received_.push_back(std::move(frame));
}

std::optional<ReceivedFrame> FrameQueues::takeReceived() {
    std::lock_guard guard(receiveLock_);
    if (received_.empty()) return {};
    ReceivedFrame frame = std::move(received_.front());
    received_.pop_front();
    receiveCondition_.notify_all();
    return frame;
}

}  // namespace RZ
