#pragma once

#include "Socket/FrameQueues.h"
#include "Socket/ODSocket.h"
#include "engine/net/Traffic.h"

#include <atomic>
#include <memory>
#include <optional>
#include <string>

namespace RZ {

/// One connection to the server with the two threads that serve it. It's made for one start of the transport and
/// never used again: the threads own it together with the transport, so one that ends late still holds its own
/// socket and its own mark, and can't touch those of the next connection.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    /// Begins to connect, and returns at once.
    static std::shared_ptr<Connection> open(const std::string& host, int port, std::shared_ptr<FrameQueues> queues);

    /// Ends it on our side, or gives up connecting; its threads are gone soon after.
    void stop();
    /// Whether it came to stand; nothing while it is still connecting.
    std::optional<bool> outcome() const;
    bool isOpen() const { return hasConnected_ && !isOver_; }
    /// Nothing until all that the game has said is sent.
    std::optional<engine::Traffic> traffic() const;
    /// It ended, and not by `stop`.
    bool wasLost() const { return wasLost_; }

private:
    explicit Connection(std::shared_ptr<FrameQueues> queues) : queues_(std::move(queues)) {}
    void serve(const std::string& host, int port);
    void receiveFrames();
    void cutFrames(std::string& bytes);
    void sendFrames();

    const std::shared_ptr<FrameQueues> queues_;
    ODSocket socket_;
    std::atomic<bool> hasConnected_ = false;
    std::atomic<bool> isOver_ = false;
    std::atomic<bool> wasLost_ = false;
    std::atomic<int> sendError_ = 0;                    ///< the system's reason why sending has ended
    std::atomic<std::size_t> sent_ = 0, received_ = 0;  ///< bytes
};

}  // namespace RZ
