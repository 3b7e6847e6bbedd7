#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player has got what the turned card shows.
struct ContinueLoginAwardRecResponse : Registered<ContinueLoginAwardRecResponse, ResultResponse> {};

}  // namespace RZ
