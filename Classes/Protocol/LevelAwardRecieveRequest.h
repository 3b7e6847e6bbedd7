#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Receives a reward for reaching a level.
struct LevelAwardRecieveRequest {
    static constexpr std::int32_t code = 11957;
    std::int32_t type = 0;  // row of the table of level rewards

    void fields(FieldWriter& out) const { out(type); }
};

}  // namespace RZ
