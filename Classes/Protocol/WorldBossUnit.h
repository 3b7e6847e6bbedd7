#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A player's place in the fight against the world boss.
struct WorldBossUnit : RZUnitResponse {
    std::string roleId;
    std::int32_t rank = 0;
    std::string name;
    std::int32_t hp = 0;      // taken from the boss
    std::int32_t status = 0;  // 0 the team can be watched, 1 the reward can be received, 2 it was received

    void fields(FieldReader& in) { in(roleId, rank, name, hp, status); }
};

}  // namespace RZ
