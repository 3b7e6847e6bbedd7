#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unused: the player pays through the host and the account service, see Login/Payments.h.
struct PayItemRequest {
    static constexpr std::int32_t code = 11703;
    std::int32_t value = 0;

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
