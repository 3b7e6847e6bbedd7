#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// An entry of the shop comes on sale or goes off it.
struct UpdateShopResponse : Registered<UpdateShopResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1 on sale, else off it
    std::int32_t shopId = 0;

    void fields(FieldReader& in) override { in(updateType, shopId); }
};

}  // namespace RZ
