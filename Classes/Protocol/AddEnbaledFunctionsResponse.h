#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player has unlocked a feature of the game.
struct AddEnbaledFunctionsResponse : Registered<AddEnbaledFunctionsResponse, RZServerResponse> {
    std::int32_t functionID = 0;

    void fields(FieldReader& in) override { in(functionID); }
};

}  // namespace RZ
