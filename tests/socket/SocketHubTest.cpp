/*
 * Runs the socket code of `RZ` against a server in the same process. The fixture is itself the
 * socket delegate and notes in `outcomes` how each connection attempt ends, while each `Receiver`
 * notes in `heard` which message it got, so a test can compare the order of events as one string.
 * The tests drive delivery themselves by calling `dispatchServerResponses`, which stands for one
 * frame of the game. Waiting conditions therefore run a frame before they look at the result.
 * Where a test waits without running frames, it does so to let messages or a loss pile up
 * undelivered.
 */
#include "Protocol/LoginServerResponse.h"
#include "Socket/SocketHub.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"
#include "tests/support/Bytes.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>
#include <sys/syscall.h>

#include <atomic>
#include <chrono>
#include <string>
#include <vector>

namespace {
/// The timeout for a silent connection that the game has set, in milliseconds.
std::atomic<unsigned> silenceTimeout = 0;
/// Tests divide the timeout by this number, so that they don't have to wait as long.
std::atomic<unsigned> timeoutDivisor = 1;
}  // namespace

/// Replaces the system's function in this program, to read and shorten the timeout.
extern "C" int setsockopt(int socket, int level, int option, const void* value, socklen_t size) noexcept {
    // Declared outside the `if`, because `value` may point to it until the system call below has
    // returned.
    unsigned silence = 0;
    // Only this option is changed, and the others pass through as they are. With a divisor of 10,
    // a timeout of 60000 reaches the system as 6000, while `silenceTimeout` keeps 60000 for the
    // test to check.
    if (level == IPPROTO_TCP && option == TCP_USER_TIMEOUT) {
        silenceTimeout = *static_cast<const unsigned*>(value);
        silence = silenceTimeout / timeoutDivisor;
        value = &silence;
    }
    // Asks the kernel directly, since a call of `setsockopt` would end up in this function again.
    return static_cast<int>(syscall(SYS_setsockopt, socket, level, option, value, size));
}

namespace {

/// A frame whose code is `code`, with the one byte of a login's result.
std::string frame(std::int32_t code, int result = 1) {
    return wire::frame(code, wire::u8(result));
}

// The explicit size is needed because of the zero bytes. Without it, the string would end after
// its first byte.
const std::string kLogout("\x06\x00\x15\x27\x00\x00", 6);
const std::string kHeartBeat("\x06\x00\xFF\xFF\xFF\xFF", 6);

// Writes its name and the login's result for each message, for example "a1" for result 1 heard by
// the receiver 'a'. It is registered exactly as long as it lives, so the order of construction is
// the order in which receivers are expected to hear a message.
struct Receiver : RZ::RZMessageDelegate {
    explicit Receiver(std::string& heard, char name) : heard(heard), name(name) { RZ::registDelegate(this); }
    ~Receiver() override { RZ::unregistDelegate(this); }

    bool isProcesssMsgCode(int code) override { return code == 10002; }
    // The cast relies on `isProcesssMsgCode`: the only code accepted is the one that message.plist
    // maps to `LoginServerResponse`. The note is written before `then` runs, so whatever a nested
    // delivery adds comes after it.
    void process(RZ::RZServerResponse* response) override {
        heard += name + std::to_string(dynamic_cast<RZ::LoginServerResponse*>(response)->loginResult);
        if (then) then();
    }

    std::string& heard;
    char name;
    // Empty unless a test wants something to happen in the middle of a delivery.
    std::function<void()> then;
};

class SocketHub : public testing::Test, protected RZ::RZSocketDelegate {
protected:
    // The files have to exist before a test connects. Code 10 is in the table too, but with a
    // class that is no message.
    SocketHub() {
        engine::setLogSink([](std::string_view) {});
        files.write("socket/message.plist",
                    "<plist><dict><key>10002</key><string>LoginServerResponse</string>"
                    "<key>10</key><string>UObject</string></dict></plist>");
        // The frame counts in the heartbeat test depend on this interval of 3 seconds.
        files.write("socket/socketConfig.plist",
                    "<plist><dict><key>keepAliveInterval</key><string>3</string></dict></plist>");
    }
    // The connection stops while `server` still exists, since members are destroyed after this
    // body. The handler must go as well, because it may refer to local variables of a test that
    // has already ended.
    ~SocketHub() override {
        RZ::stopConnectToServer();
        RZ::unregistSocketDelegate();
        RZ::setConnectionLostHandler({});
        engine::setLogSink({});
    }

    void onSocketDidConnect() override { outcomes += "connected "; }
    void onSocketConnetFailed() override { outcomes += "failed "; }

    static RZ::ServerSession sessionAt(const LoopbackServer& where) {
        return {.port = where.port(), .account = "player"};
    }

    Peer connect() { return connectTo(server); }

    // The peer is accepted after the client has reported success. This order works because the
    // system completes a connection for a listening socket before the program accepts it.
    Peer connectTo(const LoopbackServer& where) {
        RZ::connectToServer(this, sessionAt(where));
        EXPECT_EQ(nextOutcome(), "connected ");
        return where.accept();
    }

    // Returns just what was added since the call. If `outcomes` holds the 10 characters of
    // "connected " and a second "connected " follows, the result starts at position 10. If nothing
    // comes, it is empty, and the caller's comparison fails.
    std::string nextOutcome() {
        const std::size_t told = outcomes.size();
        waitUntil([&] { return runFrames(1), outcomes.size() > told; });
        return outcomes.substr(told);
    }

    // Bypasses the socket: the frame loses its two bytes of length, and the rest is read and
    // delivered at once, within this call. Tests use it when they need no connection.
    static void deliver(int result) {
        constexpr std::size_t kLength = 2;
        const std::string body = frame(10002, result).substr(kLength);
        RZ::LoginServerResponse response;
        response.readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
        RZ::deliver(response);
    }

    static void runFrames(int count) {
        for (int i = 0; i < count; ++i) RZ::dispatchServerResponses();
    }

    TemporaryFiles files;
    LoopbackServer server;
    std::string outcomes;
    std::string heard;
};

TEST_F(SocketHub, DeliversOneMessagePerFrameInOrder) {
    const Peer peer = connect();
    Receiver first(heard, 'a'), second(heard, 'b');
    // The constructor has registered it already. A second registration must neither make it hear
    // messages twice nor move it behind `second`.
    RZ::registDelegate(&first);
    // Four frames that no receiver accepts lie between the two messages. None of them may hold up
    // the last one.
    peer.send(frame(10002, 1) + frame(-2) + frame(0) + frame(-7) + frame(10) + frame(10002, 2));
    // Stops at the first frame in which anything is heard. Had that frame delivered both messages,
    // `heard` would already be "a1b1a2b2".
    ASSERT_TRUE(waitUntil([&] { return runFrames(1), !heard.empty(); }));
    EXPECT_EQ(heard, "a1b1");
    ASSERT_TRUE(waitUntil([&] { return runFrames(1), heard.size() > 4; }));
    EXPECT_EQ(heard, "a1b1a2b2");
}

TEST_F(SocketHub, ThePlayersStateHearsEachMessageFirst) {
    struct State : RZ::RZMessageDelegate {
        explicit State(std::string& heard) : heard(heard) {}
        ~State() override { RZ::unregistDelegate(this); }
        bool isProcesssMsgCode(int) override { return true; }
        void process(RZ::RZServerResponse*) override { heard += "state "; }
        std::string& heard;
    };
    // Registered before the state, so the expected order can't come from the order of
    // registration.
    const Receiver page(heard, 'a');
    {
        // The block ends the state's life before the second message, which must then reach the
        // page alone.
        State state(heard);
        RZ::registPlayerState(&state);
        deliver(1);
    }
    deliver(2);
    EXPECT_EQ(heard, "state a1a2");
}

TEST_F(SocketHub, DelegatesMayBeAddedAndRemovedWhileTheyAreCalled) {
    const Peer peer = connect();
    Receiver first(heard, 'a');
    auto second = std::make_unique<Receiver>(heard, 'b');
    std::unique_ptr<Receiver> third;
    first.then = [&] {
        // Destroys the next receiver in line during the delivery of message 1, so "b1" must not
        // appear. The new receiver 'c' must wait for message 2.
        second.reset();
        if (!third) third = std::make_unique<Receiver>(heard, 'c');
    };
    peer.send(frame(10002, 1) + frame(10002, 2));
    ASSERT_TRUE(waitUntil([&] { return runFrames(1), heard.size() >= 6; }));
    EXPECT_EQ(heard, "a1a2c2");
}

TEST_F(SocketHub, MessagesDeliveredDuringACallbackReachAllDelegates) {
    Receiver first(heard, 'a');
    auto leaving = std::make_unique<Receiver>(heard, '-');
    Receiver second(heard, 'b'), third(heard, 'c');
    first.then = [&] {
        // The exchanged pointer dies at the end of the condition, so '-' is unregistered before
        // message 2 goes out. The inner delivery adds "a2b2c2" in full, then the outer one goes on
        // with "b1c1". The second time, `leaving` is null, which ends the recursion.
        if (std::exchange(leaving, nullptr)) deliver(2);
    };
    deliver(1);
    EXPECT_EQ(heard, "a1a2b2c2b1c1");
}

TEST_F(SocketHub, AMessageWithAnUnknownCodeLogsThePlayerOut) {
    const Peer peer = connect();
    Receiver receiver(heard, 'a');
    // Code 999 isn't in message.plist. The message behind it must still be delivered.
    peer.send(frame(999) + frame(10002));
    ASSERT_TRUE(waitUntil([&] { return runFrames(1), !heard.empty(); }));
    EXPECT_EQ(peer.receive(6), kLogout);
}

TEST_F(SocketHub, AHeartBeatIsSentInTimeAtEachFrameRate) {
    using namespace std::chrono_literals;
    const struct {
        engine::Clock::duration frame;
        int tooFew;  ///< after so many frames, the interval of 3 seconds isn't over yet
    } cases[] = {{10ms, 149}, {40ms, 74}, {250ms, 11}};
    // Taken over before connecting, so that the interval passes only as the test advances the
    // clock.
    engine::Clock::takeOver();
    const Peer peer = connect();
    for (const auto& [frame, tooFew] : cases) {
        const auto run = [&](int frames) {
            for (int i = 0; i < frames; ++i) {
                engine::Clock::advance(frame);
                runFrames(1);
            }
        };
        // The logout serves as a mark in the stream. If it arrives first, no heartbeat was sent
        // during the frames before it; if the heartbeat follows, it was sent within the next two.
        // At 250 ms, 11 frames make 2.75 seconds and 13 make 3.25.
        run(tooFew);
        RZ::logout();
        run(2);
        EXPECT_EQ(peer.receive(12), kLogout + kHeartBeat) << frame / 1ms;
    }
    engine::Clock::giveBack();
}

TEST_F(SocketHub, ALostConnectionIsReportedOnce) {
    Peer peer = connect();
    int timesLost = 0;
    RZ::setConnectionLostHandler([&] { ++timesLost; });
    // Five bytes are less than even a frame without content, so this piece must neither be
    // delivered nor hide the loss.
    peer.send(frame(10002).substr(0, 5));
    peer.hangUp();
    ASSERT_TRUE(waitUntil([&] { return runFrames(1), timesLost > 0; }));
    runFrames(3);
    EXPECT_EQ(timesLost, 1);

    peer = connect();
    runFrames(3);
    EXPECT_EQ(timesLost, 1);
    EXPECT_EQ(outcomes, "connected connected ");
}

TEST_F(SocketHub, MessagesFromBeforeADisconnectAreDeliveredFirst) {
    Peer peer = connect();
    Receiver receiver(heard, 'a');
    RZ::setConnectionLostHandler([&] { heard += "lost"; });
    peer.send(frame(10002, 3) + frame(10002, 4));
    peer.hangUp();
    // Waits without running frames, so both messages and the loss are pending when the first frame
    // is dispatched.
    ASSERT_TRUE(waitUntil([] { return RZ::getSocket().isLost(); }));
    runFrames(5);
    EXPECT_EQ(heard, "a3a4lost");
}

TEST_F(SocketHub, ASilentlyBrokenConnectionIsNoticed) {
    // Divided only while connecting, when the timeout is set.
    timeoutDivisor = 10;
    const Peer peer = connect();
    timeoutDivisor = 1;
    bool isLost = false;
    RZ::setConnectionLostHandler([&] { isLost = true; });
    peer.vanish();
    // Sends something that the vanished peer won't acknowledge, which is what the timeout
    // measures.
    RZ::logout();
    EXPECT_LE(silenceTimeout, 60'000u);
    EXPECT_TRUE(waitUntil([&] { return runFrames(1), isLost; }));
}

TEST_F(SocketHub, ALostConnectionNoticedLateDoesntEndTheNextLogin) {
    connect().hangUp();
    RZ::setConnectionLostHandler([] { ADD_FAILURE() << "the new login was thrown out"; });
    // No frame runs here, so the loss is known to the socket but not yet reported when the next
    // login begins.
    ASSERT_TRUE(waitUntil([] { return RZ::getSocket().isLost(); }));
    const Peer peer = connect();
    runFrames(3);
}

TEST_F(SocketHub, UnsentMessagesReachOnlyTheServerTheyWereMeantFor) {
    connect();
    // With the connection stopped first, the logout stays unsent until the next one.
    RZ::getSocket().stopComm();
    RZ::logout();
    EXPECT_EQ(connect().receive(6), kLogout);

    RZ::getSocket().stopComm();
    RZ::logout();
    const LoopbackServer other;
    const Peer peer = connectTo(other);
    // A mark again: if the old logout had followed him to the other server, it would arrive before
    // this heartbeat.
    RZ::getSocket().sendData(RZ::RZSocketBuffer(kHeartBeat));
    EXPECT_EQ(peer.receive(6), kHeartBeat);
}

TEST_F(SocketHub, ANewLoginDropsTheMessagesOfTheOldOne) {
    Peer peer = connect();
    Receiver receiver(heard, 'a');
    // The server ends the connection because of a login elsewhere, and the game still sends a message.
    peer.send(frame(10002, 3) + frame(10002, 4));
    peer.hangUp();
    ASSERT_TRUE(waitUntil([] { return RZ::getSocket().isLost(); }));
    // Delivers the message with result 3 and leaves the one with 4 waiting. The logout then can't
    // be sent, so there is something to drop in both directions.
    runFrames(1);
    RZ::logout();
    heard.clear();

    // Ends the login itself, unlike `stopComm` in the test above, after which the same server
    // still gets the unsent message.
    RZ::stopConnectToServer();
    peer = connect();
    RZ::getSocket().sendData(RZ::RZSocketBuffer(kHeartBeat));
    EXPECT_EQ(peer.receive(6), kHeartBeat);
    peer.send(frame(10002, 1));
    ASSERT_TRUE(waitUntil([&] { return runFrames(1), !heard.empty(); }));
    EXPECT_EQ(heard, "a1");
}

TEST_F(SocketHub, ConnectingTwiceIsReportedOnce) {
    const Peer peer = connect();
    RZ::connectToServer(this, sessionAt(server));
    runFrames(3);
    EXPECT_EQ(outcomes, "connected ");
}

TEST_F(SocketHub, AFailedConnectionAttemptIsReportedAndCanBeRepeated) {
    // The temporary server is gone at the end of this statement, so nobody listens on its port.
    const RZ::ServerSession gone = sessionAt(LoopbackServer());
    RZ::connectToServer(this, gone);
    EXPECT_EQ(nextOutcome(), "failed ");
    RZ::reconnectToServer();
    EXPECT_EQ(nextOutcome(), "failed ");
}

}  // namespace
