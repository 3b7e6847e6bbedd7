#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the walk may begin.
struct GoForwardResponse : Registered<GoForwardResponse, ResultResponse> {};

}  // namespace RZ
