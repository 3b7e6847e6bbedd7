/*
 * Turns an encoded request into a frame by putting its length in front.
 */
#include "Socket/RZClientRequest.h"

#include "engine/base/Log.h"

namespace RZ {

RZSocketBuffer RZClientRequest::toMessage() const {
    // The length includes its own two bytes: a request with only a code gives 2 + 4 = 6.
    const std::uint32_t length = sizeof(std::int16_t) + body_.size();
    if (body_.hasFailed() || length > RZSocketBuffer::maxLength) {
        engine::log("Request %d is too long and isn't sent.", code_);
        return {};
    }
    RZSocketBuffer frame;
    frame.writeShort(static_cast<std::int16_t>(length));
    frame.writeBytes(body_);
    return frame;
}

}  // namespace RZ
