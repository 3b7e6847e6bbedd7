#pragma once

#include "sample/server/world/World.h"

#include <string>

namespace practice {

/// The account service has got a receipt. An order says "ARTICLE:PLAYER:…", and is served once, whether its player is
/// in the game or not.
void takeReceipt(World& world, const std::string& order, const std::string& receipt);

}  // namespace practice
