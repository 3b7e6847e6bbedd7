#pragma once

namespace RZ {

/// Its functions are called when connecting to the game server has succeeded or failed.
class RZSocketDelegate {
public:
    virtual ~RZSocketDelegate() = default;
    virtual void onSocketDidConnect() = 0;
    virtual void onSocketConnetFailed() = 0;
};

}  // namespace RZ
