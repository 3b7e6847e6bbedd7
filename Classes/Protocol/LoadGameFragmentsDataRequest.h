#pragma once

#include <cstdint>

namespace RZ {

/// Asks for the item fragments.
struct LoadGameFragmentsDataRequest {
    static constexpr std::int32_t code = 11263;
};

}  // namespace RZ
