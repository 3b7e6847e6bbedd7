#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the fight that a letter reports, to watch it.
struct PVPReplayRequest {
    static constexpr std::int32_t code = 11331;
    std::string avengeId;  // as in the letter

    void fields(FieldWriter& out) const { out(avengeId); }
};

}  // namespace RZ
