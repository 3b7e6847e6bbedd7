#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Puts a servant into a place of a card, or removes him from it.
struct ServantAddOrUpdateRequest {
    static constexpr std::int32_t code = 12107;
    std::string cardGuid;
    std::int32_t positionID = 0;  // the place, 1 to 6
    std::string servantCardGuid;  // empty: removes the servant

    void fields(FieldWriter& out) const { out(cardGuid, positionID, servantCardGuid); }
};

}  // namespace RZ
