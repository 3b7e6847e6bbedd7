#pragma once

#include "Protocol/CardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player gains cards or loses them.
struct UpdateCardsResponse : Registered<UpdateCardsResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1: gains, 2: loses
    List8<CardUnit> addCardUnits;
    List8<std::string> deleteCardUIDs;

    void fields(FieldReader& in) override {
        in(updateType);
        if (updateType == 1) in(addCardUnits);
        if (updateType == 2) in(deleteCardUIDs);
    }
};

}  // namespace RZ
