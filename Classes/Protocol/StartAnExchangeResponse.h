#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the exchange was offered.
struct StartAnExchangeResponse : Registered<StartAnExchangeResponse, ResultResponse> {};

}  // namespace RZ
