#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tries to capture the enemies that the last CapturableCardsResponse has offered.
struct CaptureCardsRequest {
    static constexpr std::int32_t code = 11313;
    std::string cardUID;  // not a card, but the id of the item that the player uses for it, such as a net

    void fields(FieldWriter& out) const { out(cardUID); }
};

}  // namespace RZ
