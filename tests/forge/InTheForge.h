#pragma once

#include "tests/cards/LoggedInTest.h"

/// A test that may use up what the practice player has: he gets it back.
class InTheForge : public LoggedInTest {
protected:
    explicit InTheForge(engine::Size window = {640, 960}) : LoggedInTest(window) {
        server().with("player", [this](practice::Player& player) { before_ = player; });
    }
    ~InTheForge() override {
        EXPECT_TRUE(server().complaints().empty()) << server().complaints().back();
        server().with("player", [this](practice::Player& player) {
            before_.session = player.session;
            player = before_;
        });
    }

private:
    practice::Player before_;
};
