#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Fights one of the players offered.
struct ChoosePVPTargetRequest {
    static constexpr std::int32_t code = 11321;
    std::uint8_t pvpType = 0;  // as in the ReadyToPVPResponse; 3 for another try after a lost fight
    std::string rivalGuid;
    std::string queueGuid;       // the team that fights
    std::uint8_t fightKind = 0;  // 1 fair, 2 hard, which costs energy
    std::string itemGuid;        // an item that restores missing energy; the game always leaves it empty
    std::string avengeId;        // the `avengeId` that came with the rival

    void fields(FieldWriter& out) const { out(pvpType, rivalGuid, queueGuid, fightKind, itemGuid, avengeId); }
};

}  // namespace RZ
