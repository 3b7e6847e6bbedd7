#include "Utils/Text.h"
#include "engine/files/Files.h"
#include "tests/start/PlayerTest.h"

namespace {

/// The script of a road; its pictures get a folder of their own.
std::string road(const std::string& name) {
    std::string script =
        engine::Files::shared().read(std::filesystem::absolute("tests/roads/" + name + ".txt")).value();
    replaceAll(script, "shot ", "shot roads/" + name + "/");
    return script;
}

class FromTheHub : public PlayerTest, public testing::WithParamInterface<const char*> {
protected:
    /// Shows where a road ended that should go on.
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/") + GetParam() + "/lost");
    }
};

TEST_P(FromTheHub, LeadsToItsEnd) {
    server().obey("clock 900");
    goHome();
    play(road(GetParam()));
}

INSTANTIATE_TEST_SUITE_P(Roads, FromTheHub,
                         testing::Values("areas", "arena", "awards", "card", "forge", "map", "outings", "pages", "shop",
                                         "teams"),
                         [](const auto& name) { return name.param; });

class FromTheStart : public PracticeTest {
protected:
    FromTheStart() : PracticeTest({640, 960}, true) {}
    ~FromTheStart() override { EXPECT_EQ(server().complaints(), std::vector<std::string>()); }
};

TEST_F(FromTheStart, LeadsToTheHub) {
    stage.startGame();
    play(road("start"));
}

TEST_F(FromTheStart, LeadsANewcomerHomeAndToEachScreen) {
    stage.startGame();
    play(road("newcomer"));
}

using InAHurry = PracticeTest;

/// There is no time for the update and the intro.
TEST_F(InAHurry, ANewcomerClearsAStageFindsACompanionAndTakesWhatWaits) {
    openStartScreen();
    const std::string evening = road("evening");
    play(evening.substr(evening.find("until \"请选择服务器\"")));
    EXPECT_EQ(server().complaints(), std::vector<std::string>());
}

}  // namespace
