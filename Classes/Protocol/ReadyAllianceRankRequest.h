#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Challenges a player in the arena; the fight begins with the messages of any other against a player.
struct ReadyAllianceRankRequest {
    static constexpr std::int32_t code = 11805;
    std::string roleId;

    void fields(FieldWriter& out) const { out(roleId); }
};

}  // namespace RZ
