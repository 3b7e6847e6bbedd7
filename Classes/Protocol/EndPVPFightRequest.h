#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tells the server that the player has declined to fight the players that a ReadyToPVPResponse has offered.
struct EndPVPFightRequest {
    static constexpr std::int32_t code = 11323;
    std::uint8_t value = 0;  // always 0

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
