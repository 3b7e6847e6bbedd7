#pragma once

#include <cstdint>

namespace RZ {

/// Starts the battle; its script comes as a FightScriptResponse.
struct StartToFightRequest {
    static constexpr std::int32_t code = 11301;
};

}  // namespace RZ
