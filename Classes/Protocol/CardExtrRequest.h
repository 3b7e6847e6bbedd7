#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Trains a card to change its values.
struct CardExtrRequest {
    static constexpr std::int32_t code = 11179;
    std::string cardGuid;
    std::int32_t option = 0;  // the training method, 1 to 4

    void fields(FieldWriter& out) const { out(cardGuid, option); }
};

}  // namespace RZ
