#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the cards were sold.
struct SellCardsResultResponse : Registered<SellCardsResultResponse, ResultResponse> {};

}  // namespace RZ
