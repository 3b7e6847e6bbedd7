#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Puts fragments together.
struct ItemFragmentsRequest {
    static constexpr std::int32_t code = 11265;
    std::string itemGuid;

    void fields(FieldWriter& out) const { out(itemGuid); }
};

}  // namespace RZ
