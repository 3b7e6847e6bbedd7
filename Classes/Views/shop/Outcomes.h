#pragma once

#include "Protocol/ErrorOperationUnit.h"

/// Tells why the player can't have something, and leads to the recharge.
void offerRecharge(const RZ::ErrorOperationUnit& reason);

// For a screen that closes as soon as it has asked the server for something: the player is told how that went over
// whatever shows by then.

/// Says why the purchase has failed, and offers a recharge.
void reportPurchase();
/// Says what the item has done, or why it hasn't.
void reportUse();
bool isUseAwaited();
/// Shows what was in the box, or says why it stays closed.
void reportBox();
