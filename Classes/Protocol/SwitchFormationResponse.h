#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// The formation that the team has now.
struct SwitchFormationResponse : Registered<SwitchFormationResponse, ResultResponse> {
    std::uint8_t extraByte = 0;  // unused
    std::int32_t formationID = 0;

    void successFields(FieldReader& in) override { in(extraByte, formationID); }
};

}  // namespace RZ
