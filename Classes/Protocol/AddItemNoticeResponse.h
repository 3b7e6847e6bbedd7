#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// What the player's rank in the arena earned.
struct AddItemNoticeResponse : Registered<AddItemNoticeResponse, RZServerResponse> {
    std::int32_t value = 0;  // unused
    std::int32_t num = 0;
    std::int32_t rank = 0;

    void fields(FieldReader& in) override { in(value, num, rank); }
};

}  // namespace RZ
