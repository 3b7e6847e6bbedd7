#pragma once

#include "Protocol/ShopUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The purchase counts of the shop's entries.
struct LoadShopListResponse : Registered<LoadShopListResponse, RZServerResponse> {
    List8<ShopUnit> ShopUnitss;

    void fields(FieldReader& in) override { in(ShopUnitss); }
};

}  // namespace RZ
