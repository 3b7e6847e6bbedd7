#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Turns a card of the draw for consecutive logins.
struct ContinueLoginAwardRecRequest {
    static constexpr std::int32_t code = 11951;
    std::string turnedCard;  // its place, from 0, and a "#"

    void fields(FieldWriter& out) const { out(turnedCard); }
};

}  // namespace RZ
