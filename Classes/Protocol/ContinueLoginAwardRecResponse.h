#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the turned card was given.
struct ContinueLoginAwardRecResponse : Registered<ContinueLoginAwardRecResponse, ResultResponse> {};

}  // namespace RZ
