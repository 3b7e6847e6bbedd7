#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the rival can be fought.
struct ChoosePVPTargetResponse : Registered<ChoosePVPTargetResponse, ResultResponse> {};

}  // namespace RZ
