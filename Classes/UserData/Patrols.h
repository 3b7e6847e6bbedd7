#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {

/// The rivals whom the player can meet on patrol. Owned by RZUserData.
struct Patrols {
    Records<RZRivalUserData> patrolDataVector;
    int remainPatrolTime = 0;  // patrols left
};

Patrols& patrols();

}  // namespace RZ
