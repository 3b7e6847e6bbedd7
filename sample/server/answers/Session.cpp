/*
 * Turns the requests of one game into replies through a single table from request code to answer,
 * gathered from all the answer groups. `answer` looks up the code, keeps the reply's code in
 * `reply_` and runs the handler, whose `reply` and `refuse` send under that code. An exception
 * from the handler ends the session. A session and its player point at each other, and `enter`,
 * `leave` and `dismiss` keep both sides in step.
 */
#include "sample/server/answers/Session.h"

#include "engine/base/Log.h"
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <utility>

namespace practice {

namespace {

const std::map<std::int32_t, Answer>& allAnswers() {
    static const auto answers = [] {
        std::map<std::int32_t, Answer> all;
        for (const auto& some : {
                 entryAnswers,     //
                 loadingAnswers,   //
                 awardAnswers,     //
                 bagAnswers,       //
                 mailAnswers,      //
                 shopAnswers,      //
                 paymentAnswers,   //
                 teamAnswers,      //
                 cardAnswers,      //
                 trainingAnswers,  //
                 forgeAnswers,     //
                 eventAnswers,     //
                 outingAnswers,    //
                 mapAnswers,       //
                 codeAnswers,      //
                 fightAnswers,     //
                 arenaAnswers,     //
                 bossAnswers,      //
             }) {
            for (const Answer& each : some()) {
                // `emplace` leaves an existing entry alone, so `there` is then the earlier answer
                // with the same code, and the error can name both.
                const auto [there, isNew] = all.emplace(each.request, each);
                if (!isNew) throw std::logic_error(each.name + " has the code of " + there->second.name + ".");
            }
        }
        return all;
    }();
    return answers;
}

const Answer* findAnswer(std::int32_t code) {
    const auto found = allAnswers().find(code);
    // The pointer stays valid, since the table isn't changed once it is built.
    return found == allAnswers().end() ? nullptr : &found->second;
}

}  // namespace

std::string Session::nameOf(std::string_view body) {
    const Answer* answer = findAnswer(Request(body).code());
    return answer ? answer->name : std::string();
}

bool Session::isRequest(const std::string& name) {
    return std::ranges::any_of(allAnswers(), [&](const auto& entry) { return entry.second.name == name; });
}

void Session::answer(std::string_view body) {
    constexpr std::int32_t kHeartBeat = -1;
    // Comes before the request is looked at, so even a heartbeat can start the new day.
    if (isPlaying() && beginDayInTime(*this)) tellOfNewDay(*this);
    Request request(body);
    if (request.code() == kHeartBeat) return isPlaying() ? letTimePass(*this) : void();

    const Answer* answer = findAnswer(request.code());
    if (!answer) return engine::log("The practice server has no answer to request %d yet.", request.code());
    // Must be set before the handler runs, because `reply` sends under this code.
    reply_ = answer->reply;
    try {
        // Thrown inside the `try`, so it ends the session just as a mistake in the handler does.
        if (!isPlaying() && !answer->needsNoPlayer) throw Malformed("nobody is logged in");
        answer->give(*this, request);
        request.finish();
        if (isPlaying()) noteBelongings(*this);
    } catch (const std::exception& mistake) {
        world.complain("Request " + answer->name + ": " + mistake.what() + ".");
        end();
    }
}

void Session::answerTwice(std::string_view body) {
    // Only `reply` heeds this count. What a handler sends with `send` still goes out once.
    replies_ = 2;
    answer(body);
    replies_ = 1;
}

void Session::turnAway(std::string_view body) {
    Request request(body);
    const Answer* answer = findAnswer(request.code());
    if (answer) reply_ = answer->reply;
    if (answer && answer->turnAway) return answer->turnAway(*this);
    refuse(answer && answer->leadingFields ? answer->leadingFields(*this, request) : Fields(), tip::noAnswer);
}

void Session::notify(int tip) {
    send(message::Notice, Fields().block(tip, reason));
}

void Session::enter(Player& player) {
    constexpr int kElsewhere = 3;
    // If the same player enters again, this clears `player.session`, so the session isn't taken
    // for an earlier one below.
    leave();
    if (Session* earlier = std::exchange(player.session, nullptr)) {
        // Without this, the earlier session's destructor would call `leave` and clear the player's
        // link to the new session.
        earlier->player_ = nullptr;
        earlier->send(message::LoginServer, Fields().byte(kElsewhere));
        earlier->end();
    }
    player_ = &player;
    // Comes before `player.session` is set. Otherwise the new day's letters would be sent at once, although the game
    // loads all letters later.
    beginDayInTime(*this);
    player.session = this;
}

void Session::dismiss() {
    leave();
    player_ = nullptr;
    end();
}

void Session::leave() {
    if (player_) player_->session = nullptr;
}

}  // namespace practice
