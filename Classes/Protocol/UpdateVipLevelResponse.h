#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's new VIP level.
struct UpdateVipLevelResponse : Registered<UpdateVipLevelResponse, RZServerResponse> {
    std::int32_t vip = 0;
    std::int32_t rmb = 0;  // how many yuan he must still spend to reach the next VIP level

    void fields(FieldReader& in) override { in(vip, rmb); }
};

}  // namespace RZ
