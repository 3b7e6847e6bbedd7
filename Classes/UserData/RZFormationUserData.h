#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct LoadAllFormationSetResponse;
}

/// A formation that the player owns: where the five places of a team stand in a fight.
class RZFormationUserData : public RowUserData<RZFormationUserData, RZFormationInfoData> {
public:
    int index = 0;  // its place among the player's formations

    static RZ::Records<RZFormationUserData> putDatasWithMessage(const RZ::LoadAllFormationSetResponse& response);

    std::string getName() const { return getCfgdata()->getName(); }
    /// The spot of a place of the team, 1 to 5; 0 for any other.
    int getPositionByIndex(int place) const;
};
