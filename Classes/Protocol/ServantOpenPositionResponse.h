#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the place was opened; its new state comes as a ServantUpdatePositionResponse.
struct ServantOpenPositionResponse : Registered<ServantOpenPositionResponse, ResultResponse> {};

}  // namespace RZ
