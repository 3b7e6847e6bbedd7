#pragma once

#include "sample/server/answers/Records.h"
#include "sample/server/answers/Session.h"

#include <chrono>

namespace practice {

/// What the player uses up, and what comes back with time, point by point, until there is plenty.
struct Supply {
    int Player::*amount;
    Clock::time_point Player::*since;
    int plenty;
    std::chrono::seconds pace;  ///< of one point
    // What the game calls them.
    const char* name;
    const char* nameOfPlenty;
    const char* nameOfTime;
};
inline constexpr Supply kStamina{
    .amount = &Player::stamina,
    .since = &Player::staminaSince,
    .plenty = 120,
    .pace = std::chrono::minutes(5),
    .name = "act",
    .nameOfPlenty = "actmax",
    .nameOfTime = "acttime",
};
inline constexpr Supply kEnergy{
    .amount = &Player::energy,
    .since = &Player::energySince,
    .plenty = 12,
    .pace = std::chrono::minutes(30),
    .name = "energy",
    .nameOfPlenty = "energymax",
    .nameOfTime = "energytime",
};

/// The player spends some of it, or gets more than time would bring.
void change(Session& to, const Supply& supply, int by);
/// Gives the player what has come back by now, and tells him.
void regain(Session& to);
/// Lets him have rested for some seconds more.
void rest(Session& to, int seconds);
/// All of it for the game, as it is now.
Properties suppliesOf(Player& player);

}  // namespace practice
