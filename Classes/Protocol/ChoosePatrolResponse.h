#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player can fight the other player on patrol. If so, a ReadyToPVPResponse or a ReadyToFightResponse
/// follows.
struct ChoosePatrolResponse : Registered<ChoosePatrolResponse, ResultResponse> {
    std::int32_t remainPatrolTimes = 0;  // how many more of these fights he may start
    std::string firstText;               // unused

    void successFields(FieldReader& in) override { in(remainPatrolTimes, firstText); }
};

}  // namespace RZ
