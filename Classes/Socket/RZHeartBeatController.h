#pragma once

#include "Socket/RZSocketBuffer.h"

namespace RZ {

/// Sends a heartbeat at regular intervals, so that the connection isn't closed because it looks idle.
class RZHeartBeatController {
public:
    /// Called on every new connection: reads the length of the interval from the settings, and starts a new interval.
    /// Before the first call, no heartbeat is sent.
    void init();
    /// Called in each step of the main loop. `elapsed`: by how many seconds the interval advances.
    void update(float elapsed);

private:
    float interval_ = 15;
    float elapsed_ = 0;
    RZSocketBuffer frame_;
};

}  // namespace RZ
