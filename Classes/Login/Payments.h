#pragma once

class RZPayInfoUserData;

namespace RZ {

// Paying with money. The platform sells the offer, and says so with an order and its receipt. Those go to the account
// service, and the game server credits the player. What was paid may not get lost: it arrives even when the screen and
// the connection have gone meanwhile.

/// Lets the platform sell an offer to the player.
void buyOffer(const RZPayInfoUserData& offer);

/// Hears of what has been paid from now on, for good.
void acceptPayments();

}  // namespace RZ
