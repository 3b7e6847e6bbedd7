#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the state of the reincarnation, see ReincarnateRequest.
struct ReincarnateInitRequest {
    static constexpr std::int32_t code = 11171;
};

}  // namespace RZ
