#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the mystery shop got new offers.
struct MysteryShopReflashResponse : Registered<MysteryShopReflashResponse, ResultResponse> {};

}  // namespace RZ
