#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The reincarnation is over.
struct ReincarnateEndResultResponse : Registered<ReincarnateEndResultResponse, RZServerResponse> {};

}  // namespace RZ
