#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The fighter who takes a hit in place of its target, and the skill that he uses for this.
struct FightBeforeUnderAttackData {
    std::int32_t skillOwner = 0;
    std::int32_t skillID = 0;

    void fields(FieldReader& in) { in(skillOwner, skillID); }
};

}  // namespace RZ
