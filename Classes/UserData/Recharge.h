#pragma once

#include "UserData/RZPayInfoUserData.h"

namespace RZ {

/// What the player can buy with money. The hub owns it.
struct Recharge {
    Records<RZPayInfoUserData> payInfoUserDatas;
    bool isFirst = false;  // the offer for the first recharge stands
    int upVipMoney = 0;    // still missing to the next VIP level
};

Recharge& recharge();

}  // namespace RZ
