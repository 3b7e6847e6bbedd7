#include "Socket/Connection.h"

#include "engine/base/Log.h"
#include "engine/base/Threads.h"

#include <cerrno>
#include <system_error>
#include <utility>

namespace RZ {

std::shared_ptr<Connection> Connection::open(const std::string& host, int port, std::shared_ptr<FrameQueues> queues) {
    const std::shared_ptr<Connection> connection(new Connection(std::move(queues)));
    if (!engine::runDetached([connection, host, port] { connection->serve(host, port); })) connection->stop();
    return connection;
}

std::optional<bool> Connection::outcome() const {
    if (hasConnected_) return true;
    return isOver_ ? std::optional(false) : std::nullopt;
}

std::optional<engine::Traffic> Connection::traffic() const {
    if (!queues_->isEverythingSent()) return {};
    return engine::Traffic{.port = socket_.localPort(), .sent = sent_, .received = received_};
}

void Connection::serve(const std::string& host, int port) {
    if (!socket_.Connect(host, port, isOver_) ||
        !engine::runDetached([self = shared_from_this()] { self->sendFrames(); })) {
        return stop();
    }
    hasConnected_ = true;
    receiveFrames();
}

void Connection::stop() {
    isOver_ = true;
    socket_.Shutdown();
    queues_->wakeAll();
}

void Connection::receiveFrames() {
    std::string bytes;
    char block[32768];
    while (!isOver_) {
        const std::size_t received = socket_.Recv(block, sizeof block);
        if (received == 0) break;
        bytes.append(block, received);
        cutFrames(bytes);
        received_ += received;
    }
    const int reason = errno ? errno : sendError_.load();
    // If the loop has ended because of `stop`, the connection doesn't count as lost.
    const bool isWanted = isOver_.exchange(true);
    if (!isWanted) wasLost_ = true;
    const std::string cause = reason ? std::generic_category().message(reason) : "The server has ended it.";
    engine::log("Connection closed. %s", isWanted ? "The game has ended it." : cause.c_str());
    stop();
}

/// Moves all complete frames from `bytes` to the queue. An incomplete frame at the end stays in `bytes`.
void Connection::cutFrames(std::string& bytes) {
    std::size_t at = 0;
    while (bytes.size() - at >= sizeof(std::int16_t)) {
        const std::int16_t length = frameLength(&bytes[at]);
        if (length < kShortestFrame) {
            at += sizeof length;  // too short for a frame: skips these two bytes, since a frame may begin after them
            continue;
        }
        if (bytes.size() - at < static_cast<std::size_t>(length)) break;
        ReceivedFrame frame{
            .body = RZSocketBuffer(std::string_view(bytes).substr(at + sizeof length, length - sizeof length))};
        frame.code = frame.body.readInt();
        frame.body.resetPosition();
        engine::logDetail("----->接收数据完成 messageCode=%d length=%hd", frame.code, length);
        queues_->addReceived(std::move(frame), isOver_);
        at += static_cast<std::size_t>(length);
    }
    bytes.erase(0, at);
}

void Connection::sendFrames() {
    while (const auto frames = queues_->takeForSending(isOver_)) {
        const std::size_t sent = socket_.Send(frames->data(), frames->size());
        if (sent < frames->size()) sendError_ = errno;
        sent_ += sent;
        queues_->finishSending(*frames, sent);
        engine::logDetail("发送完成 length:%zu", sent);
        // Sending has failed. Shutting the socket down also ends the receiving thread, after it has read the data that
        // had already arrived.
        if (sent < frames->size()) return socket_.Shutdown();
    }
}

}  // namespace RZ
