/*
 * Plays a whole login against a world of its own, without a socket: the requests go straight into
 * a session, whose output callback collects the frames in the order in which they are sent.
 */
#include "sample/server/RecordedLogin.h"

#include "sample/server/answers/Session.h"

namespace practice {

std::vector<std::string> recordLogin(const std::string& folder) {
    World world(folder);
    std::vector<std::string> frames;
    Session session(world, [&](const std::string& frame) { frames.push_back(frame); });
    const auto ask = [&](std::int32_t code, const Fields& fields) {
        constexpr std::size_t kLength = 2;
        // The session takes a request without the first two bytes of its frame.
        session.answer(fields.frame(code).substr(kLength));
    };

    const std::string pass = world.issuePass({World::readyAccount, world.realms.front().id});
    ask(10001, Fields().text(pass).text(pass).int64(1).text(""));
    ask(11101, {});
    ask(11001, {});
    return frames;
}

}  // namespace practice
