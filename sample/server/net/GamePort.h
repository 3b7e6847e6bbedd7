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

/// Speaks the game's frames over TCP: cuts them out of the stream, lets a session answer them, and goes wrong where it
/// shall. One thread of its own does all of it.
class GamePort {
public:
    /// Takes any free port for 0. Throws when the port is taken.
    GamePort(World& world, std::mutex& worldLock, Faults& faults, int port);
    ~GamePort();

    int port() const { return port_; }
    /// Whether the game has got all that there is to say to it now, and has heard of each end of a connection.
    bool hasAnswered(const engine::Traffic& game);
    /// Opens or closes the port; connections stay.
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
    /// The first never listens, and keeps the port from others while the second is closed.
    asio::ip::tcp::acceptor place_, acceptor_;
    int port_;
    std::vector<std::weak_ptr<Connection>> connections_;  ///< under the world's lock, too
    std::thread thread_;
};

}  // namespace practice
