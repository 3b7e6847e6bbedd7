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
    // The cards that the team had on places that the current formation lacks. They return when a formation has the
    // places again.
    Places cardsWithoutPlace;
    Places substitutesWithoutPlace;

    bool contains(const std::string& card) const {
        return std::ranges::count(cards, card) + std::ranges::count(substitutes, card) > 0;
    }
};

}  // namespace practice
