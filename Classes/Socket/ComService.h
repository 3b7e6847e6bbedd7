#pragma once

#include "Socket/FrameQueues.h"
#include "engine/net/Traffic.h"

#include <memory>
#include <optional>
#include <string>

namespace RZ {

class Connection;

/// The transport: owns the connection to the game server, and the queues of sent and received frames. It doesn't read
/// the contents of the frames. Its functions run only on the main thread; each connection has its own threads.
class ComService {
public:
    static ComService& getInstance();

    ComService();
    ~ComService();

    /// Ends the current connection and starts to connect to the address. `takeOutcome` tells later whether this has
    /// succeeded.
    void startComm(const std::string& address, int port);
    /// Connects again to the address of the last `startComm`.
    void resumeComm();
    /// Ends the connection. Frames that still wait in the queues stay there until the next connection is open.
    void stopComm();
    /// Ends the connection as if the server had done so: `isLost` will return true.
    void hangUp();
    /// Ends the connection and drops the frames in the queues. Called before another session begins.
    void endSession();

    /// Whether the last `startComm` or `resumeComm` has connected. Each result is returned only once. `std::nullopt`
    /// while the connection is being made, and after it was stopped.
    std::optional<bool> takeOutcome();
    /// Despite its name: whether the connection is open.
    bool isConnecting() const;
    /// Whether the connection has broken or the server has ended it. False again after `stopComm` or a new start.
    bool isLost() const;

    /// The connection's port, and how many bytes were sent and received. `std::nullopt` while the game is still
    /// connecting or sending.
    std::optional<engine::Traffic> traffic() const;

    /// Queues a frame for sending. Without a connection, the frame waits for the next one.
    void sendData(const RZSocketBuffer& frame);
    /// Removes the oldest received frame from the queue and returns it. `std::nullopt` if the queue is empty or there
    /// is no connection. After the connection was lost, the frames that arrived before can still be read.
    std::optional<ReceivedFrame> getReceiveData();

private:
    std::string address_;
    int port_ = 0;
    std::shared_ptr<FrameQueues> queues_;
    std::shared_ptr<Connection> connection_;
    bool owesOutcome_ = false;
};

}  // namespace RZ
