#pragma once

#include <string>

class RZPayInfoData;

namespace RZ {

// Paying with money. The platform sells the offer, and says so with an order and its receipt. Those go to the account
// service, and the game server credits the player. What was paid may not get lost: it arrives even when the screen, the
// connection or the game itself have gone meanwhile.

/// Lets the platform sell an offer to a player, whom the server knows by this id. False when the storage is so full
/// that his receipt might get lost; nothing is sold then.
bool buyOffer(const RZPayInfoData& offer, const std::string& player);

/// Hears of what has been paid from now on, for good. For the start of the game: until the first `resumePayments` all
/// of it is kept, since the update may still move the account service.
void acceptPayments();

/// Hands over at once what the account service doesn't have yet, also from before the game ended. For moments at which
/// it may be there again: the end of the update, a login, the player's return.
void resumePayments();

}  // namespace RZ
