#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace practice {

struct Skill {
    std::string guid;
    int id = 0;
    int level = 1;
    int exp = 0;
    int expMax = 0;
    int probability = 30;
};

/// Health, strength, defence, intelligence and agility, in this order.
using Values = std::array<int, 5>;

/// A place beside a card for another one that serves it.
struct ServantPlace {
    int level = 0;  ///< 0 while it is closed
    std::string servant;
    Values gains{};  ///< what the card has of its servant
};

/// What a training would change.
struct Training {
    Values change{};
    int potential = 0;  ///< what would be left
};

/// The values follow from the level, the trainings and the servants; `grow` keeps them right.
struct Card {
    std::string guid;
    int id = 0;
    bool isMain = false;
    int level = 1;
    int exp = 0;
    int expMax = 0;
    int hp = 0;
    int hpMax = 0;
    int attack = 0;
    int defense = 0;
    int intelligence = 0;
    int agile = 0;
    int combatPower = 0;
    std::optional<Skill> skill;
    std::map<int, int> gems;           ///< how many by item
    int potential = 0;                 ///< what trainings can still bring out
    Values trained{};                  ///< what they have brought
    std::optional<Training> training;  ///< waits for the player to keep or to drop it
    std::array<ServantPlace, 6> servants;
    std::string master;  ///< whom it serves

    bool isServed() const {
        return std::ranges::any_of(servants, [](const ServantPlace& place) { return !place.servant.empty(); });
    }
};

/// Cards go one by one, and others come for them.
struct Reincarnation {
    int steps = 0;  ///< so far; 0 when none is under way
    int freeSteps = 1;
    std::vector<std::string> cards;
    std::vector<std::string> used;

    bool contains(const std::string& card) const { return std::ranges::count(cards, card) > 0; }
};

}  // namespace practice
