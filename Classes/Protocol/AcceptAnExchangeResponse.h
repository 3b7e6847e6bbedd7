#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the exchange took place.
struct AcceptAnExchangeResponse : Registered<AcceptAnExchangeResponse, ResultResponse> {
    std::string text;

    void successFields(FieldReader& in) override { in(text); }
};

}  // namespace RZ
