#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An offer to buy the paid currency with real money.
struct PayUnit : RZUnitResponse {
    std::int32_t payId = 0;  // row of the table of purchase offers
    std::int32_t unionDoller = 0;
    std::string items;         // the gifts that come with it: "kind,row,count;kind,row,count"
    std::int32_t endTime = 0;  // seconds until the offer ends; 0: it has no end
    std::string description;

    void fields(FieldReader& in) { in(payId, unionDoller, items, endTime, description); }
};

}  // namespace RZ
