#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

// Lists that the player gets after the login, whose own pages ask for them again or change them.

void sendTeams(Session& to);
/// An area that is new to the player, or that he has got further in.
void tellArea(Session& to, const Area& area, bool isNew);
/// The cards that may be turned after some days in a row.
void offerCards(Session& to);
/// The boss comes at the hours that the table of events tells.
int secondsUntilBoss(World& world);
/// Lets events go by this time of day, and tells the players which of them begin and end with that.
void setClock(World& world, int time);

}  // namespace practice
