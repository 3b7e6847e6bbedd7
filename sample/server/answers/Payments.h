#pragma once

#include "sample/server/world/World.h"

#include <string>

namespace practice {

/// Delivers what a receipt has paid for, also to a player who isn't in the game. `order` is "ARTICLE:PLAYER:…"; each
/// order is delivered only once. Returns false if it refuses the receipt.
bool takeReceipt(World& world, const std::string& order, const std::string& receipt);

}  // namespace practice
