#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for a new fight against the opponent in a battle report.
struct PVPAvengeRequest {
    static constexpr std::int32_t code = 11329;
    std::string avengeId;  // the `avengeId` of the letter, see NoticeUnit

    void fields(FieldWriter& out) const { out(avengeId); }
};

}  // namespace RZ
