#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Challenges a player in the arena. If the server allows the fight, it answers with a ReadyToPVPResponse or a
/// ReadyToFightResponse.
struct ReadyAllianceRankRequest {
    static constexpr std::int32_t code = 11805;
    std::string roleId;

    void fields(FieldWriter& out) const { out(roleId); }
};

}  // namespace RZ
