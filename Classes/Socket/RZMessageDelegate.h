#pragma once

namespace RZ {

class RZServerResponse;

/// Hears the server's messages from the dispatch, which doesn't own it.
class RZMessageDelegate {
public:
    virtual ~RZMessageDelegate() = default;
    /// Whether it wants messages with this code. Which class a message is of, its run-time type tells.
    virtual bool isProcesssMsgCode(int code) = 0;
    virtual void process(RZServerResponse* response) = 0;
};

}  // namespace RZ
