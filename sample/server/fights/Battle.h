#pragma once

#include "sample/server/fights/Script.h"
#include "sample/server/world/World.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace practice {

struct Fighter {
    int number = 0;  ///< the name in the script
    int team = 1;    ///< 1 the player's side, 2 the enemy's
    Card card;       ///< with the hit points that it brings
    int column = 1;
    int row = 1;
    bool isReserve = false;  ///< waits until the one in its column has fallen
};

/// A fight: who meets where, and once it has been fought, how it went.
struct Battle {
    enum Type { OnStage = 1, AgainstPlayer = 2 };

    Type type = OnStage;
    int stage = 0;
    bool isOnRoad = false;  ///< of an adventure map, where others may come meanwhile
    int ownFormation = 0;
    int enemyFormation = 0;
    std::string enemyName;
    std::vector<Fighter> fighters;
    int coins = 0;  ///< for the winner
    std::optional<Script> script;
    // What comes of it: once it has been fought, and once the player has seen that.
    std::function<void(Session&, const Battle&)> fought = {};
    std::function<void(Session&, const Battle&)> over = {};

    bool isWon() const { return script && script->winner == 1; }
};

/// Whether anybody stands where the team's formation has a place.
bool hasFighters(Tables& tables, const Team& team);
/// Whether anybody in the default team can still go into a fight on a stage.
bool canFight(World& world, const Player& player);

constexpr int kWholeTeam = 10;
/// The player's default team, or the first few of it, against what lives on a stage: the last of its monsters, or the
/// one that is named, and company. A boss comes alone.
Battle meetMonsters(World& world, const Player& player, int stage, int leader = 0, int cards = kWholeTeam);
/// One of his teams against somebody else's; the default one unless another is named. On the road, they come as they are.
Battle meetRival(World& world, const Player& player, const Rival& rival, const std::string& team = "",
                 bool isOnRoad = false);
/// The default team against the world boss.
Battle meetBoss(World& world, const Player& player);
std::vector<Card> teamOf(Tables& tables, const Rival& rival);
/// What the fight has taken from the other side.
int damageOf(const Battle& battle);
/// Fights it out, if that hasn't happened yet. `Rules.cpp` says how.
const Script& fight(World& world, Battle& battle);

/// The default team as it goes on a stage.
Fields teamOnStage(World& world, const Player& player);
/// Each of them on its own.
std::vector<Fields> fightersOnStage(World& world, const Player& player);
/// What the game is told before the fight, and what it plays then.
Fields announcement(const Battle& battle);
Fields wholeScript(const Battle& battle);

}  // namespace practice
