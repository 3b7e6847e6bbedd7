#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Turns over one of the cards that hide the rewards for logging in on consecutive days.
struct ContinueLoginAwardRecRequest {
    static constexpr std::int32_t code = 11951;
    std::string turnedCard;  // the card's index from 0, followed by "#"

    void fields(FieldWriter& out) const { out(turnedCard); }
};

}  // namespace RZ
