#pragma once

#include "sample/server/fights/Script.h"
#include "sample/server/world/World.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace practice {

struct Fighter {
    int number = 0;  ///< names the fighter in the script
    int team = 1;    ///< 1 the player's side, 2 the enemy's
    Card card;       ///< with the hit points that it has before the fight
    int column = 1;
    int row = 1;
    bool isReserve = false;  ///< waits until a fighter of its side has fallen
};

/// A fight: its place and its fighters, and its script once it has been fought.
struct Battle {
    enum Type { OnStage = 1, AgainstPlayer = 2 };

    Type type = OnStage;
    int stage = 0;
    /// fought on the road of an adventure map; other battles may wait there until this one has ended
    bool isOnRoad = false;
    int ownFormation = 0;
    int enemyFormation = 0;
    std::string enemyName;
    std::vector<Fighter> fighters;
    int coins = 0;  ///< reward for winning
    std::optional<Script> script;
    // `onFought` is called when the script has been sent to the game, `onEnded` when the battle is over.
    std::function<void(Session&, const Battle&)> onFought = {};
    std::function<void(Session&, const Battle&)> onEnded = {};

    bool isWon() const { return script && script->winner == 1; }
};

/// Whether the team has a card on any place of its formation.
bool hasFighters(Tables& tables, const Team& team);
/// Whether the default team has a living card left for a fight on a stage.
bool canFight(World& world, const Player& player);

constexpr int kWholeTeam = 10;
/// A fight of the player's default team, or of its first `cards` fighters, against a stage's monsters. `leader` is the
/// first enemy's card; 0 stands for the stage's last monster. A boss fights alone.
Battle meetMonsters(World& world, const Player& player, int stage, int leader = 0, int cards = kWholeTeam);
/// A fight of one of the player's teams against a rival's. `team` is the guid of the player's team; empty for his
/// default team. On the road, his cards keep the hit points that they have left. Elsewhere they begin with all hit
/// points.
Battle meetRival(World& world, const Player& player, const Rival& rival, const std::string& team = "",
                 bool isOnRoad = false);
/// A fight of the default team against the world boss.
Battle meetBoss(World& world, const Player& player);
std::vector<Card> teamOf(Tables& tables, const Rival& rival);
/// The damage that the enemies have taken. A fatal blow counts with its full strength, and healing isn't subtracted.
int damageOf(const Battle& battle);
/// Works out the fight when it is first called, by the rules in `Rules.cpp`, and returns its script.
const Script& fight(World& world, Battle& battle);

/// The default team's fighters for the map of a stage, as one list.
Fields teamOnStage(World& world, const Player& player);
/// The default team's fighters for the map of a stage, each as a record of its own.
std::vector<Fields> fightersOnStage(World& world, const Player& player);
/// The message that announces the fight, and the one with the script that the game plays.
Fields announcement(const Battle& battle);
Fields wholeScript(const Battle& battle);

}  // namespace practice
