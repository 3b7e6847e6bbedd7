#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct LoadAllFormationSetResponse;
}

/// A formation of the player: it says in which row each of a team's five places stands in a fight.
class RZFormationUserData : public RowUserData<RZFormationUserData, RZFormationInfoData> {
public:
    int index = 0;  // index in the list of the player's formations

    static RZ::Records<RZFormationUserData> putDatasWithMessage(const RZ::LoadAllFormationSetResponse& response);

    std::string getName() const { return getCfgdata()->getName(); }
    /// The row in which a place (1 to 5) of the team stands; 0 for other places.
    int getPositionByIndex(int place) const;
};
