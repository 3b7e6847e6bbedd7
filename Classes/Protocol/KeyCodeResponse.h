#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the invitation code was accepted.
struct KeyCodeResponse : Registered<KeyCodeResponse, ResultResponse> {};

}  // namespace RZ
