#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {

/// Whom the player meets on patrol. The hub owns it.
struct Patrols {
    Records<RZRivalUserData> patrolDataVector;
    int remainPatrolTime = 0;  // how many patrols are left
};

Patrols& patrols();

}  // namespace RZ
