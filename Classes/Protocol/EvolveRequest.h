#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Evolves a card. This uses up another card.
struct EvolveRequest {
    static constexpr std::int32_t code = 11155;
    std::string baseCard;
    std::string materialCard;

    void fields(FieldWriter& out) const { out(baseCard, materialCard); }
};

}  // namespace RZ
