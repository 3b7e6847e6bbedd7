#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/PurchaseItemRequest.h"
#include "Protocol/UseItemRequest.h"

/// Shows why the server refused something that costs the paid currency, and offers a recharge.
void offerRecharge(const RZ::ErrorOperationUnit& reason);

// The functions below are for screens that may close before the answer comes: the result shows over the page that is
// visible then.

/// `Question::key` of a purchase, and of the use of an item: only one of each can be open at a time.
constexpr auto kPurchase = "purchase", kItemUse = "item";
/// `Question::key` of the ranking that brings the challenges of a knight's order. While that question is open, the game
/// offers no other knight's order.
constexpr auto kNewChallenges = "new challenges";

/// Buys an offer. If that fails, shows the reason and offers a recharge.
void buyOffer(const RZ::PurchaseItemRequest& request);
/// Uses an item, and shows its effect or the reason why it failed.
void useItem(const RZ::UseItemRequest& request);
/// Uses an item, and shows only the reason if that fails. For pages where the player sees the effect.
void useItemQuietly(const RZ::UseItemRequest& request);
