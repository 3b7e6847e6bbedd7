#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the team is ready to start, see CheckQueueRequest.
struct CheckQueueResultResponse : Registered<CheckQueueResultResponse, ResultResponse> {
    std::uint8_t fightType = 0;   // as in the CheckQueueRequest
    std::int32_t extraValue = 0;  // unused

    void fields(FieldReader& in) override {
        in(fightType);
        ResultResponse::fields(in);
    }
    void successFields(FieldReader& in) override { in(extraValue); }
};

}  // namespace RZ
