#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the default team may go.
struct CheckQueueResultResponse : Registered<CheckQueueResultResponse, ResultResponse> {
    std::uint8_t fightType = 0;   // as asked
    std::int32_t extraValue = 0;  // unused

    void fields(FieldReader& in) override {
        in(fightType);
        ResultResponse::fields(in);
    }
    void successFields(FieldReader& in) override { in(extraValue); }
};

}  // namespace RZ
