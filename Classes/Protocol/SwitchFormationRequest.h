#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Gives a team another formation.
struct SwitchFormationRequest {
    static constexpr std::int32_t code = 11209;
    std::string queueUID;
    std::int32_t formationID = 0;  // row of the formation table

    void fields(FieldWriter& out) const { out(queueUID, formationID); }
};

}  // namespace RZ
