#pragma once

#include "engine/net/Traffic.h"
#include "sample/server/net/Faults.h"
#include "sample/server/net/UpdateFiles.h"
#include "sample/server/world/World.h"

#include <httplib.h>

#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <thread>
#include <utility>

namespace practice {

/// The account service, which logs players in and sends them to their game server, and the update service, which hands
/// out the files of the world's folder "update".
class WebPort {
public:
    struct Setup {
        int port = 0;      ///< 0: any free port
        int gamePort = 0;  ///< the game server's port, which the answer to a login contains
        std::string updates;
        std::size_t bytesPerSecond = 0;  ///< limit for each download; 0 for none
        std::function<void(const std::string& line)> runCommand;
    };

    /// Throws when the port is taken.
    WebPort(World& world, std::mutex& worldLock, Faults& faults, const Setup& setup);
    ~WebPort();

    int port() const { return port_; }
    /// Whether a page or a file of the update has this name.
    bool hasPage(const std::string& name) const;
    /// Whether the game has received all answers, except those that are held back on purpose.
    bool hasAnswered(const engine::Traffic& game) const;

private:
    void servePost(const std::string& address, const httplib::Server::Handler& handler);
    void serveGet(const std::string& address, const httplib::Server::Handler& handler);
    void serveAccounts();
    void servePayments();
    void serveUpdates(std::size_t bytesPerSecond);
    httplib::Server::HandlerResponse applyFault(const httplib::Request& request, httplib::Response& response);
    UpdateFiles updateFiles() const;
    Json::Value issuePassport(const Login& login);

    std::map<std::string, std::string> passwords_;  ///< by account; only of accounts that were registered here
    /// How each phone has logged in last: the platform's number and the player's name there. By the phone's id.
    std::map<std::string, std::pair<int, std::string>> lastLogins_;
    std::set<std::string> pages_;
    World& world_;
    std::mutex& worldLock_;
    Faults& faults_;
    const int gamePort_;
    const std::string updates_;
    httplib::Server server_;
    int port_;
    std::thread thread_;
};

}  // namespace practice
