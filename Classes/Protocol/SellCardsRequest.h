#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Sells cards for gold.
struct SellCardsRequest {
    static constexpr std::int32_t code = 11157;
    List8<std::string> cardGuids;

    void fields(FieldWriter& out) const { out(cardGuids); }
};

}  // namespace RZ
