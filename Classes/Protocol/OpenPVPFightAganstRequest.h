#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unused: the server sends the ReadyToPVPResponse without a request.
struct OpenPVPFightAganstRequest {
    static constexpr std::int32_t code = 11325;
    std::uint8_t value = 0;

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
