#pragma once

#include "Protocol/ChoosePVPTargetRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZQueueUserData.h"

/// How a team goes into a fight against another player's. The harder way costs energy.
enum class FightStrength { Fair = 1, Hard = 2 };

/// Tells the server whom the player fights. The battle, or why there is none, comes to the page that shows.
inline void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                        const std::string& avengeId) {
    RZ::sendMsg(RZ::ChoosePVPTargetRequest{.pvpType = static_cast<std::uint8_t>(pvpType),
                                           .rivalGuid = rival,
                                           .queueGuid = team.guid,
                                           .fightKind = static_cast<std::uint8_t>(strength),
                                           .avengeId = avengeId});
}
