#pragma once

#include <atomic>
#include <cstddef>
#include <string>

namespace RZ {

/// A TCP socket, which the destructor closes. Different threads may send, receive and shut it down at the same time.
class ODSocket {
public:
    ODSocket() = default;
    ODSocket(const ODSocket&) = delete;
    ODSocket& operator=(const ODSocket&) = delete;
    ~ODSocket();

    /// Connects to the server, and returns whether that has succeeded. Blocks until the server accepts or refuses,
    /// until it hasn't answered for too long, or until `isGivenUp` is set. A failure is logged with its reason.
    bool Connect(const std::string& host, int port, const std::atomic<bool>& isGivenUp);
    /// Sends all bytes, unless the connection breaks. Returns how many were sent.
    std::size_t Send(const char* data, std::size_t length);
    /// Waits for data, and returns how many bytes were received. Returns 0 when the connection is over. Then errno
    /// contains the error, or 0 if the server has ended the connection.
    std::size_t Recv(char* data, std::size_t length);
    /// The port on the phone's side of the connection.
    int localPort() const;
    /// Ends the connection. Calls of `Send` and `Recv` that are waiting on other threads return.
    void Shutdown();

private:
    std::atomic<int> descriptor_ = -1;
};

}  // namespace RZ
