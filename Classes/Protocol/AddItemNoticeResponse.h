#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The arena's season is over. The player gets knight's orders for his rank.
struct AddItemNoticeResponse : Registered<AddItemNoticeResponse, RZServerResponse> {
    std::int32_t value = 0;  // unused
    std::int32_t num = 0;    // how many knight's orders he gets
    std::int32_t rank = 0;

    void fields(FieldReader& in) override { in(value, num, rank); }
};

}  // namespace RZ
