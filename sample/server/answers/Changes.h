#pragma once

#include "sample/server/answers/Records.h"
#include "sample/server/answers/Session.h"

#include <string>
#include <vector>

namespace practice {

// Functions that change the player, and tell the game at once.

/// How many cards a player can have: they must all fit into the one message that loads them. Drill masters have a limit
/// of their own, since the page of the cards doesn't show them.
constexpr int kCardCapacity = 70, kMasterCapacity = 10;

void tellRole(Session& to, const Properties& properties);
void tellCard(Session& to, const Card& card, const Properties& properties);
/// How many more cards the player has room for. Drill masters are counted separately.
int roomForCards(Session& to, bool areMasters = false);
/// The id of the tip that says why the player has no room for the wares; 0 when he has.
int whyNoRoomFor(Session& to, const std::vector<Ware>& wares);
/// Gives the player wares: items go into the bag, and cards to his cards, or into the warehouse when he has no room.
Awards give(Session& to, const std::vector<Ware>& wares);
/// Takes `count` of an item from the player. If he has fewer, takes none and returns false.
bool take(Session& to, int item, int count);
/// The id of the tip that says that the player has too few of an item. Each kind of money has a tip of its own.
int tooFewOf(int item);
/// Removes cards from the player and from his teams.
void removeCards(Session& to, const std::vector<std::string>& guids);
/// Sends a letter, also to a player who isn't in the game: he gets it after his next login.
void sendLetter(Player& to, Letter letter);
inline void sendLetter(Session& to, Letter letter) {
    sendLetter(to.player(), std::move(letter));
}
/// Sends each ware in a letter of its own, since a letter can hold only one.
void sendByMail(Player& to, const std::string& text, const std::vector<Ware>& wares);
void tellTeam(Session& to, const Team& team);
Properties propertiesOf(const Values& values);
/// Calculates the card's values again, and sends them to the game.
void tellValues(Session& to, Card& card);
/// Gives a card experience. Sends the game the new experience, or the whole card if its level has risen.
void teach(Session& to, Card& card, int exp);

}  // namespace practice
