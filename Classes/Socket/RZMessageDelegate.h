#pragma once

namespace RZ {

class RZServerResponse;

/// Receives the server's messages after it was registered with `registDelegate`. It isn't owned, so it has to
/// unregister before it is destroyed.
class RZMessageDelegate {
public:
    virtual ~RZMessageDelegate() = default;
    /// Whether this delegate wants messages with this code. `process` then uses `dynamic_cast` to find out the
    /// message's class.
    virtual bool isProcesssMsgCode(int code) = 0;
    virtual void process(RZServerResponse* response) = 0;
};

}  // namespace RZ
