#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The cards drawn.
struct DrawCardResultResponse : Registered<DrawCardResultResponse, ResultResponse> {
    List8<std::string> cardIDs;  // each the guid of a new card, or a row of the card table
    bool extraFlag = false;      // unused; the next two fields are sent only when it is set
    std::int32_t extraValue = 0;
    std::int16_t extraShort = 0;

    void successFields(FieldReader& in) override {
        in(cardIDs, extraFlag);
        if (extraFlag) in(extraValue, extraShort);
    }
};

}  // namespace RZ
