#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Swaps a fighter with the reserve of the same column.
struct ChangeFightCardPositionRequest {
    static constexpr std::int32_t code = 11315;
    std::uint8_t index = 0;  // the column in the formation, from 1

    void fields(FieldWriter& out) const { out(index); }
};

}  // namespace RZ
