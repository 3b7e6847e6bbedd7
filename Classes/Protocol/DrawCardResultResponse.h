#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The new cards that the player has drawn.
struct DrawCardResultResponse : Registered<DrawCardResultResponse, ResultResponse> {
    List8<std::string> cardIDs;  // for each card either its id or its row of the card table
    bool extraFlag = false;      // unused; only if it is true, the next two fields are sent
    std::int32_t extraValue = 0;
    std::int16_t extraShort = 0;

    void successFields(FieldReader& in) override {
        in(cardIDs, extraFlag);
        if (extraFlag) in(extraValue, extraShort);
    }
};

}  // namespace RZ
