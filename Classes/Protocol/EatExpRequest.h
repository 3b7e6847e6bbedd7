#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Feeds cards to a card for experience.
struct EatExpRequest {
    static constexpr std::int32_t code = 11169;
    std::string baseCard;
    List8<std::string> cardGuids;  // the cards fed

    void fields(FieldWriter& out) const { out(baseCard, cardGuids); }
};

}  // namespace RZ
