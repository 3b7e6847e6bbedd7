#pragma once

#include "Protocol/GemUnit.h"
#include "Protocol/PropertyUnit.h"
#include "Protocol/SkillUnit.h"

namespace RZ {

/// A card that the player owns, or another card that a screen shows.
struct CardUnit : RZUnitResponse {
    std::string guid;
    std::int32_t resID = 0;          // row of the card table
    bool isMainCard = false;         // the hero that stands for the player
    List16<PropertyUnit> propUnits;  // "level", "hp", "attack" and so on
    List8<SkillUnit> skillUnits;
    List8<GemUnit> gemUnits;

    void fields(FieldReader& in) { in(guid, resID, isMainCard, propUnits, skillUnits, gemUnits); }
};

}  // namespace RZ
