#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// All features that the player has unlocked. Part of each answer to a LoadGameRoleDataRequest.
struct LoadEnbaledFunctionsResponse : Registered<LoadEnbaledFunctionsResponse, RZServerResponse> {
    List16<std::int32_t> functionIDs;

    void fields(FieldReader& in) override { in(functionIDs); }
};

}  // namespace RZ
