#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Enters an adventure map, or returns to the map where the player's role already is.
struct StartToPVERequest {
    static constexpr std::int32_t code = 11303;
    enum EnterType : std::uint8_t { Enter = 1, Return };
    std::uint8_t enterType = 0;
    std::int32_t mapInfoID = 0;  // only with Enter: the map

    void fields(FieldWriter& out) const {
        out(enterType);
        if (enterType == Enter) out(mapInfoID);
    }
};

}  // namespace RZ
