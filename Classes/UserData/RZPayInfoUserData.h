#pragma once

#include "Data/ItemTables.h"
#include "Protocol/PayUnit.h"
#include "UserData/Reward.h"

/// A recharge offer. Its row has the price and the points that it gives.
class RZPayInfoUserData : public RowUserData<RZPayInfoUserData, RZPayInfoData> {
public:
    RZ::PayUnit offer;  // what comes on top, and for how long; screens count the time down
    RZ::Records<RZWareUserData> encourageItems;

    void putDataWithUnit(const RZ::PayUnit& unit) {
        initWithIDC(unit.payId);
        offer = unit;
        encourageItems = readRewards(unit.items);
    }
};
