#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unused: recharging goes through the host and the account service.
struct PayItemRequest {
    static constexpr std::int32_t code = 11703;
    std::int32_t value = 0;

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
