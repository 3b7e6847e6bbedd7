#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unused: no screen shows the answer.
struct LoadPVPStateDataRequest {
    static constexpr std::int32_t code = 11327;
    std::uint8_t value = 0;

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
