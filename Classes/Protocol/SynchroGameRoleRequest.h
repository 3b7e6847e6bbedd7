#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the value of one counter. The server answers with an UpdateNumbericValueResponse, where the tags are
/// listed.
struct SynchroGameRoleRequest {
    static constexpr std::int32_t code = 11063;
    std::int16_t tag = 0;

    void fields(FieldWriter& out) const { out(tag); }
};

}  // namespace RZ
