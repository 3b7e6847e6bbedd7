#pragma once

#include <string>

class RZPayInfoData;

namespace RZ {

// Purchases with real money. The platform sells an offer and reports an order id with a receipt. The game sends both to
// the account service, and the game server credits the player. No paid order may get lost: receipts are stored, and
// sent again after a lost connection or a new start of the game. Only a receipt that both servers refuse twice is
// dropped, and one that is refused after its credit, when the platform has reported it again.

/// Asks the platform to sell an offer to the player with this id. False when the storage is so full that the receipt
/// might get lost; then nothing is sold.
bool buyOffer(const RZPayInfoData& offer, const std::string& playerId);

/// Listens for paid orders from now on. Called once, at the start of the game. Until the first `resumePayments` the
/// receipts are only stored, since the update may change the account service's address.
void acceptPayments();

/// Called when the game server reports what became of a payment. It doesn't say of which one. False if the player has
/// already been told of this payment: a receipt may be sent and refused several times, even after it was credited.
bool notePaymentResult(bool isSuccess);

/// Sends all stored receipts to the account service, also those of an earlier run. Called when the service may be
/// reachable again: after the update, at a login, and when the player returns to the game. A receipt that both servers
/// have refused once waits for its second attempt.
void resumePayments();

}  // namespace RZ
