#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Fights.h"

#include <algorithm>

// Logging in, creating a role, and logging out.

namespace practice {

namespace {

enum LoginResult { LoggedIn = 1, NoRoleYet };

/// Whether a name is readable, and has a length that the game can show.
bool isName(const std::string& name) {
    constexpr std::size_t kShortest = 9, kLongest = 24;
    const auto isUnreadable = [](char letter) { return static_cast<unsigned char>(letter) < ' ' || letter == '\x7F'; };
    return name.size() >= kShortest && name.size() <= kLongest && std::ranges::none_of(name, isUnreadable);
}

/// Lets the player into the game. Remembers this game server as the one on which the account has played last.
void play(Session& to, Player& player) {
    to.enter(player);
    to.world.remember(*to.login);
}

/// Lets the player into the game with his existing role.
void playOn(Session& to, Player& player) {
    play(to, player);
    player.isAtBoss = false;
    settleBattle(to);
}

void logIn(Session& to, Request& in) {
    const std::string passport = in.text(), authorization = in.text();
    in.int64();  // when the pass was issued
    in.text();   // the phone's token for push notifications

    constexpr int kPassExpired = 501129;
    const Login* login = to.world.findLogin(passport);
    if (!login || authorization != passport) return to.refuse(kPassExpired);

    to.login = *login;
    Player* player = to.world.findPlayer(*login);
    if (player) playOn(to, *player);
    to.send(message::LoginServer, Fields().byte(player ? LoggedIn : NoRoleYet));
}

void createRole(Session& to, Request& in) {
    const int card = in.int32();
    const std::string name = in.text();
    in.text();  // the phone's token for push notifications

    constexpr int kFirstHero = 12010001, kLastHero = 12010004;
    if (!to.login || to.isPlaying()) throw Malformed("there is no login without a role");
    if (Player* player = to.world.findPlayer(*to.login)) {
        // The role was created on another phone, while this one still showed the choice of heroes.
        playOn(to, *player);
    } else {
        if (card < kFirstHero || card > kLastHero) return to.refuse(tip::noCard);
        if (!isName(name)) return to.refuse(tip::nameWrong);
        if (to.world.isNameTaken(to.login->realm, name)) return to.refuse(tip::nameTaken);
        play(to, to.world.createPlayer(*to.login, name, card));
    }
    to.send(message::CreateRole, Fields().flag(true));
    to.send(message::LoginServer, Fields().byte(LoggedIn));
}

}  // namespace

Answers entryAnswers() {
    return {{{10001, "LoginServer"}, logIn, true},
            {{10003, "CreateRole"}, createRole, true},
            {{10005, "LogoutServer", 0}, [](Session& to, Request&) { to.end(); }, true}};
}

}  // namespace practice
