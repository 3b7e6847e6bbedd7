#pragma once

#include "Data/ItemTables.h"
#include "Data/ThingLook.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct ContainerUnit;
struct LoadGameContainerDataResponse;
}  // namespace RZ

/// An item and its count. The player's own items belong to the bag; other records are rewards or wares.
class RZItemUserData : public RowUserData<RZItemUserData, RZItemInfoData>, public ThingLook {
public:
    int count = 0;
    int firstCount = 0;  // for a reward: how many the player had before (`firstCount`) and has now (`changedCount`)
    int changedCount = 0;

    std::string getDescription() const { return withRemarkBelow(getCfgdata()->getItemDesc()); }
    int getItemType() const { return getCfgdata()->getItemType(); }
    bool getIsCurrrency() const;

    void putData() override { setItem(*getCfgdata()); }
    void putDataWithUnit(const RZ::ContainerUnit& unit);

    /// The whole bag, as the server sends it after the login.
    static RZ::Records<RZItemUserData> putDatasWithMessage(const RZ::LoadGameContainerDataResponse& response);
};
