#pragma once

#include "Data/ItemTables.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct ContainerUnit;
struct LoadGameContainerDataResponse;
}  // namespace RZ

/// A stack of one item: in the player's bag, of which the hub owns the entries, or wherever else one is shown.
class RZItemUserData : public RowUserData<RZItemUserData, RZItemInfoData>, public ThingLook {
public:
    int count = 0;
    int firstCount = 0;  // of a reward: how many there were before, and how many there are now
    int changedCount = 0;

    std::string getDescription() const { return getCfgdata()->getItemDesc(); }
    int getItemType() const { return getCfgdata()->getItemType(); }
    bool getIsCurrrency() const;

    void putData() override { takeItem(*getCfgdata()); }
    void putDataWithUnit(const RZ::ContainerUnit& unit);

    /// The bag, as it is after the login.
    static RZ::Records<RZItemUserData> putDatasWithMessage(const RZ::LoadGameContainerDataResponse& response);
};
