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
    int card = 0;  ///< id of the first card in his team, which is also his picture
    int level = 1;
    int score = 0;  ///< in the arena
};

/// The rivals among whom the player may choose one to fight, and the effects of that fight. An offer on a map is valid
/// until the next one on a map, any other until the next one elsewhere.
struct Offer {
    int kind = 0;  ///< the kind of the offer, which tells the game how to present it
    std::vector<Rival> rivals;
    bool isOnRoad = false;  ///< the rivals stand in his way on a map
    bool isFought = false;  ///< the player has fought one of them, and may try again
    /// Takes the price of the fight. Called only when he has fought, since looking at the rivals costs nothing.
    std::function<void(Session&)> pay = {};
    std::function<void(Session&, const Rival&, bool isWon)> settle = {};
};

/// The player's season in the arena: the ranking, his score and his rewards.
struct Season {
    std::vector<Rival> ranking;  ///< the best comes first; he is in it himself
    int challenges = 10;
    int score = 0;
    int best = 0;  ///< the highest score before he spent points; spent points still count for the rewards
    Clock::time_point end{};
    bool isEndSeen = false;  ///< he has looked at the ranking after the season's end
    std::set<int> takenAwards;
};

}  // namespace practice
