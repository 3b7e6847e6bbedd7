#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the mission could be given up.
struct GiveUpMissionResponse : Registered<GiveUpMissionResponse, ResultResponse> {};

}  // namespace RZ
