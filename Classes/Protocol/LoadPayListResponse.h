#pragma once

#include "Protocol/PayUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The offers to buy the paid currency with real money.
struct LoadPayListResponse : Registered<LoadPayListResponse, RZServerResponse> {
    List8<PayUnit> payUnits;
    bool isFirst = false;  // whether the player can still use the special offer for his first purchase
    std::int32_t rmb = 0;  // how many yuan he must still spend to reach the next VIP level

    void fields(FieldReader& in) override { in(payUnits, isFirst, rmb); }
};

}  // namespace RZ
