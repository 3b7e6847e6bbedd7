#pragma once

#include "Socket/FrameQueues.h"
#include "engine/net/Traffic.h"

#include <memory>
#include <optional>
#include <string>

namespace RZ {

class Connection;

/// The transport: owns the connection to the game server, and the queues of frames in both directions. It doesn't read
/// what the frames contain. Main thread only; each connection has its own threads.
class ComService {
public:
    static ComService& getInstance();

    ComService();
    ~ComService();

    /// Ends the current connection and begins to connect. `takeOutcome` tells whether that succeeded.
    void startComm(const std::string& address, int port);
    /// Connects again to the address of the last `startComm`.
    void resumeComm();
    /// Ends the connection. Frames that still wait in the queues stay there for the next connection.
    void stopComm();
    /// Ends the connection and drops the frames in the queues, before another session begins.
    void endSession();

    /// Whether the last `startComm` or `resumeComm` has connected. The result is returned only once. Nothing while
    /// connecting, and after the connection was stopped.
    std::optional<bool> takeOutcome();
    /// Whether the connection is open.
    bool isConnecting() const;
    /// Whether the connection broke or the server ended it, and nothing has stopped or started it since.
    bool isLost() const;

    /// The connection's port and how many bytes went over it; nothing while it is still connecting or sending.
    std::optional<engine::Traffic> traffic() const;

    /// Queues a frame. Without a connection it waits, and is sent first after the next start.
    void sendData(const RZSocketBuffer& frame);
    /// Takes the oldest frame received; nothing while there is no connection. After a lost connection it still gives
    /// the frames that came before the loss.
    std::optional<ReceivedFrame> getReceiveData();

private:
    std::string address_;
    int port_ = 0;
    std::shared_ptr<FrameQueues> queues_;
    std::shared_ptr<Connection> connection_;
    bool owesOutcome_ = false;
};

}  // namespace RZ
