#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the fight starts; it comes as a ReadyToFightResponse.
struct WorldBossFightStartResponse : Registered<WorldBossFightStartResponse, ResultResponse> {};

}  // namespace RZ
