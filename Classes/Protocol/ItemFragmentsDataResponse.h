#pragma once

#include "Protocol/ContainerUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// The card or item that the player has made from fragments.
struct ItemFragmentsDataResponse : Registered<ItemFragmentsDataResponse, ResultResponse> {
    std::int16_t type = 0;  // 1: a card, 2: an item
    std::string guid;
    std::int32_t cfgID = 0;       // row of the card or item table
    std::int32_t extraValue = 0;  // unused
    ContainerUnit itemUnit;       // the fragments that are left

    void successFields(FieldReader& in) override { in(type, guid, cfgID, extraValue, itemUnit); }
};

}  // namespace RZ
