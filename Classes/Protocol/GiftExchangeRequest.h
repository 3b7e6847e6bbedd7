#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Redeems a gift code.
struct GiftExchangeRequest {
    static constexpr std::int32_t code = 11953;
    std::string giftCode;

    void fields(FieldWriter& out) const { out(giftCode); }
};

}  // namespace RZ
