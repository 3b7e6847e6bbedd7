#pragma once

#include "Protocol/ShopUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// How often each entry of the shop may still be bought.
struct LoadShopListResponse : Registered<LoadShopListResponse, RZServerResponse> {
    List8<ShopUnit> ShopUnitss;

    void fields(FieldReader& in) override { in(ShopUnitss); }
};

}  // namespace RZ
