#pragma once

#include "Protocol/ExchangeTermUnit.h"

namespace RZ {

/// The conditions of one exchange of cards.
struct ExCardTermData {
    std::int64_t value = 0;
    List8<ExchangeTermUnit> termUnits;

    void fields(FieldReader& in) { in(value, termUnits); }
};

}  // namespace RZ
