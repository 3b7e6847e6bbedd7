#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Buys an entry of the mystery shop.
struct MysteryShopBuyRequest {
    static constexpr std::int32_t code = 11429;
    std::int32_t uid = 0;  // id of the entry

    void fields(FieldWriter& out) const { out(uid); }
};

}  // namespace RZ
