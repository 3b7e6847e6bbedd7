#pragma once

#include "Socket/RZSocketBuffer.h"

namespace RZ {

/// Sends a heartbeat at regular intervals, so that the connection doesn't look idle. Its time goes by the steps of the
/// main loop, not by the clock.
class RZHeartBeatController {
public:
    /// Restarts the interval with its configured length; called on every new connection. Before the first call nothing
    /// is sent.
    void init();
    void update(float elapsed);

private:
    float interval_ = 15;
    float elapsed_ = 0;
    RZSocketBuffer frame_;
};

}  // namespace RZ
