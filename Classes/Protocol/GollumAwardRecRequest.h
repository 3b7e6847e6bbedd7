#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Makes a lucky draw.
struct GollumAwardRecRequest {
    static constexpr std::int32_t code = 11961;
    std::int32_t gollumType = 0;  // 0 free, 1 for gold, 2 for union currency

    void fields(FieldWriter& out) const { out(gollumType); }
};

}  // namespace RZ
