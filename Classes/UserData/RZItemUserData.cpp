/*
 * Reads the bag's items from the server, and tells currencies from other items.
 */
#include "UserData/RZItemUserData.h"

#include "Data/ItemType.h"
#include "Protocol/LoadGameContainerDataResponse.h"

bool RZItemUserData::getIsCurrrency() const {
    return getItemType() == ItemType::Currency;
}

void RZItemUserData::putDataWithUnit(const RZ::ContainerUnit& unit) {
    guid = unit.guid;
    count = boundedNumber(unit.count);
}

RZ::Records<RZItemUserData> RZItemUserData::putDatasWithMessage(const RZ::LoadGameContainerDataResponse& response) {
    return RZ::makeRecords<RZItemUserData>(response.itemUnits, [](auto& item, const auto& unit) {
        // Binds the row first, then adds the server's id and count, which the row doesn't contain.
        item.initWithIDC(unit.cfgID);
        item.putDataWithUnit(unit);
    });
}
