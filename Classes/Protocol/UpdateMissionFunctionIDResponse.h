#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// A mission needs the player to press a certain button, or doesn't need this any longer.
struct UpdateMissionFunctionIDResponse : Registered<UpdateMissionFunctionIDResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1: needs it, 2: doesn't need it any longer
    std::int32_t functionID = 0;

    void fields(FieldReader& in) override { in(updateType, functionID); }
};

}  // namespace RZ
