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
///     server.setFault("LoadGameRoleData", practice::Fault::Cut);
///     server.push("player", message::UpdateRoleProp, Fields().blocks16(Properties{{"level", 12}}, property));
class Server {
public:
    struct Setup {
        std::string world;  ///< the sample world's folder
        int port = 0;       ///< 0: any free port
        int webPort = 0;
        std::size_t bytesPerSecond = 0;         ///< limit for each download; 0 for none
        std::chrono::milliseconds delay{3000};  ///< delay of slow answers, unless `setFault` gets one
    };

    /// Throws an exception with a readable message when the world is missing or a port is taken.
    explicit Server(const Setup& setup);
    ~Server();

    int port() const;
    int webPort() const;

    // `account` names a player. If the account has players on several game servers, the functions use the one who was
    // in the game last.

    /// Sends a message to a player who is in the game; false when he isn't.
    bool push(const std::string& account, std::int32_t code, const Fields& fields);
    /// Runs an action on the session of a player who is in the game; false when he isn't.
    bool act(const std::string& account, const std::function<void(Session&)>& action);
    /// Lets `look` read or change a player's data. Throws when the account has no player.
    void with(const std::string& account, const std::function<void(Player&)>& look);
    /// Lets `change` change the data that all players share.
    void change(const std::function<void(World&)>& change);
    /// Carries out a command that is typed or posted to the web page "order". Throws an exception that says what is
    /// wrong with it.
    void runCommand(const std::string& line);
    /// The commands, as the program's --help lists them.
    static std::string commandHelp();
    /// For a game in the same process: whether it has received all answers, and nothing more is due until its clock
    /// moves on.
    bool hasAnswered(const engine::Traffic& game);
    /// What was wrong with the game's requests, a text for each mistake.
    std::vector<std::string> complaints();

    /// Whether a fault can be set at a step of this name.
    bool hasStep(const std::string& name) const;
    /// From now on, the server misbehaves in this way at this step; see Faults.
    void setFault(const std::string& step, Fault fault, std::optional<std::chrono::milliseconds> delay = {});
    /// From now on, `choice` changes the server's answers to this request, or to nearly all requests with
    /// `kAllAnswers`. An empty choice restores the usual answers.
    void choose(const std::string& request, Choice choice);
    /// Removes all faults.
    void clearFaults();
    /// Removes all faults, closes all players' connections, and starts again with a new world.
    void startAnew();

private:
    World world_;
    std::mutex lock_;  // guards the world and its sessions
    Faults faults_;
    std::unique_ptr<GamePort> game_;
    std::unique_ptr<WebPort> web_;
};

}  // namespace practice
