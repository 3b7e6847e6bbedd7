#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player has received the reward on the card that he turned over.
struct ContinueLoginAwardRecResponse : Registered<ContinueLoginAwardRecResponse, ResultResponse> {};

}  // namespace RZ
