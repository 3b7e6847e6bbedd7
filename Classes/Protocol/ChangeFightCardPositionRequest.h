#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Swaps a fighting card for the one that shares its place.
struct ChangeFightCardPositionRequest {
    static constexpr std::int32_t code = 11315;
    std::uint8_t index = 0;  // the place in the formation

    void fields(FieldWriter& out) const { out(index); }
};

}  // namespace RZ
