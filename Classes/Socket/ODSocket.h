#pragma once

#include <atomic>
#include <cstddef>
#include <string>

namespace RZ {

/// One TCP socket, closed with its object. Sending, receiving and shutting down may run on different threads.
class ODSocket {
public:
    ODSocket() = default;
    ODSocket(const ODSocket&) = delete;
    ODSocket& operator=(const ODSocket&) = delete;
    ~ODSocket();

    /// Blocks until the server answers, refuses or stays silent for too long, or until `isGivenUp` is set. A line in
    /// the log says why it failed.
    bool Connect(const std::string& host, int port, const std::atomic<bool>& isGivenUp);
    /// Sends all bytes, unless the connection breaks. Returns how many were sent.
    std::size_t Send(const char* data, std::size_t length);
    /// Waits for bytes. Returns how many came; 0 once the connection is over, in whatever way. Then errno says why, and
    /// is 0 when the other side has ended it.
    std::size_t Recv(char* data, std::size_t length);
    /// The port at our end of the connection.
    int localPort() const;
    /// Ends the connection, and with it every call that is waiting on it.
    void Shutdown();

private:
    std::atomic<int> descriptor_ = -1;
};

}  // namespace RZ
