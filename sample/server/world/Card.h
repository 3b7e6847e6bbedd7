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

/// A place beside a card, where a servant can stand.
struct ServantPlace {
    int level = 0;  ///< 0 until the player has opened the place
    std::string servant;
    Values gains{};  ///< what the servant adds to the card's values
};

/// The result of a training, which the player may keep or drop.
struct Training {
    Values change{};
    int potential = 0;  ///< the card's potential after the training, if the player keeps the result
};

/// The values from `hpMax` to `combatPower` follow from the level, trainings, servants and gems: `grow` updates them.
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
    std::map<int, int> gems;           ///< counts by item id
    int potential = 0;                 ///< points that trainings can still add
    Values trained{};                  ///< what trainings have added
    std::optional<Training> training;  ///< result that the player hasn't kept or dropped yet
    std::array<ServantPlace, 6> servants;
    std::string servedCard;  ///< guid of the card that it serves; empty for none

    bool isServed() const {
        return std::ranges::any_of(servants, [](const ServantPlace& place) { return !place.servant.empty(); });
    }
};

/// In each step of a reincarnation, one of the chosen cards is used up, and the player gets a new one for it.
struct Reincarnation {
    int steps = 0;  ///< steps that are done; 0 when no reincarnation is under way
    int freeSteps = 1;
    std::vector<std::string> cards;
    std::vector<std::string> used;

    bool contains(const std::string& card) const { return std::ranges::count(cards, card) > 0; }
};

}  // namespace practice
