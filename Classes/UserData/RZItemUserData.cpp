#include "UserData/RZItemUserData.h"

RZ::Records<RZItemUserData> RZItemUserData::putDatasWithMessage(const RZ::LoadGameContainerDataResponse& response) {
    RZ::Records<RZItemUserData> bag;
    for (const RZ::ContainerUnit& unit : response.itemUnits) {
        bag.push_back(create());
        bag.back()->initWithIDC(unit.cfgID);
        bag.back()->putDataWithUnit(unit);
    }
    return bag;
}
