#pragma once

#include "Socket/RZSocketBuffer.h"

namespace RZ {

/// Keeps the connection from looking idle. Counts the steps of the main loop, not seconds.
class RZHeartBeatController {
public:
    /// Starts over with the configured interval, on every new connection. Before the first it sends nothing.
    void init();
    void update(float elapsed);

private:
    float interval_ = 15;
    float sum_ = 0;
    RZSocketBuffer frame_;
};

}  // namespace RZ
