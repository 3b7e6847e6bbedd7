/*
 * Sends a prepared role message through a loopback connection and measures how long dispatching
 * takes until its cards are counted. The frame is built once and sent anew in each round while the
 * clock is paused. Ten receivers register themselves and add up the cards they get; the timed loop
 * dispatches until the last one has counted a whole message more.
 */
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Socket/SocketHub.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "tests/bench/Bounds.h"
#include "tests/support/Bytes.h"
#include "tests/support/LoopbackServer.h"

#include <array>
#include <chrono>
#include <filesystem>
#include <thread>

namespace {

constexpr int kCards = 200;

/// Receives the message with the player's role, as the game's screens do.
struct Screen : RZ::RZMessageDelegate {
    Screen() { RZ::registDelegate(this); }
    ~Screen() override { RZ::unregistDelegate(this); }

    // The code must equal the one that roleFrame() writes at the beginning of its message.
    bool isProcesssMsgCode(int code) override { return code == 11002; }
    void process(RZ::RZServerResponse* response) override {
        if (const auto* role = dynamic_cast<RZ::LoadGameRoleDataResponse*>(response)) cards += role->cardUnits.size();
    }

    std::size_t cards = 0;
};

std::string roleFrame() {
    using namespace wire;
    std::string properties;
    for (const char* name : {"level", "exp", "hp", "attack", "defense", "intelligence", "agile", "combatpower"}) {
        properties += property(name, 1000);
    }
    const std::string skill = unit(str("s1") + i32(13010001) + i16(3) + i32(40) + i32(90) + u8(80));
    // The 8 stands before the eight properties from the loop above, as kCards stands before the
    // cards further down. Whoever changes one of these lists has to change its number too.
    const std::string card = unit(str("c1") + i32(12010001) + u8(0) + i16(8) + properties + u8(1) + skill + u8(0));

    std::string frame = i32(11002) + str("r1") + str("Ana") + i16(8) + properties + i16(kCards);
    for (int i = 0; i < kCards; ++i) frame += card;
    frame += u8(0) + u8(0) + i32(0) + i32(0);
    // The leading length counts its own two bytes as well: a message of 1000 bytes is announced as
    // 1002.
    return i16(static_cast<int>(frame.size() + 2)) + frame;
}

}  // namespace

/// Measures how long the largest message of a login takes from the transport's queue to ten screens.
static void roleToScreens(benchmark::State& state) {
    engine::setLogSink([](std::string_view) {});
    engine::Files::shared().setSearchPaths({std::filesystem::absolute("sample")});
    const LoopbackServer server;
    RZ::connectToServer(nullptr, {.port = server.port()});
    const Peer peer = server.accept();
    const std::string frame = roleFrame();
    std::array<Screen, 10> screens;

    for (auto _ : state) {
        state.PauseTiming();
        // The target is relative, because the counts keep growing over the rounds: 200 after the
        // first, 400 after the second. If a frame arrives later than the pause below allows, the
        // loop simply keeps dispatching, and that wait is then part of the measured time.
        const std::size_t cards = screens.back().cards + kCards;
        peer.send(frame);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // waits until the frame has reached the queue
        state.ResumeTiming();
        while (screens.back().cards < cards) RZ::dispatchServerResponses();
    }

    allowMilliseconds(state, 1);
    RZ::stopConnectToServer();
    engine::Files::shared().setSearchPaths({});
    engine::setLogSink({});
}
BENCHMARK(roleToScreens)->Unit(benchmark::kMillisecond);
