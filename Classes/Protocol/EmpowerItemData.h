#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// How many gems of one kind are used to empower a card.
struct EmpowerItemData {
    std::string itemGuid;
    std::uint8_t usedCount = 0;

    void fields(FieldWriter& out) const { out(itemGuid, usedCount); }
};

}  // namespace RZ
