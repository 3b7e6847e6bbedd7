#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A condition of an exchange that is to start.
struct StartExchangeTermData {
    std::int16_t kind = 0;
    std::int32_t first = 0;  // only kind 2
    std::int32_t second = 0;

    void fields(FieldWriter& out) const {
        out(kind);
        if (kind == 2) out(first);
        out(second);
    }
};

}  // namespace RZ
