#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the cards in another player's team.
struct WatchTeamRequest {
    static constexpr std::int32_t code = 11811;
    std::string roleId;

    void fields(FieldWriter& out) const { out(roleId); }
};

}  // namespace RZ
