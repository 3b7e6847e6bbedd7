#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Challenges a player in the arena. If he can be fought, a ReadyToPVPResponse or a ReadyToFightResponse follows.
struct ReadyAllianceRankRequest {
    static constexpr std::int32_t code = 11805;
    std::string roleId;

    void fields(FieldWriter& out) const { out(roleId); }
};

}  // namespace RZ
