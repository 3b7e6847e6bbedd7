#pragma once

#include "sample/server/net/Choices.h"
#include "sample/server/world/Player.h"
#include "sample/server/world/Tables.h"

#include <compare>
#include <map>
#include <optional>
#include <random>
#include <set>
#include <string>
#include <vector>

namespace practice {

/// One game server of the list. All of them are this one; each has players of its own.
struct Realm {
    std::string id;
    std::string name;
    int status = 1;  ///< the number of its picture
};

/// One visit of the boss that everybody fights.
struct BossVisit {
    enum State { Away, Here, Killed };
    struct Fighter {
        Rival who;
        int damage = 0;
        bool isRewarded = false;
    };

    State state = Away;
    int level = 12;
    int hp = 0;       ///< that it has left
    int seconds = 0;  ///< that it took to kill it
    std::string killer;
    std::vector<Fighter> fighters;
    Clock::time_point start{}, end{};  ///< it leaves then, if it lives
};

/// Whom a player is logged in as, and where.
struct Login {
    std::string account;
    std::string realm;
    auto operator<=>(const Login&) const = default;
};

/// Everything behind the ports, in memory: who may log in, and what became of the players. Chance always takes the
/// same course, so that two runs agree.
class World {
public:
    explicit World(Tables tables);
    /// `folder` holds the sample world's files. Throws when it doesn't.
    explicit World(const std::string& folder) : World(Tables(folder)) {}

    /// Lets the holder of the returned pass, a secret, into the game.
    std::string issuePass(const Login& login);
    /// Null for a pass that was never issued.
    const Login* findLogin(const std::string& pass) const;

    /// Null while the account has no role there.
    Player* findPlayer(const Login& login);
    /// The same where the account has played last.
    Player* findPlayer(const std::string& account);
    /// Whose a role is, by its guid; null when there is none.
    const Login* findLoginOf(const std::string& role) const;
    bool isNameTaken(const std::string& realm, const std::string& name) const;
    Player& createPlayer(const Login& login, const std::string& name, int card);
    /// Where an account has played, the last one first.
    std::vector<std::string> realmsOf(const std::string& account) const;
    void remember(const Login& login);

    /// The time of day, in seconds.
    int secondsToday() const;
    /// Each day has a number, and the next one has the next.
    long today() const;
    /// It is this time of the same day from now on.
    void setTimeOfDay(int seconds);

    /// Of all players who are in the game.
    std::vector<Session*> sessions() const;

    /// How a request is answered otherwise; null where it isn't.
    const Choice* findChoice(const std::string& request) const;

    /// Notes a mistake of the game's.
    void complain(const std::string& what);

    /// The account that has played for a while on the first server: `equipReadyPlayer` says what it owns.
    static constexpr auto readyAccount = "player";

    std::vector<Realm> realms{{"1", "灯下", 2}, {"2", "雪夜", 1}};
    FirstPage newcomersBegin = FirstPage::Home;  ///< until they have cleared a stage
    std::string gameVersion = "1.0.0";  ///< a game of another major version is turned away; empty: nobody says
    Tables tables;
    std::mt19937 dice;
    std::vector<Rival> cast;  ///< everybody else who plays; the strongest comes first
    BossVisit boss, lastBoss;
    /// The second of the day up to which the players know what begins and ends.
    std::optional<int> toldUntil;
    /// What has been paid for and delivered.
    std::set<std::string> servedOrders;
    /// What is answered otherwise, by the names of the requests.
    std::map<std::string, Choice> choices;
    /// What the game has sent that no server could understand; a test wants none.
    std::vector<std::string> complaints;

private:
    /// With which a day began, and from which the time of day counts in place of the machine's.
    struct Midnight {
        Clock::time_point moment;
        long day = 0;
    };
    /// Of a clock that starts with day 0.
    long secondsNow() const;

    std::optional<Midnight> midnight_;
    std::map<std::string, Login> passes_;
    std::map<Login, Player> players_;
    std::map<std::string, std::vector<std::string>> realmsPlayed_;
};

std::vector<Rival> makeCast(Tables& tables);
/// A visit that the player has been there for.
BossVisit formerVisit(const std::vector<Rival>& cast, const Player& player);
/// A mission that the player has just accepted.
Mission& addMission(World& world, Player& player, int id);
/// Gives a new player all that he starts with.
void equipNewPlayer(World& world, Player& player, int card);
/// Makes him one with something on every screen.
void equipReadyPlayer(World& world, Player& player);

}  // namespace practice
