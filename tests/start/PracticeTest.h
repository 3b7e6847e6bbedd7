#pragma once

#include "Login/RZGamePassportInfo.h"
#include "RZUserData.h"
#include "Socket/SocketHub.h"
#include "host/driver/Stage.h"
#include "sample/server/Server.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"

#include <gtest/gtest.h>

/// A test that plays against a server in its own process.
class PracticeTest : public testing::Test {
protected:
    explicit PracticeTest(bool realTime = false)
        : stage({.assets = SAMPLE_WORLD, .data = files.path("data/"), .realTime = realTime}) {
        files.write("data/socket/socketConfig.plist",
                    "<plist><dict><key>webServer</key><string>http://127.0.0.1:" + std::to_string(server().webPort()) +
                        "/</string></dict></plist>");
    }
    ~PracticeTest() override {
        server().behave();
        RZ::stopConnectToServer();
        RZ::setConnectionLostHandler({});
        RZ::setGamePassportInfo({});
        RZ::RZUserData::clearSharedInstance();
    }

    /// One for all tests, since the game reads its address only once.
    static practice::Server& server() {
        static practice::Server instance(
            {.world = SAMPLE_WORLD, .bytesPerSecond = 5'000'000, .delay = std::chrono::milliseconds(300)});
        return instance;
    }

    const LogLines log;
    const TemporaryFiles files;
    host::Stage stage;
};
