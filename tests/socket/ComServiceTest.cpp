/*
 * Tests the game's connection over real sockets, with a LoopbackServer in the same program as the
 * other end. A test usually calls connect(), which gives it the server's side as a Peer, and then
 * compares the bytes that go each way. The service works in the background, so results are awaited
 * with waitUntil. Much of this is about what survives when a connection ends: whole frames that
 * wait are kept for the next connection, half received ones are dropped, and endSession clears the
 * rest.
 */
#include "Socket/ComService.h"
#include "engine/base/Log.h"
#include "tests/support/Bytes.h"
#include "tests/support/LogLines.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/Wait.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>

#include <atomic>
#include <memory>
#include <thread>
#include <utility>
#include <vector>

using RZ::ComService;
using RZ::RZSocketBuffer;
using wire::frame;

/// Replaces the system's function in this program. The host name "two-addresses" gets two addresses, and no server
/// listens at the first one.
extern "C" int getaddrinfo(const char* host, const char* port, const addrinfo* wanted, addrinfo** found) {
    // RTLD_NEXT finds the next function of this name after this one, which is the system's.
    // Calling it by name would only lead back here.
    static const auto find = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    // The host may be null, so that is checked before it is compared.
    if (!host || host != std::string_view("two-addresses")) return find(host, port, wanted, found);
    const int error = find("127.0.0.2", port, wanted, found);
    return error ? error : find("127.0.0.1", port, wanted, &(*found)->ai_next);
}

namespace {

class Transport : public testing::Test {
protected:
    Transport() {
        engine::setLogSink([](std::string_view) {});
    }
    ~Transport() override { engine::setLogSink({}); }

    // The system completes a connection before the server accepts it, so waiting for the outcome
    // first doesn't block.
    Peer connect() {
        service.startComm("127.0.0.1", server.port());
        EXPECT_TRUE(hasConnected());
        return server.accept();
    }

    /// Waits until the connection is open or has failed. Returns whether it is open.
    bool hasConnected() {
        std::optional<bool> told;
        waitUntil([&] { return (told = service.takeOutcome()).has_value(); });
        return told.value_or(false);
    }

    void send(const std::string& bytes) { service.sendData(RZSocketBuffer(bytes)); }

    /// The next frame's body as bytes.
    std::string next() {
        // Also gives up when the connection is over. The test then fails on the text below instead
        // of on a frame.
        std::optional<RZ::ReceivedFrame> received;
        waitUntil([&] { return (received = service.getReceiveData()).has_value() || !service.isConnecting(); });
        return received ? std::string(received->body.bodyData(), received->body.size()) : "nothing came";
    }

    // Declared before the service, so the service is destroyed first, while its server still
    // exists.
    LoopbackServer server;
    ComService service;
};

TEST_F(Transport, FramesAreReceivedWholeHoweverTheyAreSplit) {
    const Peer peer = connect();
    // First one frame in single bytes, then two frames in one piece. What next() returns lacks the
    // first two bytes, which hold the length.
    for (const char byte : frame(1, "slow")) peer.send({&byte, 1});
    peer.send(frame(2) + frame(3, std::string(32761, 'x')));
    EXPECT_EQ(next(), frame(1, "slow").substr(2));
    EXPECT_EQ(next(), frame(2).substr(2));
    EXPECT_EQ(next(), frame(3, std::string(32761, 'x')).substr(2));
}

TEST_F(Transport, AFrameWithAnImpossibleLengthIsSkipped) {
    const Peer peer = connect();
    // The size of 6 is needed because the text contains zero bytes and would otherwise end at the
    // first one.
    peer.send(std::string("\x03\x00\xFF\xFF\x00\x00", 6) + frame(7));
    EXPECT_EQ(next(), frame(7).substr(2));
}

TEST_F(Transport, TenThousandFramesEachWayKeepTheirOrder) {
    const Peer peer = connect();
    constexpr int kFrames = 10000;
    std::string all;
    for (int i = 1; i <= kFrames; ++i) {
        all += frame(i, "abc");
        send(frame(i, "abc"));
    }
    EXPECT_EQ(peer.receive(all.size()), all);
    peer.send(all);
    for (int i = 1; i <= kFrames; ++i) ASSERT_EQ(next(), frame(i, "abc").substr(2));
}

TEST(Frames, AreReceivedOnlyAsFastAsTheGameReadsThem) {
    RZ::FrameQueues queues;
    std::atomic<bool> isOver = false;
    std::atomic<int> added = 0;
    std::thread connection([&] {
        // addReceived blocks while 1000 frames are waiting, and the counter rises only after it
        // returns. So taking one frame lets exactly one more in, which makes 1001.
        for (; !isOver; ++added) queues.addReceived({}, isOver);
    });
    EXPECT_TRUE(waitUntil([&] { return added == 1000; }));
    queues.takeReceived();
    EXPECT_TRUE(waitUntil([&] { return added == 1001; }));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(added, 1001);
    // Must come before wakeAll. Otherwise the thread could wake up, see no reason to stop and wait
    // again, and join would never return.
    isOver = true;
    queues.wakeAll();
    connection.join();
}

TEST_F(Transport, AHalfFrameIsDroppedWithItsConnection) {
    Peer peer = connect();
    peer.send(frame(1, "half").substr(0, 8));
    peer.hangUp();
    EXPECT_TRUE(waitUntil([&] { return service.isLost(); }));
    EXPECT_FALSE(service.isConnecting());

    const Peer again = connect();
    EXPECT_FALSE(service.isLost());
    // If the 8 old bytes were still there, this frame would be read as the rest of the half one.
    again.send(frame(2));
    EXPECT_EQ(next(), frame(2).substr(2));
}

TEST_F(Transport, WaitingFramesAreKeptAfterAStopUntilTheSessionEnds) {
    Peer peer = connect();
    peer.send(frame(2) + frame(4));
    EXPECT_EQ(next(), frame(2).substr(2));
    // Gives the second frame time to arrive before the connection is stopped.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));

    service.stopComm();
    EXPECT_FALSE(service.isLost());
    // Frame 4 is waiting but is held back until the next connection. Frames 11 and 13 are sent
    // without a connection and wait as well, 6 bytes each.
    EXPECT_FALSE(service.getReceiveData());
    send(frame(11));
    send(frame(13));
    peer = connect();
    EXPECT_EQ(peer.receive(12), frame(11) + frame(13));
    EXPECT_EQ(next(), frame(4).substr(2));

    service.stopComm();
    send(frame(15));
    // Drops frame 15, which is still unsent, so the next connection begins with 17.
    service.endSession();
    peer = connect();
    send(frame(17));
    EXPECT_EQ(peer.receive(6), frame(17));
}

TEST_F(Transport, AnInterruptedSendGoesOnWithTheFirstUnsentFrame) {
    // Together, these frames are much larger than the system's buffers. So the connection stops while a frame is only
    // partly sent.
    constexpr int kFrames = 500;
    const std::string fields(32000, 'f');
    const std::size_t length = frame(0, fields).size();

    Peer peer = connect();
    for (int i = 0; i < kFrames; ++i) send(frame(i, fields));
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    service.stopComm();
    const std::string first = peer.receive(kFrames * length);
    // Counts only whole frames. The partly sent one after them is cut off below, because the next
    // connection must send it again from its start.
    const std::size_t whole = first.size() / length;
    ASSERT_LT(whole, std::size_t{kFrames});

    peer = connect();
    const std::string second = peer.receive((kFrames - whole) * length);
    ASSERT_EQ(second.size(), (kFrames - whole) * length);
    const std::string all = first.substr(0, whole * length) + second;
    for (int i = 0; i < kFrames; ++i) ASSERT_EQ(all.compare(i * length, length, frame(i, fields)), 0) << i;
    // If anything had been sent twice, it would arrive before this frame.
    send(frame(-1));
    EXPECT_EQ(peer.receive(6), frame(-1));
}

TEST_F(Transport, QuickRestartsNeverMixConnections) {
    for (int i = 1; i <= 200; ++i) {
        const Peer peer = connect();
        send(frame(i));
        ASSERT_EQ(peer.receive(6), frame(i));
        peer.send(frame(i));
        ASSERT_EQ(next(), frame(i).substr(2));
        ASSERT_FALSE(service.isLost());
        // Odd rounds stop the connection first. After even rounds, startComm has to replace one
        // that nobody has stopped.
        if (i % 2) service.stopComm();
    }
}

TEST_F(Transport, AFailedConnectionIsReported) {
    // This server is gone at the end of the line, so nothing listens at its port any more.
    const int gone = LoopbackServer().port();
    const std::pair<const char*, int> addresses[] = {
        {"no-such-host.invalid", 1}, {"127.0.0.1", gone}, {"127.0.0.1", server.port() + 65536}};
    for (const auto& [host, port] : addresses) {
        service.startComm(host, port);
        ASSERT_TRUE(waitUntil([&] { return service.takeOutcome() == false; })) << host << port;
        // An outcome is handed out once. This checks that none is left, not that it is false.
        EXPECT_FALSE(service.takeOutcome());
        EXPECT_FALSE(service.isConnecting());
        EXPECT_FALSE(service.isLost());
    }
}

TEST_F(Transport, ASilentServerBlocksNoOtherConnection) {
    // The first connection fills the server's queue. So the system keeps each further connection waiting.
    const LoopbackServer silent(0);
    service.startComm("127.0.0.1", silent.port());
    ASSERT_TRUE(waitUntil([this] { return service.takeOutcome() == true; }));
    std::vector<std::unique_ptr<ComService>> waiting;
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < 3; ++i) {
        waiting.push_back(std::make_unique<ComService>());
        waiting.back()->startComm("127.0.0.1", silent.port());
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_FALSE(waiting.back()->takeOutcome().has_value());
    // Starts again while the old attempt is still open. The new connection must not wait for it.
    waiting.back()->startComm("127.0.0.1", server.port());
    const Peer peer = server.accept();
    // Destroying the services must not wait for their attempts either, hence the time limit below.
    // The accepted connection ends with its service, so the peer reads nothing more.
    waiting.clear();
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(5));
    EXPECT_EQ(peer.receiveSome(), "");
}

TEST_F(Transport, TheLogSaysWhyEachConnectionEnds) {
    const LogLines log;
    const auto says = [&](const std::string& line) { return waitUntil([&] { return log.mention(line); }); };
    connect().hangUp();
    EXPECT_TRUE(says("Connection closed. The server has ended it."));
    connect().reset();
    EXPECT_TRUE(says("Connection closed. Connection reset by peer"));
    // The peer needs a name here. A temporary one would be gone at once, and the server might end
    // the connection before the game does.
    const Peer peer = connect();
    service.stopComm();
    EXPECT_TRUE(says("Connection closed. The game has ended it."));
    const int port = LoopbackServer().port();
    service.startComm("127.0.0.1", port);
    EXPECT_FALSE(hasConnected());
    EXPECT_TRUE(says("Connect to 127.0.0.1:" + std::to_string(port) + " failure. Connection refused"));
}

TEST_F(Transport, FindsAServerAtTheSecondOfItsAddresses) {
    service.startComm("two-addresses", server.port());
    EXPECT_TRUE(hasConnected());
}

TEST_F(Transport, ConnectsToAServerWithOnlyAnIpv6Address) {
    const LoopbackServer modern(16, AF_INET6);
    // Port 0 means that the server couldn't be set up for IPv6 on this machine.
    if (modern.port() == 0) GTEST_SKIP() << "This machine has only old addresses.";
    service.startComm("::1", modern.port());
    EXPECT_TRUE(hasConnected());
}

}  // namespace
