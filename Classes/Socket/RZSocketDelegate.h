#pragma once

namespace RZ {

/// Hears how an attempt to connect to the game server ended.
class RZSocketDelegate {
public:
    virtual ~RZSocketDelegate() = default;
    virtual void onSocketDidConnect() = 0;
    virtual void onSocketConnetFailed() = 0;
};

}  // namespace RZ
