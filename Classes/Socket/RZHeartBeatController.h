#pragma once

#include "Socket/RZSocketBuffer.h"

namespace RZ {

/// Sends a heartbeat at regular intervals, so that the connection doesn't look idle. Measures the interval in frames of
/// the main loop, not with the system clock.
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
