#pragma once

#include "Socket/FrameQueues.h"
#include "Socket/ODSocket.h"
#include "engine/net/Traffic.h"

#include <atomic>
#include <memory>
#include <optional>
#include <string>

namespace RZ {

/// One connection to the server, with a thread that receives and one that sends. Each start of the transport makes a
/// new one. Its threads share the ownership: one that ends late still uses its own connection's socket and flags, and
/// can't disturb the next connection.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    /// Begins to connect, and returns at once.
    static std::shared_ptr<Connection> open(const std::string& host, int port, std::shared_ptr<FrameQueues> queues);

    /// Ends the connection, or gives up connecting. The threads end soon after.
    void stop();
    /// Whether connecting has succeeded; nothing while it is still under way.
    std::optional<bool> outcome() const;
    bool isOpen() const { return hasConnected_ && !isOver_; }
    /// The port and how many bytes went over the connection; nothing while frames still wait to be sent.
    std::optional<engine::Traffic> traffic() const;
    /// Whether the connection ended in another way than by `stop`.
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
