#include "Socket/SocketHub.h"

#include "Socket/LogoutServerRequest.h"
#include "Socket/RZHeartBeatController.h"
#include "Socket/RZServerResponse.h"
#include "Socket/SentRequests.h"
#include "Utils/Containers.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/files/PropertyList.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace RZ {

namespace {

class RZSocketMessageHandler : public engine::SocketMessageHandler {
public:
    void update() override { dispatchServerResponses(); }
};

struct Hub {
    bool isSetUp = false;
    ServerSession session;
    std::map<std::int32_t, std::string> responseNames;
    RZMessageDelegate* playerState = nullptr;
    std::vector<RZMessageDelegate*> delegates;
    int deliveries = 0;  ///< how many calls of `deliver` are running: a delegate's `process` may call `deliver` again
    std::map<std::int32_t, int> sentCounts;
    int receivedCount = 0;
    RZSocketDelegate* socketDelegate = nullptr;
    std::function<void()> onConnectionLost;
    RZHeartBeatController heartBeat;
    engine::Clock::time_point lastStep;  ///< when the main loop called `dispatchServerResponses` last
    RZSocketMessageHandler messageHandler;
};

/// The only Hub. It is never destroyed, because screens still unregister when they are destroyed at the end of the
/// program.
Hub& hub() {
    static auto* instance = new Hub;
    return *instance;
}

void tellOutcome(bool isConnected) {
    RZSocketDelegate* delegate = hub().socketDelegate;
    if (!isConnected) {
        if (delegate) delegate->onSocketConnetFailed();
        return;
    }
    if (delegate) delegate->onSocketDidConnect();
    hub().heartBeat.init();
}

/// By how many seconds this step of the main loop advances the heartbeat's timer: a fixed time, or the time since the
/// last step if that is longer. A slow phone or a minimised window takes few steps, but the server waits no longer.
float takeStep() {
    constexpr float kShortest = 0.02f;
    const auto now = engine::Clock::now();
    const std::chrono::duration<float> passed = now - std::exchange(hub().lastStep, now);
    return std::max(kShortest, passed.count());
}

void switchSession(const ServerSession& session) {
    if (session == hub().session) return;
    hub().session = session;
    ComService::getInstance().endSession();
}

void leaveLostSession() {
    ComService::getInstance().stopComm();
    if (hub().onConnectionLost) hub().onConnectionLost();
}

std::unique_ptr<RZServerResponse> readResponse(const ReceivedFrame& frame) {
    const auto name = hub().responseNames.find(frame.code);
    if (name == hub().responseNames.end()) {
        engine::log("ERROR!!! Message code %d is unregisted.", frame.code);
        logout();
        return nullptr;
    }
    std::unique_ptr<UObject> object(UObject::CreateObject(name->second));
    if (!dynamic_cast<RZServerResponse*>(object.get())) {
        engine::log("Message code %d names %s, which is no response.", frame.code, name->second.c_str());
        return nullptr;
    }
    std::unique_ptr<RZServerResponse> response(static_cast<RZServerResponse*>(object.release()));
    response->readMessage(frame.body.bodyData(), frame.body.size());
    engine::log("receive message, the code is %d.", response->msgCode());
    return response;
}

void offer(RZMessageDelegate* delegate, RZServerResponse& response) {
    if (delegate && delegate->isProcesssMsgCode(response.msgCode())) delegate->process(&response);
}

}  // namespace

void deliver(RZServerResponse& response) {
    // Delegates may register and unregister while this loop runs. A delegate that unregisters is replaced by null until
    // the loop has ended. A delegate that registers gets only later messages.
    ++hub().receivedCount;
    ++hub().deliveries;
    const std::size_t count = hub().delegates.size();
    offer(hub().playerState, response);
    for (std::size_t i = 0; i < count; ++i) offer(hub().delegates[i], response);
    if (--hub().deliveries == 0) std::erase(hub().delegates, nullptr);
}

ComService& getSocket() {
    if (std::exchange(hub().isSetUp, true)) return ComService::getInstance();
    engine::log("创建新的Socket实例");
    if (const auto names = engine::readPropertyList("socket/message.plist").asDictionary()) {
        for (const auto& [code, name] : *names) hub().responseNames[std::atoi(code.c_str())] = name.asText();
    }
    engine::Director::shared().setSocketMessageHandler(&hub().messageHandler);
    hub().lastStep = engine::Clock::now();
    return ComService::getInstance();
}

void connectToServer(RZSocketDelegate* delegate, const ServerSession& session) {
    ComService& socket = getSocket();
    switchSession(session);
    if (socket.isConnecting()) return;
    hub().socketDelegate = delegate;
    reconnectToServer();
}

void reconnectToServer() {
    getSocket().startComm(hub().session.address, hub().session.port);
}

void stopConnectToServer() {
    hub().isSetUp = false;
    engine::Director::shared().setSocketMessageHandler(nullptr);
    ComService::getInstance().endSession();
}

void hangUp() {
    ComService::getInstance().hangUp();
}

void pauseSocketOnApplicationDidEnterBackground() {
    ComService::getInstance().stopComm();
}

void resumeSocketOnApplicationWillEnterForeground() {
    ComService::getInstance().resumeComm();
}

void setConnectionLostHandler(std::function<void()> handler) {
    hub().onConnectionLost = std::move(handler);
}

void sendMsg(const RZClientRequest& request) {
    const RZSocketBuffer frame = request.toMessage();
    if (frame.size() > 0) {
        engine::log("Get ClientRequest:%d", request.code());
        ++hub().sentCounts[request.code()];
    }
    ComService::getInstance().sendData(frame);
}

int countSent(std::int32_t code) {
    return hub().sentCounts[code];
}

int countReceived() {
    return hub().receivedCount;
}

void logout() {
    sendMsg(LogoutServerRequest{});
}

void registDelegate(RZMessageDelegate* delegate) {
    if (!isContainsInVector(hub().delegates, delegate)) hub().delegates.push_back(delegate);
}

void unregistDelegate(RZMessageDelegate* delegate) {
    std::ranges::replace(hub().delegates, delegate, nullptr);
    if (hub().playerState == delegate) hub().playerState = nullptr;
}

void registPlayerState(RZMessageDelegate* state) {
    hub().playerState = state;
}

void registSocketDelegate(RZSocketDelegate* delegate) {
    hub().socketDelegate = delegate;
}

void unregistSocketDelegate() {
    hub().socketDelegate = nullptr;
}

void dispatchServerResponses() {
    ComService& socket = ComService::getInstance();
    if (const auto isConnected = socket.takeOutcome()) return tellOutcome(*isConnected);
    hub().heartBeat.update(takeStep());

    // `isLost` is read before the queue. In the other order, a frame that arrives between the two calls, just before
    // the connection breaks, would be left in the queue.
    const bool isLost = socket.isLost();
    const auto frame = socket.getReceiveData();
    if (!frame) return isLost ? leaveLostSession() : void();
    engine::logDetail("socket cmd: %d", frame->code);
    // Only positive codes stand for messages. The heartbeat has the code -1, and some servers send it back.
    if (frame->code <= 0) return;
    if (const auto response = readResponse(*frame)) deliver(*response);
}

}  // namespace RZ
