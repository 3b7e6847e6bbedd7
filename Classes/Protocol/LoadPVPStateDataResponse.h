#pragma once

#include "Protocol/PVPStateAttackerData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The players who have attacked the player. No screen shows them.
struct LoadPVPStateDataResponse : Registered<LoadPVPStateDataResponse, RZServerResponse> {
    std::uint8_t firstValue = 0;
    List8<PVPStateAttackerData> attackers;

    void fields(FieldReader& in) override { in(firstValue, attackers); }
};

}  // namespace RZ
