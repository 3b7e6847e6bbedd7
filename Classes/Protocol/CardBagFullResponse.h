#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player can't get a new card, since he has no room for it.
struct CardBagFullResponse : Registered<CardBagFullResponse, RZServerResponse> {};

}  // namespace RZ
