#pragma once

#include "UserData/RZRivalUserData.h"

namespace RZ {

/// The rivals whom the player can meet on patrol. Owned by RZUserData.
struct Patrols {
    Records<RZRivalUserData> patrolDataVector;
    int remainPatrolTime = 0;  // how many more of the rivals the player may fight
};

Patrols& patrols();

}  // namespace RZ
