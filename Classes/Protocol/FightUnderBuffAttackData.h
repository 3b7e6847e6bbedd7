#pragma once

#include "Protocol/PropertyUnit.h"

namespace RZ {

/// A buff that a fighter gains or loses.
struct FightUnderBuffAttackData {
    std::int32_t buffID = 0;
    std::uint8_t addRemove = 0;  // 1: gains it, otherwise loses it
    bool isPropChange = false;
    PropertyUnit propChange;  // only when isPropChange

    void fields(FieldReader& in) {
        in(buffID, addRemove, isPropChange);
        if (isPropChange) in(propChange);
    }
};

}  // namespace RZ
