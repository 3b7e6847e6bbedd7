#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The features that are open to the player, once after login.
struct LoadEnbaledFunctionsResponse : Registered<LoadEnbaledFunctionsResponse, RZServerResponse> {
    List16<std::int32_t> functionIDs;

    void fields(FieldReader& in) override { in(functionIDs); }
};

}  // namespace RZ
