#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

// Lists that the player gets after the login, whose own pages ask for them again or change them.

void sendTeams(Session& to);
void sendMissions(Session& to);
/// An area that is new to the player, or that he has got further in.
void tellArea(Session& to, const Area& area, bool isNew);
/// Whether the hour has come in which the towers can be entered.
bool areTowersLit(World& world);
/// Brings him back who is still there after it.
void leaveDarkTowers(Session& to);
void sendDailyAwards(Session& to);
/// The cards that may be turned after some days in a row.
void offerCards(Session& to);
/// Takes the player to have been in the game for some seconds more, as the awards for staying count them.
void letStay(Session& to, int seconds);
/// The boss comes at the hours that the table of events tells.
int secondsUntilBoss(World& world);
/// How long it still stays; 0 while it is away.
int secondsWithBoss(World& world);
/// What the others have done to it meanwhile, for a player who watches.
void tellOfBoss(Session& to);
/// It lands, or flies on, as the hour has it. Who waits for it has counted the seconds, unless the hour has come
/// suddenly.
void moveBoss(World& world, bool isSudden = false);
void sendRanking(Session& to);
void sendPatrolsLeft(Session& to);
void sendShop(Session& to);
/// Lets the player challenge others in the arena again. False when he has lost no challenge yet.
bool renewChallenges(Session& to);
/// Ends the player's season in the arena, with the reward for his place.
void endSeason(Session& to);
/// The same once its time is over and he is there to hear of it.
void endSeasonInTime(Session& to);
/// What goes on without the player, a loot, a patrol or the rest after a sweep, ends in so many seconds.
void endOutings(Session& to, int left);
/// Whoever has looted or patrolled to the end comes home, with a letter.
void bringTeamsHome(Session& to);
/// When a day has begun for him since the last time, all that counts by it begins anew. False when none has.
bool beginDayInTime(Session& to);
/// Tells somebody who is there what begins anew with it: he may look at it.
void tellOfNewDay(Session& to);
/// Letters and things in the warehouse that were there for a time. The game counts it, too.
void dropWhatIsOver(Player& player);
/// Brings about what is due by now, and tells the player. Each heartbeat of a game does it.
void letTimePass(Session& to);
/// Lets events go by this time of day from now on, and tells the players which of them begin and end with that.
void setClock(World& world, int time);

}  // namespace practice
