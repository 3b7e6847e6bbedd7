#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An entry of the recharge list.
struct PayUnit : RZUnitResponse {
    std::int32_t payId = 0;  // row of the recharge table
    std::int32_t unionDoller = 0;
    std::string items;         // the bonus: "kind,row,count;kind,row,count"
    std::int32_t endTime = 0;  // seconds for which the offer still stands
    std::string description;

    void fields(FieldReader& in) { in(payId, unionDoller, items, endTime, description); }
};

}  // namespace RZ
