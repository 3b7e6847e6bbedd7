#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The cards drawn.
struct DrawCardResultResponse : Registered<DrawCardResultResponse, ResultResponse> {
    List8<std::string> cardIDs;  // a card of the role's, or else a row of the card table
    bool extraFlag = false;      // unused, as is what it brings
    std::int32_t extraValue = 0;
    std::int16_t extraShort = 0;

    void successFields(FieldReader& in) override {
        in(cardIDs, extraFlag);
        if (extraFlag) in(extraValue, extraShort);
    }
};

}  // namespace RZ
