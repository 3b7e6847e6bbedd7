#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the fight starts. If so, a ReadyToFightResponse or a ReadyToPVPResponse follows.
struct WorldBossFightStartResponse : Registered<WorldBossFightStartResponse, ResultResponse> {};

}  // namespace RZ
