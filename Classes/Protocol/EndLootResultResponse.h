#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the looting is over.
struct EndLootResultResponse : Registered<EndLootResultResponse, RZServerResponse> {
    std::int32_t timeIdx = 0;      // as it was started
    bool isSuccess = false;        // it is over
    std::int32_t cdTime = 0;       // only when not: the time left
    ErrorOperationUnit errorUnit;  // only when not: why, if its id isn't 0

    void fields(FieldReader& in) override {
        in(timeIdx, isSuccess);
        if (!isSuccess) in(cdTime, errorUnit);
    }
};

}  // namespace RZ
