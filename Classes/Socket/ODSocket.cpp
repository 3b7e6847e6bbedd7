#include "Socket/ODSocket.h"

#include "engine/base/Log.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>
#include <optional>

namespace RZ {

namespace {

// The game stands still while it connects, so a silent server must not keep it for minutes.
constexpr timeval kLongestConnect{.tv_sec = 10, .tv_usec = 0};
constexpr timeval kNoLimit{};

std::optional<sockaddr_in> resolve(const std::string& host, int port) {
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (const int error = getaddrinfo(host.c_str(), nullptr, &wanted, &found); error != 0) {
        engine::log("Parse DNS of address[%s(%s)] failure", host.c_str(), gai_strerror(error));
        return {};
    }
    const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> guard(found, &freeaddrinfo);
    sockaddr_in address;
    std::memcpy(&address, found->ai_addr, sizeof address);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    return address;
}

}  // namespace

ODSocket::~ODSocket() {
    if (descriptor_ >= 0) close(descriptor_);
}

bool ODSocket::Connect(const std::string& host, int port) {
    const auto address = resolve(host, port);
    if (!address) return false;
    descriptor_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, IPPROTO_TCP);
    if (descriptor_ < 0) {
        engine::log("Create socket failure");
        return false;
    }
    setsockopt(descriptor_, SOL_SOCKET, SO_SNDTIMEO, &kLongestConnect, sizeof kLongestConnect);
    if (connect(descriptor_, reinterpret_cast<const sockaddr*>(&*address), sizeof *address) != 0) {
        engine::log("Connect to %s:%d failure.", inet_ntoa(address->sin_addr), port);
        return false;
    }
    setsockopt(descriptor_, SOL_SOCKET, SO_SNDTIMEO, &kNoLimit, sizeof kNoLimit);
    return true;
}

std::size_t ODSocket::Send(const char* data, std::size_t length) {
    std::size_t sent = 0;
    while (sent < length) {
        // A broken connection is an answer here, not a signal that ends the program.
        const ssize_t taken = send(descriptor_, data + sent, length - sent, MSG_NOSIGNAL);
        if (taken < 0 && errno == EINTR) continue;
        if (taken <= 0) break;
        sent += static_cast<std::size_t>(taken);
    }
    return sent;
}

std::size_t ODSocket::Recv(char* data, std::size_t length) {
    ssize_t received;
    do {
        received = recv(descriptor_, data, length, 0);
    } while (received < 0 && errno == EINTR);
    return received > 0 ? static_cast<std::size_t>(received) : 0;
}

void ODSocket::Shutdown() {
    shutdown(descriptor_, SHUT_RDWR);
}

}  // namespace RZ
