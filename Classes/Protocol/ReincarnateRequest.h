#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Does the next step of a reincarnation, or cancels it. Each step uses up one of the eight cards on the ring, a chosen
/// or an unknown one, and gives the player a new card.
struct ReincarnateRequest {
    static constexpr std::int32_t code = 11173;
    std::int32_t reqTimes = 0;  // how many steps the player has done; -100: cancel
    List8<std::string> cardGuids;

    void fields(FieldWriter& out) const { out(reqTimes, cardGuids); }
};

}  // namespace RZ
