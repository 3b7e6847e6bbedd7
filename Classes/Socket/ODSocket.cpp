#include "Socket/ODSocket.h"

#include "engine/base/Log.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <memory>
#include <string>
#include <system_error>

namespace RZ {

namespace {

using std::chrono::milliseconds;

/// The maximum time to connect to a server, for all of its addresses together.
constexpr milliseconds kLongestConnect = std::chrono::seconds(10);
/// How often a connecting thread checks whether it should give up.
constexpr milliseconds kStep{50};
/// How long the server may leave sent data unacknowledged before the connection counts as lost. The system repeats such
/// data, among others after 13 and 26 seconds. So the connection survives if the phone has no network for a moment,
/// such as in a lift or a tunnel.
constexpr std::chrono::seconds kLongestSilence{30};
constexpr int kLargestPort = 65535;

using Addresses = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

Addresses resolve(const std::string& host, int port) {
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (const int error = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found); error != 0) {
        engine::log("Parse DNS of address[%s(%s)] failure", host.c_str(), gai_strerror(error));
    }
    return {found, &freeaddrinfo};
}

/// Waits until the socket is connected. Returns false after an error, after the time `longest`, or if `isGivenUp` is
/// set. Then errno contains the reason.
bool waitForConnection(int descriptor, milliseconds longest, const std::atomic<bool>& isGivenUp) {
    for (milliseconds waited{}; waited < longest && !isGivenUp; waited += kStep) {
        pollfd change{.fd = descriptor, .events = POLLOUT, .revents = 0};
        if (poll(&change, 1, static_cast<int>(kStep.count())) <= 0) continue;
        int error = 0;
        socklen_t size = sizeof error;
        if (getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &size) == 0) errno = error;
        return errno == 0;
    }
    errno = isGivenUp ? ECANCELED : ETIMEDOUT;
    return false;
}

/// Lets the system end the connection when the server stops acknowledging data. Nothing else reports the loss when a
/// phone has left its Wi-Fi.
void endWhenSilent(int descriptor) {
#if defined(TCP_USER_TIMEOUT)
    const auto longest = static_cast<unsigned>(milliseconds(kLongestSilence).count());
    setsockopt(descriptor, IPPROTO_TCP, TCP_USER_TIMEOUT, &longest, sizeof longest);
#elif defined(TCP_RXT_CONNDROPTIME)  // the name of this option outside of Linux
    const auto longest = static_cast<int>(kLongestSilence.count());
    setsockopt(descriptor, IPPROTO_TCP, TCP_RXT_CONNDROPTIME, &longest, sizeof longest);
#endif
}

/// Connects to one address. Returns the socket, or -1 with the reason in errno.
int connectTo(const addrinfo& address, milliseconds longest, const std::atomic<bool>& isGivenUp) {
    const int descriptor = socket(address.ai_family, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, IPPROTO_TCP);
    if (descriptor < 0) return -1;
    const bool isBegun = connect(descriptor, address.ai_addr, address.ai_addrlen) == 0 || errno == EINPROGRESS;
    if (isBegun && waitForConnection(descriptor, longest, isGivenUp)) {
        fcntl(descriptor, F_SETFL, 0);  // blocking again: from here on, sending and receiving wait
        endWhenSilent(descriptor);
        return descriptor;
    }
    const int reason = errno;
    close(descriptor);
    errno = reason;
    return -1;
}

}  // namespace

ODSocket::~ODSocket() {
    if (descriptor_ >= 0) close(descriptor_);
}

bool ODSocket::Connect(const std::string& host, int port, const std::atomic<bool>& isGivenUp) {
    if (port < 1 || port > kLargestPort) {
        engine::log("There is no port %d.", port);
        return false;
    }
    const Addresses addresses = resolve(host, port);
    if (!addresses) return false;
    int count = 0;
    for (const addrinfo* address = addresses.get(); address; address = address->ai_next) ++count;
    for (const addrinfo* address = addresses.get(); address && !isGivenUp; address = address->ai_next) {
        descriptor_ = connectTo(*address, kLongestConnect / count, isGivenUp);
        if (descriptor_ >= 0) return true;
    }
    engine::log("Connect to %s:%d failure. %s", host.c_str(), port, std::generic_category().message(errno).c_str());
    return false;
}

std::size_t ODSocket::Send(const char* data, std::size_t length) {
    std::size_t sent = 0;
    while (sent < length) {
        // MSG_NOSIGNAL: a broken connection gives an error here, not a signal that ends the program.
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
        errno = 0;
        received = recv(descriptor_, data, length, 0);
    } while (received < 0 && errno == EINTR);
    return received > 0 ? static_cast<std::size_t>(received) : 0;
}

int ODSocket::localPort() const {
    // The cast to an IPv4 address works for IPv6, too: both have the port at the same position.
    sockaddr_storage address{};
    socklen_t size = sizeof address;
    getsockname(descriptor_, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(reinterpret_cast<const sockaddr_in&>(address).sin_port);
}

void ODSocket::Shutdown() {
    shutdown(descriptor_, SHUT_RDWR);
}

}  // namespace RZ
