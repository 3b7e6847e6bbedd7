#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the looting is over.
struct EndLootResultResponse : Registered<EndLootResultResponse, RZServerResponse> {
    std::int32_t timeIdx = 0;  // the duration that was chosen, in steps of three hours
    bool isSuccess = false;    // the looting is over
    std::int32_t cdTime = 0;   // only while it isn't over: seconds left
    // Only while it isn't over: why a request was refused. The error's id is 0 if none was refused.
    ErrorOperationUnit errorUnit;

    void fields(FieldReader& in) override {
        in(timeIdx, isSuccess);
        if (!isSuccess) in(cdTime, errorUnit);
    }
};

}  // namespace RZ
