#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The answer to a PayItemRequest, which the game never sends. All fields are unused.
struct PayItemResponse : Registered<PayItemResponse, RZServerResponse> {
    std::string text;
    std::int32_t first = 0;
    std::int32_t second = 0;

    void fields(FieldReader& in) override { in(text, first, second); }
};

}  // namespace RZ
