#pragma once

#include "sample/server/answers/Session.h"

#include <string>
#include <vector>

namespace practice {

/// A kind of request, and the message that answers it.
struct Question {
    std::int32_t request;
    std::string name;
    /// What `Session::reply` sends: the message with the next code, unless the list names another one. 0 when the
    /// request has no reply of its own.
    std::int32_t reply = request + 1;
};

/// How the server answers one kind of request. To support a new request, add an entry to one of the lists below:
///
///     {{11421, "LoadShopList"}, [](Session& to, Request&) { to.reply(...); }},
///
/// An answer first reads all fields of the request, then checks, then changes the player, then sends.
struct Answer : Question {
    void (*give)(Session& to, Request& request);
    /// Whether the request is allowed before the session has a player.
    bool needsNoPlayer = false;
    /// Returns the fields that come before the result when the request is refused; null when the result comes first.
    Fields (*leadingFields)(Session& to, Request& request) = nullptr;
    /// Refuses a request whose reply has no result in the usual place; null for all other requests.
    void (*turnAway)(Session& to) = nullptr;
};
using Answers = std::vector<Answer>;

/// Sends nothing. The `turnAway` of requests whose refusal the game doesn't expect.
inline void sayNothing(Session&) {}
/// Sends a notice. The `turnAway` of requests whose reply has no field for a refusal.
inline void refuseByNotice(Session& to) {
    to.notify(tip::noAnswer);
}

Answers entryAnswers();    ///< logging in, creating a role, and logging out
Answers loadingAnswers();  ///< the player's data, and the counters of the main page
Answers awardAnswers();
Answers bagAnswers();
Answers mailAnswers();
Answers shopAnswers();
Answers paymentAnswers();
Answers teamAnswers();
Answers cardAnswers();
Answers trainingAnswers();  ///< trainings and servants, which improve a single card
Answers forgeAnswers();     ///< selling, feeding, evolving and reincarnating cards, skills and gems
Answers eventAnswers();
Answers outingAnswers();  ///< looting, patrols and sweeps
Answers mapAnswers();
Answers codeAnswers();
Answers fightAnswers();
Answers arenaAnswers();  ///< the arena's ranking and rewards, and the rivals on patrol
Answers bossAnswers();

}  // namespace practice
