#pragma once

#include "sample/server/answers/Session.h"

#include <string>
#include <vector>

namespace practice {

/// How the server answers one kind of request. To teach it another, add one to a list below:
///
///     {11421, "LoadShopList", 11422, [](Session& to, Request&) { to.reply(...); }},
///
/// An answer first reads all fields of the request, then checks, then changes the player, then sends.
struct Answer {
    std::int32_t request;
    std::string name;
    std::int32_t reply;  ///< what `Session::reply` sends; 0 when nothing comes back
    void (*give)(Session& to, Request& request);
    /// Whether it can be asked before there is a player.
    bool isForStrangers = false;
    /// Reads what the reply repeats before its result; null when the result comes first.
    Fields (*repeat)(Session& to, Request& request) = nullptr;
    /// Says no where the reply doesn't have its result there; null where it does.
    void (*turnAway)(Session& to) = nullptr;
};
using Answers = std::vector<Answer>;

/// For what nothing can be said against: the game hears nothing.
inline void sayNothing(Session&) {}
/// Where the answer has no room for a refusal.
inline void refuseByNotice(Session& to) {
    to.notify(tip::noAnswer);
}

Answers entryAnswers();    ///< logging in, and out
Answers loadingAnswers();  ///< the player's data, and the counters of the main page
Answers awardAnswers();
Answers bagAnswers();
Answers mailAnswers();
Answers shopAnswers();
Answers paymentAnswers();
Answers teamAnswers();
Answers cardAnswers();
Answers trainingAnswers();  ///< what makes a single card better: trainings and servants
Answers forgeAnswers();     ///< what becomes of cards, and what they become
Answers eventAnswers();
Answers outingAnswers();  ///< looting, patrols and sweeps
Answers mapAnswers();
Answers codeAnswers();
Answers fightAnswers();
Answers arenaAnswers();  ///< its ranking and its rewards, and rivals on patrol
Answers bossAnswers();

}  // namespace practice
