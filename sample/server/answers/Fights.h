#pragma once

#include "sample/server/answers/Session.h"
#include "sample/server/fights/Battle.h"

namespace practice {

/// Sends the battle's announcement. The game then opens the battle, and asks for its script.
void announce(Session& to, Battle battle);
/// To be called when the player has watched the battle to its end.
void endBattle(Session& to);
/// Ends the player's battles when he comes back after a lost connection, or leaves his stage. A battle that has been
/// fought counts, even if he hasn't seen its end; all others are dropped.
void settleBattle(Session& to);
/// Drops all of the player's battles. If an enemy still stands in his way on the road, that battle is announced again
/// when he comes back to the map.
void forgetBattles(Player& player);
/// Lets the player choose one of several rivals to fight.
void offer(Session& to, Offer offered);
void rival(Fields& out, const Rival& rival, Tables& tables);
void rivalCard(Fields& out, const Card& card);
// For the server's commands: the player's first `cards` fighters meet a stage's monsters. Both functions return false
// if the stage doesn't exist.

/// Announces the fight, which begins when the player is on a page where fights can begin.
bool meet(Session& to, int stage, int cards = kWholeTeam);
/// Sends the fight as a replay, which the game plays at once.
bool replay(Session& to, int stage, int cards = kWholeTeam);

}  // namespace practice
