#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the place was unlocked or its level raised. A ServantUpdatePositionResponse brings the new state.
struct ServantOpenPositionResponse : Registered<ServantOpenPositionResponse, ResultResponse> {};

}  // namespace RZ
