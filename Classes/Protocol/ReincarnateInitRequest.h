#pragma once

#include <cstdint>

namespace RZ {

/// Asks how far the reincarnation has come.
struct ReincarnateInitRequest {
    static constexpr std::int32_t code = 11171;
};

}  // namespace RZ
