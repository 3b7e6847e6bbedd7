#pragma once

#include "UserData/RZPayInfoUserData.h"

namespace RZ {

/// The offers for real money. Owned by RZUserData.
struct Recharge {
    Records<RZPayInfoUserData> payInfoUserDatas;
    bool isFirst = false;  // the player hasn't recharged yet: there are gifts for it
    int upVipMoney = 0;    // money missing to the next VIP level
};

Recharge& recharge();

}  // namespace RZ
