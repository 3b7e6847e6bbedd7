#pragma once

#include "Socket/FrameQueues.h"
#include "engine/net/Traffic.h"

#include <memory>
#include <optional>
#include <string>

namespace RZ {

class Connection;

/// The transport: keeps the one connection to the game server and the frames that wait in both directions. It
/// knows nothing of what they mean. Main thread only; the threads behind it belong to the single connections.
class ComService {
public:
    static ComService& getInstance();

    ComService();
    ~ComService();

    /// Begins to connect, replacing the connection there is; `takeOutcome` tells how that went.
    void startComm(const std::string& address, int port);
    /// The same with the address of the last start.
    void resumeComm();
    /// What still waits in the queues stays there for the next start.
    void stopComm();
    /// Stops and drops what waits, before another session begins.
    void endSession();

    /// Whether the last start has connected: told once, when it is known, and never after a stop.
    std::optional<bool> takeOutcome();
    /// The connection stands.
    bool isConnecting() const;
    /// The connection has broken, or the server has ended it, and nobody has stopped or started since.
    bool isLost() const;

    /// How far the talk with the server has come; nothing while it is still connecting or sending.
    std::optional<engine::Traffic> traffic() const;

    /// Queues a frame; one that is queued while there is no connection goes out first after the next start.
    void sendData(const RZSocketBuffer& frame);
    /// The oldest frame received; nothing while there is no connection. Of a lost one, what came before its end.
    std::optional<ReceivedFrame> getReceiveData();

private:
    std::string address_;
    int port_ = 0;
    std::shared_ptr<FrameQueues> queues_;
    std::shared_ptr<Connection> connection_;
    bool owesOutcome_ = false;
};

}  // namespace RZ
