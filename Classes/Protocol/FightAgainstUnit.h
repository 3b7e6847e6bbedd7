#pragma once

#include "Protocol/FightAgainstCardUnit.h"

namespace RZ {

/// Another player, whom the player can fight.
struct FightAgainstUnit : RZUnitResponse {
    std::string guid;
    std::int32_t resourceID = 0;  // the player's picture: row of the card table
    std::string name;
    std::int32_t level = 0;
    std::int16_t rank = 0;
    std::int32_t score = 0;
    std::int32_t combatpower = 0;
    std::string thirdText;  // unused
    List8<FightAgainstCardUnit> cards;
    std::string avengeId;  // the game sends it back in the ChoosePVPTargetRequest

    void fields(FieldReader& in) {
        in(guid, resourceID, name, level, rank, score, combatpower, thirdText, cards, avengeId);
    }
};

}  // namespace RZ
