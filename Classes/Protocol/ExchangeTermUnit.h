#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A condition of an exchange. The game doesn't use it.
struct ExchangeTermUnit : RZUnitResponse {
    std::int16_t kind = 0;
    std::int32_t first = 0;
    std::int32_t second = 0;

    void fields(FieldReader& in) { in(kind, first, second); }
};

}  // namespace RZ
