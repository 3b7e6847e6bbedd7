#pragma once

#include "Protocol/ItemUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The event of the world boss ends with a reward.
struct WorldBossEndAwardResponse : Registered<WorldBossEndAwardResponse, RZServerResponse> {
    std::int32_t hp = 0;  // taken from the boss
    List32<ItemUnit> items;

    void fields(FieldReader& in) override { in(hp, items); }
};

}  // namespace RZ
