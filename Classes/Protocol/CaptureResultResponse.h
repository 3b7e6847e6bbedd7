#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// How the capture went.
struct CaptureResultResponse : Registered<CaptureResultResponse, ResultResponse> {
    List8<std::string> cardUIDs;  // the cards caught

    void successFields(FieldReader& in) override { in(cardUIDs); }
};

}  // namespace RZ
