#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for a card that is offered for exchange.
struct LoadExCardDetailDataRequest {
    static constexpr std::int32_t code = 11455;
    std::string guid;

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
