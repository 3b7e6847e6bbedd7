#pragma once

#include "Socket/FrameQueues.h"
#include "Socket/ODSocket.h"
#include "engine/net/Traffic.h"

#include <atomic>
#include <memory>
#include <optional>
#include <string>

namespace RZ {

/// One connection to the server, with a thread that receives and another thread that sends. ComService creates a new
/// Connection each time it connects. The threads share the ownership: a thread that ends late still uses the socket and
/// the flags of its own Connection, so it can't disturb the next one.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    /// Starts to connect in the background, and returns at once.
    static std::shared_ptr<Connection> open(const std::string& host, int port, std::shared_ptr<FrameQueues> queues);

    /// Ends the connection, or gives up connecting. The threads end soon after.
    void stop();
    /// Ends the connection as if the server had done so.
    void hangUp() { socket_.Shutdown(); }
    /// Whether connecting has succeeded; `std::nullopt` while the result isn't known yet.
    std::optional<bool> outcome() const;
    bool isOpen() const { return hasConnected_ && !isOver_; }
    /// The port, and how many bytes were sent and received; `std::nullopt` while frames still wait to be sent.
    std::optional<engine::Traffic> traffic() const;
    /// Whether the connection has ended without a call of `stop`.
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
    std::atomic<int> sendError_ = 0;                    ///< errno of the failure that ended sending; 0 without one
    std::atomic<std::size_t> sent_ = 0, received_ = 0;  ///< bytes
};

}  // namespace RZ
