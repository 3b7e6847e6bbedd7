#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Buys a reward of the arena. The player pays with his arena score.
struct ExchangeItemRequest {
    static constexpr std::int32_t code = 11809;
    std::int32_t exchangeId = 0;  // row of the table of these rewards
    std::int32_t count = 1;

    void fields(FieldWriter& out) const { out(exchangeId, count); }
};

}  // namespace RZ
