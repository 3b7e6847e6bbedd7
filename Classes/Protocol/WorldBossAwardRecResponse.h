#pragma once

#include "Protocol/ItemUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The reward for the last event of the world boss.
struct WorldBossAwardRecResponse : Registered<WorldBossAwardRecResponse, RZServerResponse> {
    std::int32_t hp = 0;  // the damage that the player has done to the boss
    std::int32_t rank = 0;
    List32<ItemUnit> items;

    void fields(FieldReader& in) override { in(hp, rank, items); }
};

}  // namespace RZ
