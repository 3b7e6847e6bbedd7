#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A condition of an exchange that the player offers to others.
struct StartExchangeTermData {
    std::int16_t kind = 0;
    std::int32_t first = 0;  // only with kind 2
    std::int32_t second = 0;

    void fields(FieldWriter& out) const {
        out(kind);
        if (kind == 2) out(first);
        out(second);
    }
};

}  // namespace RZ
