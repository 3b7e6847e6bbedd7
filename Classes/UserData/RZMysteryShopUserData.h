#pragma once

#include "Protocol/MysteryShopUnit.h"
#include "UserData/RZWareUserData.h"

/// A ware of the black market.
class RZMysteryShopUserData : public RowUserData<RZMysteryShopUserData, RZBaseData> {
public:
    RZ::MysteryShopUnit offer;  // its price, and how many the player can still buy
    engine::Ref<RZWareUserData> wareData;

    void putDataWithUnit(const RZ::MysteryShopUnit& unit) {
        offer = unit;
        wareData = RZWareUserData::createWithCount(unit.type, unit.itemID, unit.count);
    }
};
