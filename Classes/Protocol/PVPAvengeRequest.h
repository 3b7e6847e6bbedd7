#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Avenges the fight that a letter reports.
struct PVPAvengeRequest {
    static constexpr std::int32_t code = 11329;
    std::string avengeId;  // as in the letter

    void fields(FieldWriter& out) const { out(avengeId); }
};

}  // namespace RZ
