#pragma once

#include "Protocol/QueueUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// The new state of one of the player's teams.
struct UpdateQueueDataResponse : Registered<UpdateQueueDataResponse, ResultResponse> {
    QueueUnit queueUnit;

    void successFields(FieldReader& in) override { in(queueUnit); }
};

}  // namespace RZ
