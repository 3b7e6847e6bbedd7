#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The reincarnation has ended, see ReincarnateRequest.
struct ReincarnateEndResultResponse : Registered<ReincarnateEndResultResponse, RZServerResponse> {};

}  // namespace RZ
