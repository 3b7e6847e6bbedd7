#pragma once

#include "Data/ItemTables.h"
#include "Protocol/PayUnit.h"
#include "UserData/Reward.h"
#include "Utils/SecondsLeft.h"

/// An offer for real money. The row contains the price and the points.
class RZPayInfoUserData : public RowUserData<RZPayInfoUserData, RZPayInfoData> {
public:
    RZ::PayUnit offer;     // the bonus
    SecondsLeft timeLeft;  // for an offer that ends
    RZ::Records<RZWareUserData> encourageItems;

    void putDataWithUnit(const RZ::PayUnit& unit) {
        initWithIDC(unit.payId);
        offer = unit;
        timeLeft = unit.endTime;
        encourageItems = readRewards(unit.items);
    }
    bool hasEnded() const { return offer.endTime > 0 && timeLeft == 0; }
};
