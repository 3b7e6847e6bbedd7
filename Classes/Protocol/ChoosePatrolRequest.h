#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts a fight against one of the players in the AllPatrolViewResponse.
struct ChoosePatrolRequest {
    static constexpr std::int32_t code = 11379;
    std::string guid;  // id of the player to fight

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
