#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// An entry of the shop can be bought from now on, or no longer.
struct UpdateShopResponse : Registered<UpdateShopResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1 can be bought, else no longer
    std::int32_t shopId = 0;

    void fields(FieldReader& in) override { in(updateType, shopId); }
};

}  // namespace RZ
