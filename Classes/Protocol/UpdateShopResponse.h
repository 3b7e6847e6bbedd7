#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// An entry of the shop is on sale from now on, or no longer.
struct UpdateShopResponse : Registered<UpdateShopResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1: on sale, otherwise no longer
    std::int32_t shopId = 0;

    void fields(FieldReader& in) override { in(updateType, shopId); }
};

}  // namespace RZ
