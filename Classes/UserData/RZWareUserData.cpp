/*
 * Fills wares either from an id and count or from a warehouse message, where the type has to be
 * known before the row is loaded.
 */
#include "UserData/RZWareUserData.h"

#include "Protocol/WarehouseUnit.h"
#include "Utils/Text.h"

engine::Ref<RZWareUserData> RZWareUserData::createWithCount(int type, int id, int count) {
    const auto ware = create(type);
    // The type is already set by create, so the row is found in the right table.
    ware->initWithIDC(id);
    ware->count = count;
    return ware;
}

void RZWareUserData::putDataWithUnit(const RZ::WarehouseUnit& unit) {
    type = unit.type;  // set first, since it decides which table contains the row
    initWithIDC(unit.cfgID);
    guid = unit.guid;
    count = unit.count;
}

void RZWareUserData::setConditionIndex(int wins) {
    condition = formatString("%d连胜", wins);
}
