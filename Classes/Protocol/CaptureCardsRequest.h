#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tries to capture a card.
struct CaptureCardsRequest {
    static constexpr std::int32_t code = 11313;
    std::string cardUID;  // the item that is used for it, such as a net

    void fields(FieldWriter& out) const { out(cardUID); }
};

}  // namespace RZ
