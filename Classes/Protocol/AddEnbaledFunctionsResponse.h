#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// A feature opens.
struct AddEnbaledFunctionsResponse : Registered<AddEnbaledFunctionsResponse, RZServerResponse> {
    std::int32_t functionID = 0;

    void fields(FieldReader& in) override { in(functionID); }
};

}  // namespace RZ
