#pragma once

#include <algorithm>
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
    // Cards that had a place in an earlier formation, but have none in the current one. They return when a formation
    // has their places again.
    Places cardsWithoutPlace;
    Places substitutesWithoutPlace;

    bool contains(const std::string& card) const {
        return std::ranges::count(cards, card) + std::ranges::count(substitutes, card) > 0;
    }
};

}  // namespace practice
