/*
 * Encodes the heartbeat once per connection, then sends that same frame whenever enough time has
 * added up.
 */
#include "Socket/RZHeartBeatController.h"

#include "Socket/ComService.h"
#include "Socket/RZClientRequest.h"
#include "Socket/SocketConfig.h"

namespace RZ {

namespace {
struct HeartBeatRequest {
    static constexpr std::int32_t code = -1;
};
}  // namespace

void RZHeartBeatController::init() {
    const engine::Value configured = readSocketConfig()["keepAliveInterval"];
    interval_ = configured.isNull() ? 15 : static_cast<float>(configured.asInt());
    elapsed_ = 0;
    frame_ = RZClientRequest(HeartBeatRequest{}).toMessage();
}

void RZHeartBeatController::update(float elapsed) {
    elapsed_ += elapsed;
    if (elapsed_ < interval_) return;
    // The surplus is dropped, so one very long step causes a single heartbeat, not several to
    // catch up.
    elapsed_ = 0;
    ComService::getInstance().sendData(frame_);
}

}  // namespace RZ
