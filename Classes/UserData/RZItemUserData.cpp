#include "UserData/RZItemUserData.h"

RZ::Records<RZItemUserData> RZItemUserData::putDatasWithMessage(const RZ::LoadGameContainerDataResponse& response) {
    return RZ::makeRecords<RZItemUserData>(response.itemUnits, [](auto& item, const auto& unit) {
        item.initWithIDC(unit.cfgID);
        item.putDataWithUnit(unit);
    });
}
