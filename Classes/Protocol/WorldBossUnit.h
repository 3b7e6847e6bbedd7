#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A player in the ranking of the world boss's event.
struct WorldBossUnit : RZUnitResponse {
    std::string roleId;
    std::int32_t rank = 0;
    std::string name;
    std::int32_t hp = 0;  // the damage that he has done to the boss
    // the button in his row: 0: watch his team, 1: receive the reward, 2: none, the reward was received
    std::int32_t status = 0;

    void fields(FieldReader& in) { in(roleId, rank, name, hp, status); }
};

}  // namespace RZ
