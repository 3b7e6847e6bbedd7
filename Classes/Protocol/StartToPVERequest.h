#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Enters an adventure map, or returns to the one that the role is in.
struct StartToPVERequest {
    static constexpr std::int32_t code = 11303;
    std::uint8_t enterType = 0;  // 1 enter, 2 return
    std::int32_t mapInfoID = 0;  // only to enter

    void fields(FieldWriter& out) const {
        out(enterType);
        if (enterType == 1) out(mapInfoID);
    }
};

}  // namespace RZ
