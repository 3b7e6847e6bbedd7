#pragma once

#include "engine/net/Traffic.h"
#include "sample/server/net/Faults.h"
#include "sample/server/wire/Fields.h"
#include "sample/server/world/World.h"

#include <chrono>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

namespace practice {

class GamePort;
class WebPort;

/// The server side of the game, on loopback: a game server, the account service and the update service, with a small
/// world in memory behind them. Starts on construction. Usable from any thread.
///
///     practice::Server server({.world = SAMPLE_WORLD});
///     server.misbehave("LoadGameRoleData", practice::Fault::Cut);
///     server.push("player", 11060, Fields().blocks16(Properties{{"level", 12}}, property));
class Server {
public:
    struct Setup {
        std::string world;  ///< the sample world's folder
        int port = 0;       ///< 0 takes any free one
        int webPort = 0;
        std::size_t bytesPerSecond = 0;         ///< of a download; 0: as fast as it goes
        std::chrono::milliseconds delay{3000};  ///< of an answer that is slow on purpose
    };

    /// Throws, with a line for a person, when the world is missing or a port taken.
    explicit Server(const Setup& setup);
    ~Server();

    int port() const;
    int webPort() const;

    // Players are called by their accounts; where one has played on several servers, the last counts.

    /// Sends a message to a player who is in the game; false when he isn't.
    bool push(const std::string& account, std::int32_t code, const Fields& fields);
    /// Lets the world act on a player who is in the game; false when he isn't.
    bool act(const std::string& account, const std::function<void(Session&)>& action);
    /// Looks at a player, or changes him.
    void with(const std::string& account, const std::function<void(Player&)>& look);
    /// Changes what all players share.
    void change(const std::function<void(World&)>& change);
    /// Does what a line says, which somebody types or posts to the web page "order"; false when it makes no sense. The
    /// program's --help lists them.
    bool obey(const std::string& line);
    /// Whether the game, in the same process, has got the answers to all that it has asked, and there is nothing more
    /// to say to it before time goes on.
    bool hasAnswered(const engine::Traffic& game);
    /// What the game has sent that couldn't be understood.
    std::vector<std::string> complaints();

    /// Goes wrong at a step from now on; see Faults.
    void misbehave(const std::string& step, Fault fault, std::optional<std::chrono::milliseconds> delay = {});
    /// Answers a request otherwise from now on, or all of them; an empty choice takes that back.
    void choose(const std::string& request, Choice choice);
    /// Goes right again.
    void behave();
    /// Forgets all that has happened, and hangs up.
    void startAnew();

private:
    World world_;
    std::mutex lock_;  // guards the world and its sessions
    Faults faults_;
    std::unique_ptr<GamePort> game_;
    std::unique_ptr<WebPort> web_;
};

}  // namespace practice
