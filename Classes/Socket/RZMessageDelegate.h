#pragma once

namespace RZ {

class RZServerResponse;

/// Receives the server's messages, once registered with `registDelegate`, which doesn't take the ownership.
class RZMessageDelegate {
public:
    virtual ~RZMessageDelegate() = default;
    /// Whether this delegate wants messages with this code. `process` finds out their class by `dynamic_cast`.
    virtual bool isProcesssMsgCode(int code) = 0;
    virtual void process(RZServerResponse* response) = 0;
};

}  // namespace RZ
