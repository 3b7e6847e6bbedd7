#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The fighter and the reserve that have changed places.
struct ChangeFightCardPositionResponse : Registered<ChangeFightCardPositionResponse, ResultResponse> {
    std::uint8_t fightType = 0;  // 1: also swap them on the adventure map
    std::string cardIn;
    std::string cardOut;

    void fields(FieldReader& in) override {
        in(fightType);
        ResultResponse::fields(in);
    }
    void successFields(FieldReader& in) override { in(cardIn, cardOut); }
};

}  // namespace RZ
