#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// One player's hit on the world boss.
struct WorldBossHurtUnit : RZUnitResponse {
    std::string roleId;
    std::int32_t resourceId = 0;  // the player's picture: row of the card table
    std::string name;
    std::int32_t hp = 0;  // the damage

    void fields(FieldReader& in) { in(roleId, resourceId, name, hp); }
};

}  // namespace RZ
