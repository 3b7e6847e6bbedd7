#pragma once

#include "UserData/ThingUserData.h"

#include <string>

namespace RZ {
struct WarehouseUnit;
}

/// A number of cards or items of one kind: what any reward is made of, what a shop sells, or what waits in the
/// warehouse.
class RZWareUserData : public ThingUserData<RZWareUserData> {
public:
    explicit RZWareUserData(int type = 0) { this->type = type; }
    /// Ready to be shown.
    static engine::Ref<RZWareUserData> createWithCount(int type, int id, int count);

    int count = 0;

    // In the warehouse.
    int place = 0;
    bool isLifetime = false;  // it expires
    float lifetime = 0;       // seconds left

    // In a list of rewards.
    int sortId = 0;
    std::string condition;

    void putDataWithUnit(const RZ::WarehouseUnit& unit);
    /// The condition is so many wins in a row.
    void setConditionIndex(int wins);
};
