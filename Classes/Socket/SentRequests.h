#pragma once

#include <cstdint>

namespace RZ {

/// How many requests with this code the game has sent since it was started, from all screens together.
int countSent(std::int32_t code);

}  // namespace RZ
