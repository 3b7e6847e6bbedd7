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

/// A game server in the list that players see. This program acts as all of them; each has its own players.
struct Realm {
    std::string id;
    std::string name;
    int status = 1;  ///< id of the picture that shows it
};

/// A visit of the world boss, which all players fight together.
struct BossVisit {
    enum State { Away, Here, Killed };
    struct Fighter {
        Rival who;
        int damage = 0;
        bool isRewarded = false;
    };

    State state = Away;
    int level = 12;
    int hp = 0;       ///< hit points that it has left
    int seconds = 0;  ///< time that the players took to kill it
    std::string killer;
    std::vector<Fighter> fighters;
    Clock::time_point start{}, end{};  ///< `end`: when it leaves, if it is still alive
};

/// The account that a player uses, and the game server on which he plays.
struct Login {
    std::string account;
    std::string realm;
    auto operator<=>(const Login&) const = default;
};

/// The server's whole state, in memory: who may log in, and the players. Random numbers are the same in each run, so
/// that two runs agree; only the passes differ.
class World {
public:
    explicit World(Tables tables);
    /// `folder` holds the sample world's files. Throws when it doesn't.
    explicit World(const std::string& folder) : World(Tables(folder)) {}

    /// Creates a pass for this login. The pass is a secret text: whoever sends it to the game server can play.
    std::string issuePass(const Login& login);
    /// Null for a pass that was never issued.
    const Login* findLogin(const std::string& pass) const;

    /// Null when the account has no role on that game server.
    Player* findPlayer(const Login& login);
    /// The player on the game server where the account has played last; null when it has played on none.
    Player* findPlayer(const std::string& account);
    /// The login to which a role belongs, by the role's guid; null when there is no such role.
    const Login* findLoginOf(const std::string& role) const;
    bool isNameTaken(const std::string& realm, const std::string& name) const;
    Player& createPlayer(const Login& login, const std::string& name, int card);
    /// The ids of the game servers where an account has played, the last one first.
    std::vector<std::string> realmsOf(const std::string& account) const;
    void remember(const Login& login);
    /// Moves a role to another game server. Its player must not be in the game.
    void move(const Login& role, const std::string& realm);

    /// The time of day, in seconds.
    int secondsToday() const;
    /// The id of today, which grows by 1 at midnight.
    long today() const;
    /// Sets the time of day, from which the clock goes on. The day stays the same.
    void setTimeOfDay(int seconds);

    /// The sessions of all players who are in the game.
    std::vector<Session*> sessions() const;

    /// The choice that changes the answers to a request (see Choices.h); null for none.
    const Choice* findChoice(const std::string& request) const;

    /// Logs a mistake that the game has made, and keeps it in `complaints`.
    void complain(const std::string& what);

    /// The account that has played for a while on the first server: `equipReadyPlayer` says what it owns.
    static constexpr auto readyAccount = "player";

    std::vector<Realm> realms{{"1", "灯下", 2}, {"2", "雪夜", 1}};
    FirstPage newcomersBegin = FirstPage::Home;  ///< where new players begin, until they have cleared a stage
    /// Whether players in the game get the new day's lists at midnight. Otherwise the game has to ask for them.
    bool sendsNewDay = true;
    /// The pages of the account service that leave out closed game servers, such as "login.do". The others name them.
    std::set<std::string> pagesWithoutClosed;
    std::string gameVersion = "1.0.0";  ///< only games of this major version can log in; empty for all
    /// The folder whose files the update service hands out; empty for those that came with the world.
    std::string update;
    Tables tables;
    std::mt19937 dice;
    std::vector<Rival> rivals;  ///< the other players; the strongest comes first
    BossVisit boss, lastBoss;
    /// The second of the day up to which the players have been told which events begin and end.
    std::optional<int> toldUntil;
    /// Orders that have been paid and delivered.
    std::set<std::string> servedOrders;
    /// Choices that change answers, by the name of the request.
    std::map<std::string, Choice> choices;
    /// Requests of the game that made no sense, with a text for each. Tests expect none.
    std::vector<std::string> complaints;

private:
    /// The midnight before the time that `setTimeOfDay` has set. From then on, the server counts the time from here,
    /// and no longer uses the machine's time of day.
    struct Midnight {
        Clock::time_point moment;
        long day = 0;
    };
    /// Seconds since the midnight that began day 0.
    long secondsNow() const;

    std::optional<Midnight> midnight_;
    std::map<std::string, Login> passes_;
    std::map<Login, Player> players_;
    std::map<std::string, std::vector<std::string>> realmsPlayed_;
};

std::vector<Rival> makeRivals(Tables& tables);
/// A past visit of the boss in which the player took part.
BossVisit formerVisit(const std::vector<Rival>& cast, const Player& player);
/// A mission that the player has just accepted.
Mission& addMission(World& world, Player& player, int id);
/// Gives a new player all that he starts with.
void equipNewPlayer(World& world, Player& player, int card);
/// Gives a new player something on every screen, as if he had played for a while.
void equipReadyPlayer(World& world, Player& player);

}  // namespace practice
