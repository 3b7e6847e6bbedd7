#pragma once

#include <string>

class RZPayInfoData;

namespace RZ {

// Purchases with real money. The platform sells an offer and reports an order id with a receipt. The game sends both to
// the account service, and the game server credits the player. No payment may get lost: each is stored at once, and
// sent again and again, also by the next run of the game, until the account service has taken it.

/// Asks the platform to sell an offer to the player with this id. False when the storage is so full that the receipt
/// might get lost; then nothing is sold.
bool startPayment(const RZPayInfoData& offer, const std::string& playerId);

/// Listens for payments from now on. Called once, at the start of the game. Until the first `resumePayments` they are
/// only stored, since the update may change the account service's address.
void acceptPayments();

/// Sends all payments that the account service hasn't taken yet. Called when the service may be reachable again: after
/// the update, at a login, and when the player returns to the game.
void resumePayments();

/// To be called with each payment result from the game server, which doesn't say which payment the result is about.
/// Returns whether a refusal would be about what the player has just tried to buy. He isn't told of any other refusal.
bool notePaymentResult();

}  // namespace RZ
