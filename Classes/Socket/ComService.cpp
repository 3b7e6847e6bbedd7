/*
 * Runs one connection at a time and keeps the frame queues apart from it, so that unsent frames
 * survive a reconnect. Starting replaces the connection and marks its result as owed; the game
 * then polls for the result, for a loss and for frames.
 */
#include "Socket/ComService.h"

#include "Socket/Connection.h"
#include "engine/base/Log.h"

namespace RZ {

ComService& ComService::getInstance() {
    // Never deleted, so it stays usable while other static objects are destroyed at exit.
    static auto* service = new ComService;
    return *service;
}

ComService::ComService() : queues_(std::make_shared<FrameQueues>()) {}

ComService::~ComService() {
    stopComm();
}

void ComService::startComm(const std::string& address, int port) {
    address_ = address;
    port_ = port;
    resumeComm();
}

void ComService::resumeComm() {
    engine::log("开始连接服务器 %s:%d", address_.c_str(), port_);
    stopComm();
    connection_ = Connection::open(address_, port_, queues_);
    // Set after stopComm, which clears it. While it is true, connection_ isn't null, and
    // takeOutcome relies on that.
    owesOutcome_ = true;
}

void ComService::stopComm() {
    if (connection_) connection_->stop();
    connection_ = nullptr;
    owesOutcome_ = false;
}

void ComService::hangUp() {
    if (connection_) connection_->hangUp();
}

void ComService::endSession() {
    stopComm();
    // The next session gets new queues: a thread of the old connection may end later and put its unsent frames back
    // into the old queues.
    queues_ = std::make_shared<FrameQueues>();
}

std::optional<bool> ComService::takeOutcome() {
    const auto outcome = owesOutcome_ ? connection_->outcome() : std::nullopt;
    if (!outcome) return {};
    owesOutcome_ = false;
    if (!*outcome) engine::log("创建连接失败.");
    return outcome;
}

bool ComService::isConnecting() const {
    return connection_ && connection_->isOpen();
}

bool ComService::isLost() const {
    return connection_ && connection_->wasLost();
}

std::optional<engine::Traffic> ComService::traffic() const {
    // An attempt without a result yet doesn't equal false, so it passes on to the next line.
    if (!connection_ || connection_->outcome() == false) return engine::Traffic{};
    if (!connection_->outcome()) return {};
    return connection_->isOpen() ? connection_->traffic() : engine::Traffic{};
}

void ComService::sendData(const RZSocketBuffer& frame) {
    queues_->queueForSending(frame);
}

std::optional<ReceivedFrame> ComService::getReceiveData() {
    // After stopComm, received frames stay queued but can't be read until a connection is open
    // again.
    return isConnecting() || isLost() ? queues_->takeReceived() : std::nullopt;
}

}  // namespace RZ
