/*
 * Decodes a login day count followed by a list of rewards.
 */
#pragma once

#include "Protocol/AwardTypeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The daily login rewards.
struct LoginAwardViewResponse : Registered<LoginAwardViewResponse, RZServerResponse> {
    std::int32_t loginDays = 0;
    List32<AwardTypeUnit> awardTypeUnits;

    // The order is the wire order: loginDays comes before the list.
    void fields(FieldReader& in) override { in(loginDays, awardTypeUnits); }
};

}  // namespace RZ
