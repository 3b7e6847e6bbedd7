#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Moves a card to another place in a team, adds it to the team or removes it.
struct ChangeCardPositionRequest {
    static constexpr std::int32_t code = 11205;
    static constexpr std::uint8_t outside = 255;
    std::string queueUID;
    std::uint8_t fromPositionIndex = outside;  // the old place: 1 to 5, or `outside`
    bool fromPositionIsReplace = false;        // whether the old place is for a reserve
    std::string cardGuid;
    std::uint8_t toPositionIndex = outside;  // the new place: 1 to 5, or `outside`
    bool toPositionIsReplace = false;        // whether the new place is for a reserve

    void fields(FieldWriter& out) const {
        out(queueUID, fromPositionIndex, fromPositionIsReplace, cardGuid, toPositionIndex, toPositionIsReplace);
    }
};

}  // namespace RZ
