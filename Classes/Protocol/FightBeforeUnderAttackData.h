#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A skill that works before the hit.
struct FightBeforeUnderAttackData {
    std::int32_t skillOwner = 0;
    std::int32_t skillID = 0;

    void fields(FieldReader& in) { in(skillOwner, skillID); }
};

}  // namespace RZ
