#pragma once

#include "Protocol/PayUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The offers to buy the paid currency with real money.
struct LoadPayListResponse : Registered<LoadPayListResponse, RZServerResponse> {
    List8<PayUnit> payUnits;
    bool isFirst = false;  // the offer for the first recharge still stands
    std::int32_t rmb = 0;  // the money in yuan that is still missing for the next VIP level

    void fields(FieldReader& in) override { in(payUnits, isFirst, rmb); }
};

}  // namespace RZ
