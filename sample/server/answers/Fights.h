#pragma once

#include "sample/server/answers/Session.h"
#include "sample/server/fights/Battle.h"

namespace practice {

/// Opens the battle in the game, which then asks for its script.
void announce(Session& to, Battle battle);
/// The player has seen it to its end.
void endBattle(Session& to);
/// He comes back after he was cut off. What was fought counts, although he hasn't seen the end; what wasn't is
/// forgotten.
void settleBattle(Session& to);
/// Those that were announced will be announced anew.
void forgetBattles(Player& player);
/// Lets the player choose one of several rivals to fight.
void offer(Session& to, Offer offered);
void rival(Fields& out, const Rival& rival, Tables& tables);
void rivalCard(Fields& out, const Card& card);
// A fight of the player's first few cards on a stage, as if he had come there. False when there is no such stage.

/// It begins when he is on a page on which fights begin.
bool meet(Session& to, int stage, int cards = kWholeTeam);
/// It is long over: the game plays it at once.
bool replay(Session& to, int stage, int cards = kWholeTeam);

}  // namespace practice
