#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Opens a locked box from the player's bag.
struct LockBoxAwardRecRequest {
    static constexpr std::int32_t code = 11267;
    std::string itemGuid;

    void fields(FieldWriter& out) const { out(itemGuid); }
};

}  // namespace RZ
