#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Which cards have been swapped.
struct ChangeFightCardPositionResponse : Registered<ChangeFightCardPositionResponse, ResultResponse> {
    std::uint8_t fightType = 0;  // 1 when the swap is for the adventure map
    std::string cardIn;
    std::string cardOut;

    void fields(FieldReader& in) override {
        in(fightType);
        ResultResponse::fields(in);
    }
    void successFields(FieldReader& in) override { in(cardIn, cardOut); }
};

}  // namespace RZ
