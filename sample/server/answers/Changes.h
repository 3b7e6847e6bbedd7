#pragma once

#include "sample/server/answers/Records.h"
#include "sample/server/answers/Session.h"

#include <string>
#include <vector>

namespace practice {

// What changes the player, and tells the game at once.

/// So many fit together into the message with which the game loads them. Drill masters have room of their own, since
/// the page of the cards leaves them out.
constexpr int kCardCapacity = 70, kMasterCapacity = 10;

void tellRole(Session& to, const Properties& properties);
void tellCard(Session& to, const Card& card, const Properties& properties);
/// How many more cards the player can take in: drill masters, or others.
int roomForCards(Session& to, bool areMasters = false);
/// The tip that says why the player can't take them in; 0 when he can.
int whyNoRoomFor(Session& to, const std::vector<Ware>& wares);
/// Cards go to the cards, and into the warehouse where there is no room for them; everything else into the bag.
Awards give(Session& to, const std::vector<Ware>& wares);
/// False, with nothing changed, when the player has fewer.
bool take(Session& to, int item, int count);
/// The tip that says so: money has tips of its own.
int tooFewOf(int item);
/// Takes them out of their teams too.
void removeCards(Session& to, const std::vector<std::string>& guids);
/// He reads it when he is in the game again, if he isn't now.
void sendLetter(Player& to, Letter letter);
inline void sendLetter(Session& to, Letter letter) {
    sendLetter(to.player(), std::move(letter));
}
/// A letter carries one thing, so each of them has its own.
void sendByMail(Player& to, const std::string& text, const std::vector<Ware>& wares);
void tellTeam(Session& to, const Team& team);
Properties propertiesOf(const Values& values);
/// Works out the card's values anew, and tells them.
void tellValues(Session& to, Card& card);
/// Tells a card's new experience, or all of the card when it has risen.
void teach(Session& to, Card& card, int exp);

}  // namespace practice
