#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player has got the paid currency that he bought.
struct PayResultResponse : Registered<PayResultResponse, ResultResponse> {
    std::uint8_t itemID = 0;  // row of the table of purchase offers

    void successFields(FieldReader& in) override { in(itemID); }
};

}  // namespace RZ
