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
int secondsUntilBoss(Tables& tables);

}  // namespace practice
