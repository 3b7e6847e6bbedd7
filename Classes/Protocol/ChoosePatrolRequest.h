#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Fights a player who can be met on patrol.
struct ChoosePatrolRequest {
    static constexpr std::int32_t code = 11379;
    std::string guid;  // id of the player to fight

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
