#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player can be met; the fight begins with the messages of any other against a player.
struct ChoosePatrolResponse : Registered<ChoosePatrolResponse, ResultResponse> {
    std::int32_t remainPatrolTimes = 0;  // how many more can be met
    std::string firstText;               // unused

    void successFields(FieldReader& in) override { in(remainPatrolTimes, firstText); }
};

}  // namespace RZ
