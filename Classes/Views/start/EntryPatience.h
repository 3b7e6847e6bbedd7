#pragma once

#include "Views/framework/Patience.h"

#include <memory>

/// How long to wait for each of the server's answers while a player enters the game. Outlives the start screen, which
/// opens anew for each attempt. Begins anew once his data have arrived.
inline const std::shared_ptr<Patience>& entryPatience() {
    static const auto patience = std::make_shared<Patience>();
    return patience;
}
