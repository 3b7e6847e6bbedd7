#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks whether the default team may go.
struct CheckQueueRequest {
    static constexpr std::int32_t code = 11343;
    std::uint8_t fightType = 0;  // 0 a stage, 1 loot, 2 patrol

    void fields(FieldWriter& out) const { out(fightType); }
};

}  // namespace RZ
