#pragma once

#include "Protocol/EmpowerItemData.h"

namespace RZ {

/// Uses up gems to raise the values of a card.
struct EmpowerRequest {
    static constexpr std::int32_t code = 11159;
    std::string baseCard;
    List8<EmpowerItemData> items;

    void fields(FieldWriter& out) const { out(baseCard, items); }
};

}  // namespace RZ
