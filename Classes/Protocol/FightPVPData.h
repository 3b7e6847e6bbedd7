#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The player's reward for a fight against another player.
struct FightPVPData {
    std::int32_t exp = 0;
    std::int32_t cash = 0;

    void fields(FieldReader& in) { in(exp, cash); }
};

}  // namespace RZ
