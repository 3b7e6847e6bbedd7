#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's VIP level changes.
struct UpdateVipLevelResponse : Registered<UpdateVipLevelResponse, RZServerResponse> {
    std::int32_t vip = 0;
    std::int32_t rmb = 0;  // the money in yuan that is still missing for the next VIP level

    void fields(FieldReader& in) override { in(vip, rmb); }
};

}  // namespace RZ
