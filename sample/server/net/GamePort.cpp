/*
 * Accepts games on the loopback address and serves all connections on one thread, as a chain of
 * asynchronous reads and writes. Bytes that arrive gather in the inbox until a frame is complete;
 * the session answers it into the outbox, and `write` moves what is due from there to the socket.
 * Other threads may use the session and the outbox too, so these need the world's lock. The socket
 * and the buffers for reading and sending belong to the port's thread alone.
 */
#include "sample/server/net/GamePort.h"

#include "sample/server/answers/Session.h"

#include <asio/executor_work_guard.hpp>
#include <asio/post.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>

#include <algorithm>
#include <array>
#include <deque>
#include <future>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

using asio::ip::tcp;

namespace practice {

namespace {

// The error code keeps this from throwing when the game has already hung up; the port is then 0.
int portOf(const tcp::socket& socket) {
    std::error_code isGone;
    return socket.remote_endpoint(isGone).port();
}

}  // namespace

/// The connection of one game. Its session's messages wait in the outbox, guarded by the world's lock, until the port's
/// thread sends them in order: a delayed message delays all later ones, too.
class GamePort::Connection : public std::enable_shared_from_this<Connection> {
public:
    // Asks for the peer's port at once, because a closed socket can't tell it any more. `socket_`
    // has to be declared before `peer_`, which is read from it.
    Connection(GamePort& port, tcp::socket socket)
        : port_(port), socket_(std::move(socket)), sendTimer_(port.context_), peer_(portOf(socket_)) {}

    // Separate from the constructor, since `weak_from_this` and `shared_from_this` only work once
    // a `shared_ptr` owns the connection.
    void start() {
        const std::lock_guard guard(port_.worldLock_);
        port_.connections_.push_back(weak_from_this());
        // Only queues the message and posts the sending. Calling `write` directly would lock the
        // world's mutex a second time on the same thread.
        session_.emplace(port_.world_, [this](const std::string& frame) {
            outbox_.push_back({frame, lastDue_});
            asio::post(port_.context_, [self = shared_from_this()] { self->write(); });
        });
        read();
    }

    // The callers of `isOpen` and `hasAnswered` hold the world's lock.
    bool isOpen() const { return session_.has_value(); }
    bool hasAnswered(const engine::Traffic& game) {
        // Both sides must have counted the same bytes in both directions. `sent_` already includes
        // bytes that are still on their way, so the answer stays false until the game has read
        // them.
        if (game.port != peer_ || game.sent != received_ || game.received != sent_) return false;
        // With an empty outbox, an ended session still has to be closed, and the game doesn't know
        // of that yet. With a full one, all is well only if the first message isn't due.
        if (outbox_.empty() ? !session_->hasEnded() : outbox_.front().isEarly()) return true;
        // `sendTimer_` doesn't follow the game's clock. So this sends the messages that are due by that clock, or
        // closes a connection that has ended.
        asio::post(port_.context_, [self = shared_from_this()] { self->write(); });
        return false;
    }

private:
    struct OutgoingMessage {
        std::string bytes;
        Clock::time_point due;

        bool isEarly() const { return Clock::now() < due; }
    };

    // Starts the next read only after the answer, so `chunk_` is never overwritten while in use.
    // Each handler holds `self`, which keeps the connection alive while an operation is pending.
    void read() {
        socket_.async_read_some(asio::buffer(chunk_), [self = shared_from_this()](std::error_code failure, auto size) {
            if (failure) return self->close();
            self->answer(size);
            self->write();
            self->read();
        });
    }

    // A read may bring half a frame or several. Complete ones are answered in turn, and the rest
    // waits in the inbox for the next read.
    void answer(std::size_t arrived) {
        const std::lock_guard guard(port_.worldLock_);
        received_ += arrived;
        inbox_.append(chunk_.data(), arrived);
        while (session_ && !session_->hasEnded() && inbox_.size() >= 2) {
            constexpr std::size_t kShortest = 6;
            const auto byte = [&](int place) { return static_cast<std::uint8_t>(inbox_[place]); };
            // The length has its low byte first and counts its own two bytes: 08 00 means 8, so 6
            // bytes of request follow.
            const std::size_t length = byte(0) | byte(1) << 8;
            if (length < kShortest) {
                port_.world_.complain("A frame says that it is " + std::to_string(length) + " bytes long.");
                return session_->end();
            }
            if (inbox_.size() < length) return;
            answer(inbox_.substr(2, length - 2));
            inbox_.erase(0, length);
        }
    }

    /// Answers a request, and applies the fault that is set for it.
    void answer(const std::string& request) {
        constexpr std::size_t kHead = 6;
        const std::string step = Session::nameOf(request);
        const Fault fault = port_.faults_.at(step);
        if (fault == Fault::Refuse) return session_->turnAway(request);

        // All messages queued from now on get this time, including those of later requests.
        if (fault == Fault::Slow) lastDue_ = Clock::now() + port_.faults_.delayOf(step);
        const std::size_t before = outbox_.size();
        if (fault == Fault::Twice) {
            session_->answerTwice(request);
        } else {
            session_->answer(request);
        }
        Messages messages;
        // The session has put its messages into the outbox. This takes them out again, so that the
        // choice and the fault can change them; older messages that still wait there stay
        // untouched.
        for (std::size_t i = before; i < outbox_.size(); ++i) messages.push_back(std::move(outbox_[i].bytes));
        outbox_.resize(before);
        if (const Choice* choice = port_.world_.findChoice(step)) (*choice)(*session_, messages);
        std::string answer;
        for (const std::string& each : messages) {
            if (each == kPause) pause(answer);
            answer += each;
        }
        // The request has been carried out all the same; only its answer is dropped.
        if (fault == Fault::Silent) return;
        if (fault == Fault::Cut) {
            // Half of the answer still goes out, such as 10 of 21 bytes. As the session has ended,
            // `write` closes the connection after them.
            answer.resize(answer.size() / 2);
            session_->end();
        } else if (fault == Fault::Rubbish && answer.size() > kHead) {
            std::fill(answer.begin() + kHead, answer.end(), '\x7F');
        }
        if (!answer.empty()) outbox_.push_back({std::move(answer), lastDue_});
    }

    /// Sends the first part of an answer now, and all that follows a moment later. This moment is shorter than the
    /// second that scripts let pass before they look for what an answer brings.
    void pause(std::string& answer) {
        if (!answer.empty()) outbox_.push_back({std::exchange(answer, {}), lastDue_});
        lastDue_ = Clock::now() + std::chrono::milliseconds(800);
    }

    void write() {
        // Only one write may run at a time. Its handler calls `write` again, so messages that came
        // meanwhile aren't forgotten.
        if (!sending_.empty()) return;
        {
            const std::lock_guard guard(port_.worldLock_);
            if (!session_) return;
            if (!outbox_.empty() && outbox_.front().isEarly()) return writeLater(outbox_.front().due);
            for (; !outbox_.empty() && !outbox_.front().isEarly(); outbox_.pop_front()) {
                sending_ += outbox_.front().bytes;
            }
            sent_ += sending_.size();
            if (sending_.empty() && !session_->hasEnded()) return;
        }
        // Reached only when the session has ended and nothing is left to send. It stands outside
        // the block because `close` takes the lock itself.
        if (sending_.empty()) return close();
        asio::async_write(socket_, asio::buffer(sending_), [self = shared_from_this()](std::error_code failure, auto) {
            if (failure) return self->close();
            self->sending_.clear();
            self->write();
        });
    }

    void writeLater(Clock::time_point due) {
        // Setting the timer anew cancels an earlier wait, whose handler then gets an error and
        // does nothing. If the timer fires too soon by the game's clock, `write` simply sets it
        // again.
        sendTimer_.expires_after(due - Clock::now());
        sendTimer_.async_wait([self = shared_from_this()](std::error_code isReplaced) {
            if (!isReplaced) self->write();
        });
    }

    // May run more than once, for example when a read fails after `write` has closed the socket.
    // Without a session, `isOpen` is false and `write` returns at once.
    void close() {
        const std::lock_guard guard(port_.worldLock_);
        session_.reset();
        std::error_code ignored;
        socket_.shutdown(tcp::socket::shutdown_both, ignored);
        socket_.close(ignored);
    }

    GamePort& port_;
    tcp::socket socket_;
    asio::steady_timer sendTimer_;
    Clock::time_point lastDue_{};          ///< no later message goes out before this time
    const int peer_;                       ///< the game's port
    std::size_t received_ = 0, sent_ = 0;  ///< counts of bytes
    std::array<char, 16384> chunk_;
    std::string inbox_;
    std::deque<OutgoingMessage> outbox_;
    std::string sending_;
    std::optional<Session> session_;
};

bool GamePort::hasAnswered(const engine::Traffic& game) {
    const std::lock_guard guard(worldLock_);
    std::size_t open = 0;
    for (const auto& each : connections_) {
        const auto connection = each.lock();
        if (!connection || !connection->isOpen()) continue;
        if (!connection->hasAnswered(game)) return false;
        ++open;
    }
    // A game that names a port must have exactly one open connection, and a game with port 0 must
    // have none.
    return open == (game.port ? 1 : 0);
}

GamePort::GamePort(World& world, std::mutex& worldLock, Faults& faults, int port)
    : world_(world), worldLock_(worldLock), faults_(faults), portHolder_(context_), acceptor_(context_), port_(port) {
    // The port is taken before the thread starts, so a failure reaches the caller as an exception.
    // With port 0, this also settles the number that `open` binds next.
    takePort();
    open();
    thread_ = std::thread([this] {
        // Keeps `run` from returning when the port is closed and no connection is left, since
        // `listen` needs the thread later.
        const auto stay = asio::make_work_guard(context_);
        context_.run();
    });
}

GamePort::~GamePort() {
    context_.stop();
    thread_.join();
}

void GamePort::takePort() {
    try {
        bind(portHolder_);
        port_ = portHolder_.local_endpoint().port();
    } catch (const std::system_error& failure) {
        throw std::runtime_error("Port " + std::to_string(port_) + " can't be opened: " + failure.code().message() +
                                 ".");
    }
}

void GamePort::open() {
    bind(acceptor_);
    acceptor_.listen();
    accept();
}

void GamePort::bind(tcp::acceptor& acceptor) const {
    const tcp::endpoint here(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port_));
    acceptor.open(here.protocol());
    // Must come before `bind`: `portHolder_` and `acceptor_` share one port, which the second of
    // them couldn't get otherwise.
    acceptor.set_option(tcp::acceptor::reuse_address(true));
    acceptor.bind(here);
}

void GamePort::accept() {
    acceptor_.async_accept([this](std::error_code failure, tcp::socket socket) {
        // Closing the acceptor ends this chain of accepts, and `open` starts a new one. After
        // other errors it goes on.
        if (failure == asio::error::operation_aborted) return;
        if (!failure) std::make_shared<Connection>(*this, std::move(socket))->start();
        accept();
    });
}

// Does the work on the port's thread and waits for it; `get` also passes on an exception from
// `open`. Don't call this from that thread or while holding the world's lock: handlers ahead in
// the queue may need the lock, and both threads would wait forever.
void GamePort::listen(bool isOpen) {
    std::packaged_task<void()> task([&] {
        if (isOpen && !acceptor_.is_open()) open();
        if (!isOpen) acceptor_.close();
    });
    asio::post(context_, [&] { task(); });
    task.get_future().get();
}

}  // namespace practice
