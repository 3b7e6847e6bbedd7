#pragma once

namespace RZ {

/// Is told whether connecting to the game server has succeeded.
class RZSocketDelegate {
public:
    virtual ~RZSocketDelegate() = default;
    virtual void onSocketDidConnect() = 0;
    virtual void onSocketConnetFailed() = 0;
};

}  // namespace RZ
