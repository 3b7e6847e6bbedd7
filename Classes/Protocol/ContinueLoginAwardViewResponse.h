#pragma once

#include "Protocol/ItemUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The draw for consecutive logins.
struct ContinueLoginAwardViewResponse : Registered<ContinueLoginAwardViewResponse, RZServerResponse> {
    bool isShow = false;           // it is offered
    std::int32_t recieveDays = 0;  // only then: days in a row
    List32<ItemUnit> itemUnits;    // only then: what lies behind the cards

    void fields(FieldReader& in) override {
        in(isShow);
        if (isShow) in(recieveDays, itemUnits);
    }
};

}  // namespace RZ
