#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts a fight against one of the players that a ReadyToPVPResponse has offered.
struct ChoosePVPTargetRequest {
    static constexpr std::int32_t code = 11321;
    std::uint8_t pvpType = 0;  // the `pvpType` of the ReadyToPVPResponse, or 3 to fight again after a lost fight
    std::string rivalGuid;
    std::string queueGuid;       // the team that fights
    std::uint8_t fightKind = 0;  // 1: fair, 2: hard, which costs more energy
    std::string itemGuid;        // an item that restores missing energy; the game always leaves it empty
    std::string avengeId;        // the `avengeId` of the player to fight, as the server sent it

    void fields(FieldWriter& out) const { out(pvpType, rivalGuid, queueGuid, fightKind, itemGuid, avengeId); }
};

}  // namespace RZ
