#pragma once

#include "Protocol/ItemUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A reward for fighting the world boss. It may arrive during a fight, after the fight, or after the end of the event.
struct WorldBossEndAwardResponse : Registered<WorldBossEndAwardResponse, RZServerResponse> {
    std::int32_t hp = 0;  // the damage that the player has done to the boss
    List32<ItemUnit> items;

    void fields(FieldReader& in) override { in(hp, items); }
};

}  // namespace RZ
