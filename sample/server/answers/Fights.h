#pragma once

#include "sample/server/answers/Session.h"
#include "sample/server/fights/Battle.h"

namespace practice {

/// Opens the battle in the game, which then asks for its script.
void announce(Session& to, Battle battle);
/// Lets the player choose one of several rivals to fight.
void offer(Session& to, Offer offered);
void rival(Fields& out, const Rival& rival, Tables& tables);
void rivalCard(Fields& out, const Card& card);
/// Shows a fight of the player's team on a stage as one that is long over: the game plays it at once. False when
/// there is no such stage.
bool replay(Session& to, int stage);

}  // namespace practice
