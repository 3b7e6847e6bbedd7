#pragma once

#include "Protocol/ShopUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// How often the player may still buy each entry of the shop.
struct LoadShopListResponse : Registered<LoadShopListResponse, RZServerResponse> {
    List8<ShopUnit> ShopUnitss;

    void fields(FieldReader& in) override { in(ShopUnitss); }
};

}  // namespace RZ
