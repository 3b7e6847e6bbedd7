#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the player's role has finished looting.
struct EndLootResultResponse : Registered<EndLootResultResponse, RZServerResponse> {
    std::int32_t timeIdx = 0;  // the duration that the player has chosen, in steps of three hours
    bool isSuccess = false;    // true: the looting is over
    std::int32_t cdTime = 0;   // only if it isn't over: seconds left
    // Only if it isn't over: why the server has refused a request. If it hasn't refused one, `errorID` is 0.
    ErrorOperationUnit errorUnit;

    void fields(FieldReader& in) override {
        in(timeIdx, isSuccess);
        if (!isSuccess) in(cdTime, errorUnit);
    }
};

}  // namespace RZ
