#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks the server to arrange the cards of a team.
struct AutoSortCardsRequest {
    static constexpr std::int32_t code = 11207;
    std::string queueUID;

    void fields(FieldWriter& out) const { out(queueUID); }
};

}  // namespace RZ
