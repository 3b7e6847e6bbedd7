#pragma once

#include "UserData/RZPayInfoUserData.h"

namespace RZ {

/// The offers to buy the paid currency with real money. Owned by RZUserData.
struct Recharge {
    Records<RZPayInfoUserData> payInfoUserDatas;
    bool isFirst = false;  // the player hasn't bought any yet, and gets gifts with his first purchase
    int upVipMoney = 0;    // how much money he still has to spend for the next VIP level
};

Recharge& recharge();

}  // namespace RZ
