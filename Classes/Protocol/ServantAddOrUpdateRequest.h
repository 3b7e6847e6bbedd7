#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Puts a servant into its place, or takes it out.
struct ServantAddOrUpdateRequest {
    static constexpr std::int32_t code = 12107;
    std::string cardGuid;
    std::int32_t positionID = 0;  // 1 to 6
    std::string servantCardGuid;  // empty to take it out

    void fields(FieldWriter& out) const { out(cardGuid, positionID, servantCardGuid); }
};

}  // namespace RZ
