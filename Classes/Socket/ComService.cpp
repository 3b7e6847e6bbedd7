#include "Socket/ComService.h"

#include "Socket/Connection.h"
#include "engine/base/Log.h"

namespace RZ {

ComService& ComService::getInstance() {
    static auto* service = new ComService;
    return *service;
}

ComService::ComService() : queues_(std::make_shared<FrameQueues>()) {}

ComService::~ComService() {
    stopComm();
}

bool ComService::startComm(const std::string& address, int port) {
    address_ = address;
    port_ = port;
    return resumeComm();
}

bool ComService::resumeComm() {
    engine::log("开始连接服务器");
    stopComm();
    connection_ = Connection::open(address_, port_, queues_);
    if (!connection_) engine::log("创建连接失败.");
    return connection_ != nullptr;
}

void ComService::stopComm() {
    if (connection_) connection_->stop();
    connection_ = nullptr;
}

void ComService::endSession() {
    stopComm();
    // A thread that ends late gives back its frames to the old queues.
    queues_ = std::make_shared<FrameQueues>();
}

bool ComService::isConnecting() const {
    return connection_ && connection_->isOpen();
}

bool ComService::isLost() const {
    return connection_ && connection_->wasLost();
}

void ComService::sendData(const RZSocketBuffer& frame) {
    queues_->queueForSending(frame);
}

std::optional<ReceivedFrame> ComService::getReceiveData() {
    return isConnecting() ? queues_->takeReceived() : std::nullopt;
}

}  // namespace RZ
