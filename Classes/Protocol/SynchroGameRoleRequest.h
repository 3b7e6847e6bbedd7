#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for one counter, which comes back as an UpdateNumbericValueResponse with the same tag.
struct SynchroGameRoleRequest {
    static constexpr std::int32_t code = 11063;
    std::int16_t tag = 0;

    void fields(FieldWriter& out) const { out(tag); }
};

}  // namespace RZ
