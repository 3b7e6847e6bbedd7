#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player on patrol can be fought. If so, a ReadyToPVPResponse or a ReadyToFightResponse follows.
struct ChoosePatrolResponse : Registered<ChoosePatrolResponse, ResultResponse> {
    std::int32_t remainPatrolTimes = 0;  // how many players on patrol he may still fight
    std::string firstText;               // unused

    void successFields(FieldReader& in) override { in(remainPatrolTimes, firstText); }
};

}  // namespace RZ
