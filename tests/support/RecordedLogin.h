#pragma once

#include "sample/server/answers/Session.h"

#include <string>
#include <vector>

/// Returns all frames that the server sends when the account "player" logs in, from the login's result to the end of
/// the player's data. The frames are always the same, and no connection is needed. `folder` is the sample world's.
inline std::vector<std::string> recordLogin(const std::string& folder) {
    using practice::Fields, practice::World;
    World world(folder);
    std::vector<std::string> frames;
    practice::Session session(world, [&](const std::string& frame) { frames.push_back(frame); });
    const auto ask = [&](std::int32_t code, const Fields& fields) {
        constexpr std::size_t kLength = 2;
        session.answer(fields.frame(code).substr(kLength));
    };

    const std::string pass = world.issuePass({World::readyAccount, world.realms.front().id});
    ask(10001, Fields().text(pass).text(pass).int64(1).text(""));
    ask(11101, {});
    ask(11001, {});
    return frames;
}
