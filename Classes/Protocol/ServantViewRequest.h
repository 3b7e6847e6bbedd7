#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the places for servants of a card.
struct ServantViewRequest {
    static constexpr std::int32_t code = 12101;
    std::string cardGuid;

    void fields(FieldWriter& out) const { out(cardGuid); }
};

}  // namespace RZ
