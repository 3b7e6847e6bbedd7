#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player could use the item to capture enemies.
struct CaptureResultResponse : Registered<CaptureResultResponse, ResultResponse> {
    List8<std::string> cardUIDs;  // the captured enemies; may be empty

    void successFields(FieldReader& in) override { in(cardUIDs); }
};

}  // namespace RZ
