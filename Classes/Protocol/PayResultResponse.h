#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether a recharge was credited.
struct PayResultResponse : Registered<PayResultResponse, ResultResponse> {
    std::uint8_t itemID = 0;  // the entry of the recharge list

    void successFields(FieldReader& in) override { in(itemID); }
};

}  // namespace RZ
