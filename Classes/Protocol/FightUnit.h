#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A fighter or a reserve, in a battle or on the adventure map.
struct FightUnit : RZUnitResponse {
    std::string guid;
    std::int32_t resourceID = 0;  // row of the card table
    std::uint8_t fid = 0;         // the fighter's id in the FightScriptResponse
    std::uint8_t teamNumber = 0;  // 1: the player's side, 2: the enemy's
    std::int32_t level = 0;       // only for the player's side
    std::int32_t exp = 0;         // only for the player's side
    std::int32_t expMax = 0;      // only for the player's side
    bool isIntoFormation = false;
    std::uint8_t index = 0;     // column in the formation, from 1
    std::uint8_t position = 0;  // row in the formation, from 1
    std::int32_t hpMax = 0;
    std::int32_t hp = 0;
    std::int32_t combatPower = 0;
    bool isDead = false;
    bool isReplace = false;  // true for a reserve, who can replace a fighter

    void fields(FieldReader& in) {
        in(guid, resourceID, fid, teamNumber);
        if (teamNumber == 1) in(level, exp, expMax);
        in(isIntoFormation, index, position, hpMax, hp, combatPower, isDead, isReplace);
    }
};

}  // namespace RZ
