#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the reward for staying online was given.
struct OnlineAwardRecieveResponse : Registered<OnlineAwardRecieveResponse, ResultResponse> {};

}  // namespace RZ
