#pragma once

#include <cstdint>

namespace RZ {

/// Starts the battle that a ReadyToFightResponse has announced. The server answers with a FightScriptResponse.
struct StartToFightRequest {
    static constexpr std::int32_t code = 11301;
};

}  // namespace RZ
