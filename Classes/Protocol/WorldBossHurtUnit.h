#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A player's blow against the world boss.
struct WorldBossHurtUnit : RZUnitResponse {
    std::string roleId;
    std::int32_t resourceId = 0;  // the player's picture
    std::string name;
    std::int32_t hp = 0;  // taken from the boss

    void fields(FieldReader& in) { in(roleId, resourceId, name, hp); }
};

}  // namespace RZ
