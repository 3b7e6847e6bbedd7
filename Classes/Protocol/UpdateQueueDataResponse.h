#pragma once

#include "Protocol/QueueUnit.h"
#include "Protocol/ResultResponse.h"

namespace RZ {

/// A team after a change.
struct UpdateQueueDataResponse : Registered<UpdateQueueDataResponse, ResultResponse> {
    QueueUnit queueUnit;

    void successFields(FieldReader& in) override { in(queueUnit); }
};

}  // namespace RZ
