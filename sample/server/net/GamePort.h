#pragma once

#include "engine/net/Traffic.h"
#include "sample/server/net/Faults.h"
#include "sample/server/world/World.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace practice {

/// The game server's TCP port: cuts the games' frames out of the stream, lets a session answer each, and applies the
/// faults that are set. Runs on a thread of its own.
class GamePort {
public:
    /// With `port` 0, takes any free port. Throws when the port is taken.
    GamePort(World& world, std::mutex& worldLock, Faults& faults, int port);
    ~GamePort();

    int port() const { return port_; }
    /// Whether the game has received all that is due by now, and knows of each connection that has ended.
    bool hasAnswered(const engine::Traffic& game);
    /// Opens or closes the port. Existing connections stay.
    void listen(bool isOpen);

private:
    class Connection;
    void takePort();
    void open();
    void bind(asio::ip::tcp::acceptor& acceptor) const;
    void accept();

    World& world_;
    std::mutex& worldLock_;
    Faults& faults_;
    asio::io_context context_;
    /// `portHolder_` is bound but never listens: it keeps other programs off the port while `acceptor_` is closed.
    asio::ip::tcp::acceptor portHolder_, acceptor_;
    int port_;
    std::vector<std::weak_ptr<Connection>> connections_;  ///< guarded by the world's lock
    std::thread thread_;
};

}  // namespace practice
