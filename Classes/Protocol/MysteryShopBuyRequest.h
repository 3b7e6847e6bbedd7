#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Buys from the mystery shop.
struct MysteryShopBuyRequest {
    static constexpr std::int32_t code = 11429;
    std::int32_t uid = 0;  // the entry's id

    void fields(FieldWriter& out) const { out(uid); }
};

}  // namespace RZ
