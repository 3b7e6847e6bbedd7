#pragma once

#include "Data/ItemTables.h"
#include "Protocol/PayUnit.h"
#include "UserData/Reward.h"
#include "Utils/SecondsLeft.h"

/// An offer to buy the paid currency with real money. The table row contains the price and the amount.
class RZPayInfoUserData : public RowUserData<RZPayInfoUserData, RZPayInfoData> {
public:
    RZ::PayUnit offer;     // the server's data about the offer, with its bonus
    SecondsLeft timeLeft;  // for an offer that is limited in time
    RZ::Records<RZWareUserData> encourageItems;

    void putDataWithUnit(const RZ::PayUnit& unit) {
        initWithIDC(unit.payId);
        offer = unit;
        timeLeft = unit.endTime;
        encourageItems = readRewards(unit.items);
    }
    bool hasEnded() const { return offer.endTime > 0 && (timeLeft == 0 || timeLeft.isEnding()); }
};
