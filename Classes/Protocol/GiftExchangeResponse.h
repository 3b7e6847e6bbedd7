#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the gift code was redeemed.
struct GiftExchangeResponse : Registered<GiftExchangeResponse, ResultResponse> {};

}  // namespace RZ
