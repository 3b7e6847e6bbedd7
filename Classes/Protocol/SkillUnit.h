#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A skill of a card.
struct SkillUnit : RZUnitResponse {
    std::string guid;
    std::int32_t resID = 0;  // row of the skill table
    std::int16_t level = 0;
    std::int32_t exp = 0;  // experience since the skill reached this level
    std::int32_t expMax = 0;
    std::uint8_t probability = 0;  // how likely the card uses the skill in an attack, in percent

    void fields(FieldReader& in) { in(guid, resID, level, exp, expMax, probability); }
};

}  // namespace RZ
