#pragma once

#include <array>
#include <string>

namespace practice {

/// Guids of cards by place, empty where nobody stands.
using Places = std::array<std::string, 5>;

struct Team {
    std::string guid;
    int number = 1;
    int formation = 0;
    Places cards;
    Places substitutes;
};

}  // namespace practice
