#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

// Lists that the player gets after the login, whose own pages ask for them again or change them.

void sendTeams(Session& to);
/// The cards that may be turned after some days in a row.
void offerCards(Session& to);
/// The boss comes at the hours that the table of events tells.
int secondsUntilBoss(Tables& tables);

}  // namespace practice
