#include "Socket/RZServerResponse.h"

namespace RZ {

void RZServerResponse::readMessage(const char* data, std::uint32_t length) {
    RZSocketBuffer body(std::string_view(data, length));
    msgCode_ = body.readInt();
    FieldReader in(body);
    fields(in);
    damaged_ = body.hasRefused();
}

}  // namespace RZ
