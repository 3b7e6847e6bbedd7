#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Protocol/PurchaseItemRequest.h"
#include "Protocol/UseItemRequest.h"

/// Tells why the player can't have something, and leads to the recharge, in case that is what he lacks.
void offerRecharge(const RZ::ErrorOperationUnit& reason);

// For a screen that closes as soon as it has asked the server for something: the player is told how that went over
// whatever shows by then.

/// The keys of the questions: one purchase at a time, and one item.
constexpr auto kPurchase = "purchase", kItemUse = "item";

/// Buys, or says why that has failed and offers a recharge.
void buyOffer(const RZ::PurchaseItemRequest& request);
/// Says what the item has done, or why it hasn't.
void useItem(const RZ::UseItemRequest& request);
/// Only says why it hasn't, where the player sees what it does.
void useItemQuietly(const RZ::UseItemRequest& request);
