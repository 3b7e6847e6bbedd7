/*
 * Ties one world, its lock and the set of faults to a game port and a web port, and lets callers
 * act on them from outside. The functions here that touch the world hold the lock while they run,
 * including the caller's callback. The mutex isn't recursive, so such a callback must not call
 * another of them. Faults are set and cleared without this lock.
 */
#include "sample/server/Server.h"

#include "sample/server/answers/Session.h"
#include "sample/server/net/GamePort.h"
#include "sample/server/net/WebPort.h"

#include <stdexcept>

namespace practice {

Server::Server(const Setup& setup) : world_(setup.world), faults_(setup.delay) {
    // The game port comes first, because the web port's setup needs the number that it reports.
    // With port 0 in the setup, that number isn't known earlier.
    game_ = std::make_unique<GamePort>(world_, lock_, faults_, setup.port);
    web_ = std::make_unique<WebPort>(
        world_, lock_, faults_,
        WebPort::Setup{.port = setup.webPort,
                       .gamePort = game_->port(),
                       .updates = setup.world + "/update",
                       .bytesPerSecond = setup.bytesPerSecond,
                       .runCommand = [this](const std::string& line) { return runCommand(line); }});
}

Server::~Server() {
    // Releases the answers that are held back, since the ports' threads can't end while they wait.
    faults_.clear();
}

int Server::port() const {
    return game_->port();
}
int Server::webPort() const {
    return web_->port();
}

bool Server::push(const std::string& account, std::int32_t code, const Fields& fields) {
    return act(account, [&](Session& session) { session.send(code, fields); });
}

bool Server::act(const std::string& account, const std::function<void(Session&)>& action) {
    const std::lock_guard guard(lock_);
    const Player* player = world_.findPlayer(account);
    // A player can be known to the world without being in the game; then he has no session, and
    // the action doesn't run.
    if (!player || !player->session) return false;
    action(*player->session);
    return true;
}

void Server::with(const std::string& account, const std::function<void(Player&)>& look) {
    const std::lock_guard guard(lock_);
    Player* player = world_.findPlayer(account);
    if (!player) throw std::invalid_argument("Nobody plays as " + account + ".");
    look(*player);
}

bool Server::hasAnswered(const engine::Traffic& game) {
    return web_->hasAnswered(game) && game_->hasAnswered(game);
}

std::vector<std::string> Server::complaints() {
    const std::lock_guard guard(lock_);
    // The copy is made before the guard releases the lock.
    return world_.complaints;
}

bool Server::hasStep(const std::string& name) const {
    return name == "connect" || Session::isRequest(name) || web_->hasPage(name);
}

void Server::setFault(const std::string& step, Fault fault, std::optional<std::chrono::milliseconds> delay) {
    faults_.set(step, fault, delay);
    // Reads the fault at "connect" back from the list, so a fault at another step doesn't make a
    // refusing port listen again.
    game_->listen(faults_.at("connect") != Fault::Refuse);
}

void Server::choose(const std::string& request, Choice choice) {
    const std::lock_guard guard(lock_);
    world_.choices[request] = std::move(choice);
    world_.sendsNewDay = true;
    roundsSecondsDown = false;
}

void Server::clearFaults() {
    faults_.clear();
    game_->listen(true);
}

void Server::change(const std::function<void(World&)>& change) {
    const std::lock_guard guard(lock_);
    change(world_);
}

void Server::startAnew() {
    // Comes before the lock is taken, since clearing the faults releases the answers that are held
    // back.
    clearFaults();
    const std::lock_guard guard(lock_);
    for (Session* each : world_.sessions()) each->dismiss();
    // The tables move into the new world, so they needn't be loaded again; everything else is
    // replaced.
    world_ = World(std::move(world_.tables));
    roundsSecondsDown = false;
}

}  // namespace practice
