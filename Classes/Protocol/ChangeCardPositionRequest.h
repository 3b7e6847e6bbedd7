#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Moves a card within a team, into it or out of it.
struct ChangeCardPositionRequest {
    static constexpr std::int32_t code = 11205;
    static constexpr std::uint8_t outside = 255;
    std::string queueUID;
    std::uint8_t fromPositionIndex = outside;  // 1 to 5, or outside
    bool fromPositionIsReplace = false;        // whether that place is for a reserve
    std::string cardGuid;
    std::uint8_t toPositionIndex = outside;  // 1 to 5, or outside
    bool toPositionIsReplace = false;        // whether that place is for a reserve

    void fields(FieldWriter& out) const {
        out(queueUID, fromPositionIndex, fromPositionIsReplace, cardGuid, toPositionIndex, toPositionIsReplace);
    }
};

}  // namespace RZ
