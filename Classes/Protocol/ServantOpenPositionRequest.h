#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unlocks a place for a servant, or raises its level.
struct ServantOpenPositionRequest {
    static constexpr std::int32_t code = 12103;
    std::string cardGuid;
    std::int32_t positionID = 0;  // the place, 1 to 6

    void fields(FieldWriter& out) const { out(cardGuid, positionID); }
};

}  // namespace RZ
