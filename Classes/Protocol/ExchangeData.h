#pragma once

#include "Protocol/ExchangeTermUnit.h"

namespace RZ {

/// An offer to exchange cards with another player. The game doesn't use it.
struct ExchangeData {
    std::string text;
    std::int32_t first = 0;
    std::int32_t second = 0;
    bool flag = false;
    List8<ExchangeTermUnit> terms;

    void fields(FieldReader& in) { in(text, first, second, flag, terms); }
};

}  // namespace RZ
