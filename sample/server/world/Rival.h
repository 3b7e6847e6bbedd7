#pragma once

#include "sample/server/world/Clock.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

namespace practice {

class Session;

/// Another player, to fight against.
struct Rival {
    std::string id;
    std::string name;
    int card = 0;  ///< the first of his team, and his picture
    int level = 1;
    int score = 0;  ///< in the arena
};

/// Rivals among whom the player may choose, and what comes of a fight against one. He may fight on as long as there is
/// no other offer.
struct Offer {
    int kind = 0;  ///< tells the game how to present it
    std::vector<Rival> rivals;
    bool isOnRoad = false;  ///< they stand in his way over a map
    /// It costs nothing to look at them.
    std::function<void(Session&)> pay = {};
    std::function<void(Session&, const Rival&, bool isWon)> settle = {};
};

/// The player's way up in the arena.
struct Season {
    std::vector<Rival> ranking;  ///< the best comes first; he is in it himself
    int challenges = 10;
    int score = 0;
    int best = 0;  ///< the highest score before he last spent some; it earns the rewards
    Clock::time_point end{};
    bool isEndSeen = false;  ///< he has looked at the ranking since, and sees it
    std::set<int> takenAwards;
};

}  // namespace practice
