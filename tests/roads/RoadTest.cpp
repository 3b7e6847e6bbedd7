#include "Utils/Text.h"
#include "engine/files/Files.h"
#include "tests/start/PlayerTest.h"
#include "tests/support/Windows.h"

#include <regex>

namespace {

/// The script of a road; its pictures get a folder of their own.
std::string road(const std::string& name) {
    std::string script =
        engine::Files::shared().read(std::filesystem::absolute("tests/roads/" + name + ".txt")).value();
    replaceAll(script, "shot ", "shot roads/" + name + "/");
    return script;
}

/// The same on a larger phone, where everything stands as far from the upper edge as it is large.
std::string stretched(const std::string& script, engine::Size window) {
    const float scale = window.width / 640;
    static const std::regex place(R"((\d+) (\d+)(?= |\n))");
    std::string result;
    auto rest = script.cbegin();
    for (std::sregex_iterator at(script.begin(), script.end(), place), end; at != end; ++at) {
        result.append(rest, (*at)[0].first);
        result += std::to_string(std::stof((*at)[1]) * scale) + " " +
                  std::to_string(window.height - (960 - std::stof((*at)[2])) * scale);
        rest = (*at)[0].second;
    }
    return result.append(rest, script.cend());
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
                         testing::Values("areas", "arena", "awards", "forge", "map", "pages", "shop"),
                         [](const auto& name) { return name.param; });

/// Somebody with another phone.
class WithAllWindows : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    WithAllWindows() : PlayerTest(GetParam()) {}
};

TEST_P(WithAllWindows, TheCardsShow) {
    goHome();
    std::string script = stretched(road("cards"), GetParam());
    replaceAll(script, "roads/cards/", "roads/cards-" + std::to_string(static_cast<int>(GetParam().width)) + "/");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Windows, WithAllWindows, testWindows());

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
