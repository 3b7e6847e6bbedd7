#pragma once

#include <arpa/inet.h>
#include <linux/filter.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

/// The server's side of one connection, controlled by a test. It waits at most 10 seconds for the game's bytes.
class Peer {
public:
    explicit Peer(int descriptor) : descriptor_(descriptor) {
        const timeval patience{.tv_sec = 10, .tv_usec = 0};
        setsockopt(descriptor_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        const int now = 1;
        setsockopt(descriptor_, IPPROTO_TCP, TCP_NODELAY, &now, sizeof now);
    }
    Peer(Peer&& other) noexcept : descriptor_(std::exchange(other.descriptor_, -1)) {}
    Peer& operator=(Peer&& other) noexcept {
        std::swap(descriptor_, other.descriptor_);
        return *this;
    }
    ~Peer() { hangUp(); }

    void send(std::string_view bytes) const {
        while (!bytes.empty()) {
            const ssize_t sent = ::send(descriptor_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (sent <= 0) return;
            bytes.remove_prefix(static_cast<std::size_t>(sent));
        }
    }

    /// Receives `length` bytes, or fewer if the game closes the connection first.
    std::string receive(std::size_t length) const {
        std::string bytes(length, '\0');
        std::size_t received = 0;
        while (received < length) {
            const ssize_t more = recv(descriptor_, &bytes[received], length - received, 0);
            if (more <= 0) break;
            received += static_cast<std::size_t>(more);
        }
        bytes.resize(received);
        return bytes;
    }

    /// Receives the bytes that arrive next. Returns an empty string once the game has closed the connection.
    std::string receiveSome() const {
        std::string bytes(65536, '\0');
        const ssize_t received = recv(descriptor_, bytes.data(), bytes.size(), 0);
        bytes.resize(received > 0 ? static_cast<std::size_t>(received) : 0);
        return bytes;
    }

    /// Drops everything that the game sends from now on. The connection stays open, as when a phone has lost its Wi-Fi.
    void vanish() const {
        sock_filter dropAll = BPF_STMT(BPF_RET | BPF_K, 0);
        const sock_fprog filter{.len = 1, .filter = &dropAll};
        setsockopt(descriptor_, SOL_SOCKET, SO_ATTACH_FILTER, &filter, sizeof filter);
    }

    /// Resets the connection, as when a server has crashed.
    void reset() {
        const linger atOnce{.l_onoff = 1, .l_linger = 0};
        setsockopt(descriptor_, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
        hangUp();
    }
    void hangUp() {
        if (descriptor_ >= 0) close(std::exchange(descriptor_, -1));
    }

private:
    int descriptor_;
};

/// Listens on this machine, on a free port unless `port` names one. `waiting` + 1 connections may wait to be accepted,
/// since the system allows one more than it is told.
class LoopbackServer {
public:
    explicit LoopbackServer(int waiting = 16, int family = AF_INET, int port = 0)
        : listener_(socket(family, SOCK_STREAM, 0)) {
        const int again = 1;
        setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &again, sizeof again);
        sockaddr_in address{.sin_family = AF_INET,
                            .sin_port = htons(static_cast<std::uint16_t>(port)),
                            .sin_addr = {.s_addr = htonl(INADDR_LOOPBACK)}};
        sockaddr_in6 modernAddress{.sin6_family = AF_INET6, .sin6_addr = in6addr_loopback};
        const bool isModern = family == AF_INET6;
        auto* place = isModern ? reinterpret_cast<sockaddr*>(&modernAddress) : reinterpret_cast<sockaddr*>(&address);
        socklen_t size = isModern ? sizeof modernAddress : sizeof address;
        bind(listener_, place, size);
        getsockname(listener_, place, &size);
        listen(listener_, waiting);
        port_ = ntohs(isModern ? modernAddress.sin6_port : address.sin_port);
    }
    ~LoopbackServer() { close(listener_); }

    int port() const { return port_; }
    Peer accept() const { return Peer(::accept(listener_, nullptr, nullptr)); }

private:
    int listener_;
    int port_ = 0;
};
