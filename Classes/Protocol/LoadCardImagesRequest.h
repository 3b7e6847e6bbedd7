#pragma once

#include <cstdint>

namespace RZ {

/// Asks which cards the player has ever owned.
struct LoadCardImagesRequest {
    static constexpr std::int32_t code = 11177;
};

}  // namespace RZ
