#pragma once

#include "Protocol/StartExchangeTermData.h"

namespace RZ {

/// Offers an exchange to other players. No screen sends this.
struct StartAnExchangeRequest {
    static constexpr std::int32_t code = 11451;
    std::string text;
    List8<StartExchangeTermData> terms;

    void fields(FieldWriter& out) const { out(text, terms); }
};

}  // namespace RZ
