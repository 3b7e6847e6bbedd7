#pragma once

#include "UserData/ThingUserData.h"

#include <string>

namespace RZ {
struct WarehouseUnit;
}

/// A card or item and its count: a reward, a ware of a shop, or something in the warehouse.
class RZWareUserData : public ThingUserData<RZWareUserData> {
public:
    explicit RZWareUserData(int type = 0) { this->type = type; }
    /// Creates a ware with its name and picture.
    static engine::Ref<RZWareUserData> createWithCount(int type, int id, int count);

    int count = 0;

    // For a list of rewards:
    int sortId = 0;
    std::string condition;

    void putDataWithUnit(const RZ::WarehouseUnit& unit);
    /// Sets the condition "so many wins in a row".
    void setConditionIndex(int wins);
};
