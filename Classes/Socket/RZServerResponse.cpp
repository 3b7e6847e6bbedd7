/*
 * Decodes a frame's body through the derived class's `fields`.
 */
#include "Socket/RZServerResponse.h"

#include "engine/base/Log.h"

namespace RZ {

void RZServerResponse::readMessage(const char* data, std::uint32_t length) {
    RZSocketBuffer body(std::string_view(data, length));
    msgCode_ = body.readInt();
    FieldReader in(body);
    fields(in);
    // `hasFailed` wouldn't do here: `readBlock` clears it after a block that was too short.
    damaged_ = body.hasRefused();
    if (damaged_) engine::log("Message %d doesn't fit %s.", msgCode_, GetClassInfo().name().c_str());
}

}  // namespace RZ
