#pragma once

#include "Protocol/ItemUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The reward for consecutive login days: cards that lie face down, for the player to turn over.
struct ContinueLoginAwardViewResponse : Registered<ContinueLoginAwardViewResponse, RZServerResponse> {
    bool isShow = false;           // whether there is such a reward now
    std::int32_t recieveDays = 0;  // only with isShow: count of the consecutive days
    List32<ItemUnit> itemUnits;    // only with isShow: the rewards on the face-down cards

    void fields(FieldReader& in) override {
        in(isShow);
        if (isShow) in(recieveDays, itemUnits);
    }
};

}  // namespace RZ
