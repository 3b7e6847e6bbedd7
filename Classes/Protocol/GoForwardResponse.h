#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player may start the walk.
struct GoForwardResponse : Registered<GoForwardResponse, ResultResponse> {};

}  // namespace RZ
