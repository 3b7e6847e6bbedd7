#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Gems of one kind that empower a card.
struct EmpowerItemData {
    std::string itemGuid;
    std::uint8_t usedCount = 0;

    void fields(FieldWriter& out) const { out(itemGuid, usedCount); }
};

}  // namespace RZ
