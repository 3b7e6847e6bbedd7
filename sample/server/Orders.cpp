#include "sample/server/Server.h"
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Supplies.h"
#include "sample/server/net/WebPort.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <sstream>

namespace practice {

namespace {

/// Reads what follows the request's name: "reversed", "varied SEED", "without CODE...", "instead CODE FIELDS", or
/// "usual".
std::optional<Choice> readChoice(const std::string& how, std::istringstream& words) {
    if (how == "usual") return Choice();
    if (how == "reversed") return reversed();
    if (how == "varied") {
        unsigned seed = 0;
        return words >> seed ? std::optional(varied(seed)) : std::nullopt;
    }
    std::vector<std::int32_t> codes;
    for (std::int32_t code; (how == "without" || codes.empty()) && words >> code;) codes.push_back(code);
    if (codes.empty()) return std::nullopt;
    if (how == "without") return without(codes);
    std::string fields;
    std::getline(words, fields);
    return how == "instead" ? std::optional(instead(codes.front(), readFields(fields))) : std::nullopt;
}

}  // namespace

bool Server::runCommand(const std::string& line) try {
    std::istringstream words(line);
    std::string what, which, how;
    words >> what >> which >> how;
    if (int value = 0; what == "push" && words >> value) {
        if (how == "bulletin") {
            std::string text;
            std::getline(words >> std::ws, text);
            return !text.empty() &&
                   push(which, message::Bulletin, Fields().int16(value).flag(false).text(text).int16(0));
        }
        const Properties values{{how, value}};
        return push(which, message::UpdateRoleProp, Fields().blocks16(values, property));
    }
    if (const int stage = std::atoi(how.c_str()); (what == "fight" || what == "replay") && stage > 0) {
        int cards = kWholeTeam;
        if (!(words >> cards) || cards < 1) cards = kWholeTeam;
        bool isThere = false;
        act(which, [&](Session& session) { isThere = (what == "fight" ? meet : replay)(session, stage, cards); });
        return isThere;
    }
    if (const int left = std::atoi(how.c_str()); what == "outings" && left > 0) {
        return act(which, [&](Session& session) { endOutings(session, left); });
    }
    if (what == "season") return act(which, endSeason);
    if (what == "rivals") {
        return act(which, [](Session& session) {
            // These three rivals are about as strong as the player of the account "player", who has played for a while.
            const auto first = session.world.rivals.begin() + 12;
            offer(session, {.rivals = {first, first + 3}, .isOnRoad = session.player().journey.has_value()});
        });
    }
    if (const int seconds = std::atoi(how.c_str()); what == "rest" && seconds > 0) {
        return act(which, [&](Session& session) { addRestTime(session, seconds); });
    }
    if (const int seconds = std::atoi(how.c_str()); what == "stay" && seconds > 0) {
        return act(which, [&](Session& session) { addTimeInGame(session, seconds); });
    }
    const std::map<std::string, FirstPage> pages{
        {"home", FirstPage::Home}, {"map", FirstPage::Map}, {"areas", FirstPage::Areas}};
    if (const auto page = pages.find(which); what == "newcomers" && page != pages.end()) {
        const std::lock_guard guard(lock_);
        world_.newcomersBegin = page->second;
        return true;
    }
    if (what == "clock") {
        std::size_t length = 0;
        const int time = std::stoi(which, &length);  // throws an exception if there is no number
        if (length < which.size() || time < 0 || time >= 2400 || time % 100 >= 60) return false;
        const std::lock_guard guard(lock_);
        setClock(world_, time);
        return true;
    }
    if (what == "update" && std::filesystem::is_directory(which)) {
        change([&](World& world) { world.update = which; });
        return true;
    }
    if (what == "close" || what == "open") {
        const std::lock_guard guard(lock_);
        const auto realm = std::ranges::find(world_.realms, which, &Realm::name);
        if (realm == world_.realms.end()) return false;
        realm->status = what == "open" ? 1 : 0;
        for (Session* each : world_.sessions()) {
            if (what == "close" && each->login && each->login->realm == realm->id) each->end();
        }
        return true;
    }
    if (what == "choose") {
        if (which != kAllAnswers && !Session::isRequest(which)) return false;
        const auto choice = readChoice(how, words);
        if (choice) choose(which, *choice);
        return choice.has_value();
    }
    if (const int code = std::atoi(how.c_str()); what == "send" && code > 0) {
        std::string fields;
        std::getline(words, fields);
        return push(which, code, readFields(fields));
    }
    const std::map<std::string, Fault> kinds{
        {"none", Fault::None},   {"slow", Fault::Slow}, {"refuse", Fault::Refuse},  {"silent", Fault::Silent},
        {"twice", Fault::Twice}, {"cut", Fault::Cut},   {"rubbish", Fault::Rubbish}};
    const auto kind = kinds.find(how);
    if (what != "fault" || kind == kinds.end()) return false;
    if (which == "connect") {
        if (kind->second != Fault::None && kind->second != Fault::Refuse) return false;
    } else if (!Session::isRequest(which) && !web_->hasPage(which)) {
        return false;
    }
    int seconds = 0;
    const bool hasDelay = bool(words >> seconds);
    if (hasDelay && (kind->second != Fault::Slow || seconds < 1)) return false;
    setFault(which, kind->second, hasDelay ? std::optional(std::chrono::seconds(seconds)) : std::nullopt);
    return true;
} catch (const std::exception&) {
    return false;
}

}  // namespace practice
