/*
 * Builds a world with one well-equipped player, then keeps track of passes, roles, time and
 * choices. A pass from `issuePass` leads through `findLogin` to a login, which is the key for
 * `findPlayer`. `createPlayer` fills `players_` but not `realmsPlayed_`; a search by account finds
 * a new role only after `remember` has been called too. The day and the time of day both come from
 * `secondsNow`, so they change together at midnight.
 */
#include "sample/server/world/World.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <ctime>

namespace practice {

namespace {
constexpr long kDay = 86400;
}

// `makeRivals` gets the member, since `known` has been moved from by then. This relies on `tables`
// being declared before `rivals`.
World::World(Tables known) : tables(std::move(known)), rivals(makeRivals(tables)) {
    const Login ready{readyAccount, realms.front().id};
    constexpr int kKnight = 12010001;
    Player& player = createPlayer(ready, "守灯的乌尔里", kKnight);
    equipReadyPlayer(*this, player);
    lastBoss = formerVisit(rivals, player);
    remember(ready);
}

std::string World::issuePass(const Login& login) {
    // Not `dice`, whose numbers are the same in each run and would make passes predictable.
    std::random_device secret;
    std::string pass;
    for (int i = 0; i < 4; ++i) pass += std::to_string(secret());
    passes_[pass] = login;
    return pass;
}

const Login* World::findLogin(const std::string& pass) const {
    const auto found = passes_.find(pass);
    return found == passes_.end() ? nullptr : &found->second;
}

Player* World::findPlayer(const Login& login) {
    const auto found = players_.find(login);
    return found == players_.end() ? nullptr : &found->second;
}

Player* World::findPlayer(const std::string& account) {
    const std::vector<std::string> played = realmsOf(account);
    return played.empty() ? nullptr : findPlayer({account, played.front()});
}

const Login* World::findLoginOf(const std::string& role) const {
    // The map is ordered by login, so a search by guid has to walk through all players.
    const auto found = std::ranges::find_if(players_, [&](const auto& entry) { return entry.second.guid == role; });
    return found == players_.end() ? nullptr : &found->first;
}

bool World::isNameTaken(const std::string& realm, const std::string& name) const {
    return std::ranges::any_of(
        players_, [&](const auto& entry) { return entry.first.realm == realm && entry.second.name == name; });
}

Player& World::createPlayer(const Login& login, const std::string& name, int card) {
    Player& player = players_[login];
    // The new player is already counted here, so the first role is "role-1".
    player.guid = "role-" + std::to_string(players_.size());
    player.name = name;
    player.day = today();
    equipNewPlayer(*this, player, card);
    constexpr int kFirstStage = 22010101;
    player.firstPage = newcomersBegin;
    if (newcomersBegin == FirstPage::Map) player.journey = Journey{.stage = kFirstStage};
    return player;
}

std::vector<std::string> World::realmsOf(const std::string& account) const {
    const auto found = realmsPlayed_.find(account);
    return found == realmsPlayed_.end() ? std::vector<std::string>() : found->second;
}

void World::remember(const Login& login) {
    std::vector<std::string>& played = realmsPlayed_[login.account];
    // Erasing first keeps each realm in the list once: after a login on "2", {"1", "2"} becomes
    // {"2", "1"}.
    std::erase(played, login.realm);
    played.insert(played.begin(), login.realm);
}

long World::secondsNow() const {
    if (midnight_) {
        return midnight_->day * kDay +
               std::chrono::floor<std::chrono::seconds>(Clock::now() - midnight_->moment).count();
    }
    const std::time_t now = std::chrono::system_clock::to_time_t(Clock::timeOfDay());
    std::tm here{};
    localtime_r(&now, &here);
    // Adding the offset from UTC makes days begin at local midnight. At UTC+8, 16:00 UTC is 57600
    // + 28800 = 86400, the first second of the next day.
    return now + here.tm_gmtoff;
}

void World::move(const Login& role, const std::string& realm) {
    // Changing the key of the extracted node leaves the player at his address, so pointers to him
    // are valid again after the insertion. The role must exist, as an empty node has no key.
    auto moved = players_.extract(role);
    moved.key().realm = realm;
    players_.insert(std::move(moved));
    std::ranges::replace(realmsPlayed_[role.account], role.realm, realm);
}

int World::secondsToday() const {
    return static_cast<int>(secondsNow() % kDay);
}

long World::today() const {
    return secondsNow() / kDay;
}

void World::setTimeOfDay(int seconds) {
    // `today` still counts by the old clock here, which keeps the day. With 3600, midnight was an
    // hour ago, and the next day begins in 82800 seconds.
    midnight_ = Midnight{Clock::now() - std::chrono::seconds(seconds), today()};
}

std::vector<Session*> World::sessions() const {
    std::vector<Session*> playing;
    for (const auto& [login, player] : players_) {
        if (player.session) playing.push_back(player.session);
    }
    return playing;
}

const Choice* World::findChoice(const std::string& request) const {
    // A heartbeat has no name. It comes by the game's clock and not by what the player does, so it must not change
    // which form the answers after it get.
    if (request.empty()) return nullptr;
    // The game relies on the sequence of the messages in these answers: the player's data ends with his teams, the last
    // part of a ranking says that it is the last, and a new role comes before its login.
    static const std::set<std::string> kInOrder{"LoadGameRoleData", "LoadAllianceRank", "CreateRole"};
    // A request's own entry comes first, even for those in `kInOrder`. An empty one gives null and
    // also shields the request from `kAllAnswers`.
    auto found = choices.find(request);
    if (found == choices.end() && !kInOrder.contains(request)) found = choices.find(kAllAnswers);
    return found == choices.end() || !found->second ? nullptr : &found->second;
}

void World::complain(const std::string& what) {
    engine::logText(what);
    complaints.push_back(what);
}

}  // namespace practice
