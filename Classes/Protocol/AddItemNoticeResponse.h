#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The arena's season is over, and the player's rank in it has earned knight's orders.
struct AddItemNoticeResponse : Registered<AddItemNoticeResponse, RZServerResponse> {
    std::int32_t value = 0;  // unused
    std::int32_t num = 0;    // count of knight's orders
    std::int32_t rank = 0;

    void fields(FieldReader& in) override { in(value, num, rank); }
};

}  // namespace RZ
