#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// There is no room for another card.
struct CardBagFullResponse : Registered<CardBagFullResponse, RZServerResponse> {};

}  // namespace RZ
