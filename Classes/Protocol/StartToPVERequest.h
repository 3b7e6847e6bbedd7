#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Enters an adventure map, or returns to the one that the role is in.
struct StartToPVERequest {
    static constexpr std::int32_t code = 11303;
    enum EnterType : std::uint8_t { Enter = 1, Return };
    std::uint8_t enterType = 0;
    std::int32_t mapInfoID = 0;  // only to enter

    void fields(FieldWriter& out) const {
        out(enterType);
        if (enterType == Enter) out(mapInfoID);
    }
};

}  // namespace RZ
