#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Fights one of the players offered.
struct ChoosePVPTargetRequest {
    static constexpr std::int32_t code = 11321;
    std::uint8_t pvpType = 0;  // as the offer told it
    std::string rivalGuid;
    std::string queueGuid;       // the team that fights
    std::uint8_t fightKind = 0;  // by which of the two buttons, 1 or 2
    std::string itemGuid;        // what restores the missing energy; empty when none does
    std::string avengeId;        // the rival's

    void fields(FieldWriter& out) const { out(pvpType, rivalGuid, queueGuid, fightKind, itemGuid, avengeId); }
};

}  // namespace RZ
