#pragma once

#include <cstdint>

namespace RZ {

/// Asks for all of the player's data. The answer is a series of messages: the LoadGameRoleDataResponse comes first, the
/// LoadGameQueueDataResponse last.
struct LoadGameRoleDataRequest {
    static constexpr std::int32_t code = 11001;
};

}  // namespace RZ
