#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

// Lists that the game gets after the login and when it opens their pages, and functions for what changes with time.

void sendTeams(Session& to);
void sendMissions(Session& to);
/// Tells the game of an area that is new to the player, or in which he has cleared another stage.
void tellArea(Session& to, const Area& area, bool isNew);
/// Whether the towers can be entered at this hour.
bool areTowersLit(World& world);
/// Takes a player who is still at the towers after their hours back to the ordinary map.
void leaveDarkTowers(Session& to);
void sendDailyAwards(Session& to);
/// Offers the cards that the player may turn over as a reward for logging in several days in a row.
void offerRewardCards(Session& to);
/// Shortens the player's wait for his next award for staying in the game.
void addTimeInGame(Session& to, int seconds);
/// The seconds until the world boss comes next, by the table of events.
int secondsUntilBoss(World& world);
/// The seconds until the world boss's hours end; 0 outside of them.
int secondsWithBoss(World& world);
/// Lets other players strike the world boss, and shows that to a player who watches it.
void tellOfBoss(Session& to);
/// Lets the world boss come or leave at its hours. Players who wait for it count the seconds themselves. `isSudden`
/// means that the clock was changed: only then they are told that it comes.
void moveBoss(World& world, bool isSudden = false);
void sendRanking(Session& to);
void sendPatrolsLeft(Session& to);
void sendShop(Session& to);
/// Gives the player back all of his challenges in the arena. False when he has used none.
bool renewChallenges(Session& to);
/// Ends the player's season in the arena, with the reward for his place.
void endSeason(Session& to);
/// Ends the season of a player who has looked at the ranking after the season's time was over.
void endSeasonInTime(Session& to);
/// Lets the player's loot, patrol and rest after a sweep end in `left` seconds.
void endOutings(Session& to, int left);
/// Brings home the teams whose loot or patrol is over, and sends the player what they have found.
void bringTeamsHome(Session& to);
/// If a new day has begun since the last call, resets all daily counts and returns true. Otherwise returns false.
bool beginDayInTime(Session& to);
/// Sends a player who is in the game what a new day has reset, since a page may be showing it: missions, awards,
/// strikes at the greedy creature, the arena's ranking, patrols and the shop. See `World::sendsNewDay`.
void tellOfNewDay(Session& to);
/// Removes the letters and the things in the warehouse whose time is over. The game isn't told, since it counts their
/// time itself.
void dropWhatIsOver(Player& player);
/// Handles all that changes with time, such as events, regained stamina and returning teams, and tells the game. Called
/// at each heartbeat of a game.
void letTimePass(Session& to);
/// Sets the time of day for the events (1230 is 12:30), and tells the players which events this begins or ends.
void setClock(World& world, int time);

}  // namespace practice
