#pragma once

#include "sample/server/answers/Records.h"
#include "sample/server/answers/Session.h"

#include <chrono>

namespace practice {

/// Stamina or energy: the player uses it up, and it comes back point by point until there is `plenty`.
struct Supply {
    int Player::*amount;
    Clock::time_point Player::*since;
    int plenty;
    std::chrono::seconds pace;  ///< time in which one point comes back
    // The names of these properties in messages.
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

/// Adds `by` points, less than 0 when the player spends them. The amount may rise above `plenty`.
void change(Session& to, const Supply& supply, int by);
/// Gives the player the stamina or energy points that have come back by now, and tells him.
void regain(Session& to);
/// Gives the player at once the points that would come back in this time.
void addRestTime(Session& to, int seconds);
/// All supplies as they are now, for the message with the player's data.
Properties suppliesOf(Player& player);

}  // namespace practice
