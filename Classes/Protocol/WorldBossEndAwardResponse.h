#pragma once

#include "Protocol/ItemUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A reward for fighting the world boss. It can come during a fight, after it, or when the boss has gone.
struct WorldBossEndAwardResponse : Registered<WorldBossEndAwardResponse, RZServerResponse> {
    std::int32_t hp = 0;  // taken from the boss
    List32<ItemUnit> items;

    void fields(FieldReader& in) override { in(hp, items); }
};

}  // namespace RZ
