#pragma once

#include "Protocol/MysteryShopUnit.h"
#include "UserData/RZWareUserData.h"

/// An offer of the mystery shop.
class RZMysteryShopUserData : public RowUserData<RZMysteryShopUserData, RZBaseData> {
public:
    RZ::MysteryShopUnit offer;  // its price, and how many purchases are still allowed
    engine::Ref<RZWareUserData> wareData;

    void putDataWithUnit(const RZ::MysteryShopUnit& unit) {
        offer = unit;
        wareData = RZWareUserData::createWithCount(unit.type, unit.itemID, unit.count);
    }
};
