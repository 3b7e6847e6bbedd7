#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the player's patrol team is out.
struct PatrolViewResponse : Registered<PatrolViewResponse, RZServerResponse> {
    std::int32_t timeIdx = 0;  // the duration that the player has chosen, in steps of three hours
    bool isInPatrol = false;
    std::int32_t cdTime = 0;  // only with isInPatrol: seconds left

    void fields(FieldReader& in) override {
        in(timeIdx, isInPatrol);
        if (isInPatrol) in(cdTime);
    }
};

}  // namespace RZ
