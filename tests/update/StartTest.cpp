/*
 * Starts the whole game against servers that run inside the test, and checks how it gets through
 * the update to the intro despite failing steps, changed or dead addresses, a full disk or a
 * killed process. serve() must come before the game starts, since it prepares the folder that the
 * game takes its assets from. The game either runs on a Stage in this process, driven by short
 * scripts that wait for texts, or as a child process where a limit or a kill would otherwise hit
 * the test itself.
 */
#include "RZApplication.h"
#include "Views/start/UpdateLayer.h"
#include "engine/files/Files.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"
#include "host/driver/Script.h"
#include "tests/support/Fuzz.h"
#include "tests/support/RunningServer.h"
#include "tests/support/ServedWorld.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <set>
#include <thread>

namespace fs = std::filesystem;
using practice::Fault;

namespace {

/// Starts the game with the sample world, and with an update server that belongs to the test.
class StartTest : public testing::Test {
protected:
    void serve(const practice::Server::Setup& setup) {
        server = std::make_unique<practice::Server>(setup);
        makeServedWorld(files, *server);
    }

    TemporaryFiles files;
    // Declared after files, so the server is destroyed before the temporary folder.
    std::unique_ptr<practice::Server> server;
};

TEST_F(StartTest, EachFailureIsReportedAndCanBeRetried) {
    serve({.world = SAMPLE_WORLD, .delay = std::chrono::milliseconds(50)});
    host::Stage stage({.assets = files.path("world"), .data = files.path("data/"), .realTime = true});
    server->setFault("getmainversion.do", Fault::Refuse);
    stage.startGame();
    host::play(stage, "until \"重试\"");
    for (const char* step : {"updateconfig.json", "files.json", "boss.mp3"}) {
        for (const Fault fault : {Fault::Refuse, Fault::Cut, Fault::Rubbish}) {
            server->clearFaults();
            server->setFault(step, fault);
            // Each tap starts another attempt, which has to fail at the faulty step and offer the
            // button again. That makes 3 * 3 = 9 failed attempts in one run of the game.
            host::play(stage, "tap \"重试\"\nuntil \"重试\"");
        }
    }
    server->clearFaults();
    // A slow download isn't a failure: the same button now leads through the update to the intro.
    server->setFault("boss.mp3", Fault::Slow);
    host::play(stage, "tap \"重试\"\nuntil \"点击屏幕跳过\"");
}

TEST_F(StartTest, TheWebServerCanSayWhereTheUpdateBegins) {
    serve({.world = SAMPLE_WORLD});
    host::Stage stage({.assets = files.path("world"), .data = files.path("data/"), .realTime = true});
    // Stops the start at the update screen, so that the test can fetch the screen below and make
    // it connect by hand.
    server->setFault("getmainversion.do", Fault::Refuse);
    stage.startGame();
    host::play(stage, "until \"重试\"");
    const auto& layers = engine::Director::shared().getRunningScene()->getChildren();
    auto& screen = dynamic_cast<UpdateLayer&>(*layers.front());
    server->clearFaults();
    server->setFault("getsource.do", Fault::Rubbish);
    screen.connectionWebServer();
    host::play(stage, "until \"服务器连接失败\"");
    server->clearFaults();
    screen.connectionWebServer();
    host::play(stage, "until \"点击屏幕跳过\"");
}

TEST_F(StartTest, APaymentIsSentToTheServerAddressFromTheUpdate) {
    httplib::Server moved;
    std::atomic<int> receipts = 0;
    moved.Post("/appstore.do", [&receipts](const auto&, auto&) { ++receipts; });
    const RunningServer running(moved);
    // The served folder links to everything in the sample world except update, which gets only the
    // file with the new address.
    for (const auto& entry : fs::directory_iterator(SAMPLE_WORLD)) {
        const std::string name = entry.path().filename();
        if (name != "update") fs::create_symlink(entry.path(), files.path("service/" + name));
    }
    files.write("service/update/socket/socketConfig.plist",
                "<plist><dict><key>webServer</key><string>" + running.address("/") + "</string></dict></plist>");
    serve({.world = files.path("service")});

    files.write("data/payments.key", R"({"order": "receipt"})");
    host::Stage stage({.assets = files.path("world"), .data = files.path("data/"), .realTime = true});
    // The platform reports a payment that was interrupted when the game ended the last time. This report may come
    // before the view has a size.
    const engine::Dictionary paid{{"orderID", "cut off"}, {"buyidentifier", "receipt"}};
    // This is the second payment; the first one is stored in payments.key. Both have to reach the
    // new server, hence the 2 receipts below.
    engine::HostBridge::shared().postReply("platforminfo", "buyItemCall", paid);
    host::play(stage, "wait 0.1");
    stage.startGame();
    host::play(stage, "wait 0.1");
    // Coming to the foreground during the update must not send the payments early, while only the
    // old address is known.
    RZApplication::getInstance()->applicationWillEnterForeground();
    host::play(stage, "until \"点击屏幕跳过\"\nwait 1");
    EXPECT_EQ(receipts, 2);
    EXPECT_TRUE(server->complaints().empty()) << "the payment was sent to the old address";
}

TEST_F(StartTest, APaymentIsSentToThePackagedAddressIfTheStoredOneIsDead) {
    serve({.world = SAMPLE_WORLD});
    // With the version of the game on record, the stored address is kept. The next test leaves
    // this file out, and the address is deleted.
    files.write("data/settings.plist", "<plist><dict><key>KEY_VERSION</key><string>v1.0</string></dict></plist>");
    files.write("data/socket/socketConfig.plist",
                "<plist><dict><key>webServer</key><string>http://127.0.0.1:1/</string></dict></plist>");
    files.write("data/payments.key", R"({"order": "receipt"})");
    host::Stage stage({.assets = files.path("world"), .data = files.path("data/"), .realTime = true});
    stage.startGame();
    host::play(stage, "until \"点击屏幕跳过\"\nwait 1");
    EXPECT_TRUE(fs::exists(files.path("data/socket/socketConfig.plist")));
    EXPECT_FALSE(server->complaints().empty()) << "the order, which is unknown there, hasn't arrived";
}

TEST_F(StartTest, ANewVersionIgnoresTheServerAddressOfAnOldUpdate) {
    serve({.world = SAMPLE_WORLD});
    files.write("data/socket/socketConfig.plist",
                "<plist><dict><key>webServer</key><string>http://127.0.0.1:1/</string></dict></plist>");
    host::Stage stage({.assets = files.path("world"), .data = files.path("data/"), .realTime = true});
    stage.startGame();
    host::play(stage, "until \"点击屏幕跳过\"");
    EXPECT_FALSE(fs::exists(files.path("data/socket/socketConfig.plist")));
}

TEST_F(StartTest, ALogoutDoesntStopTheUpdate) {
    // The delay and the slow file keep the update running long enough for the second logout, which
    // waits for the progress text.
    serve({.world = SAMPLE_WORLD, .delay = std::chrono::milliseconds(500)});
    server->setFault("boss.mp3", Fault::Slow);
    host::Stage stage({.assets = files.path("world"), .data = files.path("data/"), .realTime = true});
    stage.startGame();
    host::play(stage, "logout\nuntil \"更新:\"\nlogout\nuntil \"点击屏幕跳过\"");
}

/// Starts the game in a process of its own, which can write nothing to the disk when `isFull` is set.
pid_t startProcess(const std::string& world, const std::string& data, const std::string& script, bool isFull = false) {
    const pid_t game = ::fork();
    if (game == 0) {
        // Both limits are 0, and they stay in force after execl, so the game can't put a single
        // byte into a regular file.
        constexpr rlimit kNothing{};
        if (isFull) ::setrlimit(RLIMIT_FSIZE, &kNothing);
        // Exceeding the limit raises SIGXFSZ, which ends a process by default. An ignored signal
        // stays ignored after execl, so the game sees a failed write instead.
        if (isFull) ::signal(SIGXFSZ, SIG_IGN);
        ::execl(DUSKHOLD_HOST, "duskhold_host", "--headless", "--assets", world.c_str(), "--data", data.c_str(),
                "--script", script.c_str(), nullptr);
        ::_exit(127);
    }
    return game;
}

// Returns the raw status, which is 0 only if the game exited with code 0. A game that couldn't be
// started gives 127 * 256 = 32512, and a killed one gives a value that holds the signal.
int waitForEnd(pid_t game) {
    int status = 0;
    ::waitpid(game, &status, 0);
    return status;
}

TEST_F(StartTest, TheGameStartsAgainAfterTheDiskWasFull) {
    serve({.world = SAMPLE_WORLD});
    files.write("fails", "until \"重试\"");
    files.write("works", "until \"点击屏幕跳过\"");
    const std::string world = files.path("world"), data = files.path("new/");
    EXPECT_EQ(waitForEnd(startProcess(world, data, files.path("fails"), true)), 0);
    EXPECT_EQ(waitForEnd(startProcess(world, data, files.path("works"))), 0);
}

/// The names of all files in the folder. Checks that each file of the update is the same as on the server.
std::string listCheckedFiles(const std::string& folder) {
    std::set<std::string> names;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        const std::string name = fs::relative(entry.path(), folder);
        names.insert(name);
        // Only finished downloads can be compared: the files outside audio/ aren't part of the
        // sample update, and a .part file is still incomplete.
        if (!name.starts_with("audio/") || name.find(".part") != name.npos) continue;
        EXPECT_EQ(engine::Files::shared().read(entry.path()),
                  engine::Files::shared().read(SAMPLE_WORLD "/update/" + name))
            << name;
    }
    std::string list;
    for (const std::string& name : names) list += name + " ";
    return list;
}

TEST_F(StartTest, FuzzAKilledUpdateIsCompletedAtTheNextStart) {
    serve({.world = SAMPLE_WORLD, .bytesPerSecond = 10'000'000});
    files.write("script", "until \"点击屏幕跳过\"");
    const auto play = [&](const std::string& data) {
        return startProcess(files.path("world"), data, files.path("script"));
    };

    const auto begin = std::chrono::steady_clock::now();
    ASSERT_EQ(waitForEnd(play(files.path("whole/"))), 0);
    const std::chrono::duration<double> whole = std::chrono::steady_clock::now() - begin;

    fuzz(6, [&](std::mt19937& random) {
        const std::string data = files.path("killed" + std::to_string(random()) + "/");
        const pid_t game = play(data);
        // Kills the game at a random moment within the time that a whole update took, so that the
        // rounds hit different stages of it.
        std::this_thread::sleep_for(whole * std::uniform_real_distribution(0.0, 1.0)(random));
        ::kill(game, SIGKILL);
        waitForEnd(game);
        listCheckedFiles(data);

        ASSERT_EQ(waitForEnd(play(data)), 0);
        // The names are sorted, as they come from a set. No .part file may be left.
        EXPECT_EQ(listCheckedFiles(data), "audio/battle.mp3 audio/boss.mp3 audio/win.mp3 room.key settings.plist ");
    });
}

}  // namespace
