#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// A mission starts or stops waiting until the player presses a certain button.
struct UpdateMissionFunctionIDResponse : Registered<UpdateMissionFunctionIDResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1 begins, 2 stops
    std::int32_t functionID = 0;

    void fields(FieldReader& in) override { in(updateType, functionID); }
};

}  // namespace RZ
