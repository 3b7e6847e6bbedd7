#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the mystery shop was refreshed.
struct MysteryShopReflashResponse : Registered<MysteryShopReflashResponse, ResultResponse> {};

}  // namespace RZ
