#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A reserve replaces a fighter.
struct FightReplaceData {
    std::int32_t newUnit = 0;
    std::int32_t oldUnit = 0;

    void fields(FieldReader& in) { in(newUnit, oldUnit); }
};

}  // namespace RZ
