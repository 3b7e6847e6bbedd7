#include "engine/files/Files.h"
#include "tests/start/PracticeTest.h"

namespace {

/// Nobody has played on 雪夜 in this program.
class NewcomerTest : public PracticeTest {
protected:
    NewcomerTest() {
        std::filesystem::create_directories(TEST_PICTURES "/play");
        std::filesystem::current_path(TEST_PICTURES "/play");
    }
    ~NewcomerTest() override { std::filesystem::current_path(start); }

    void follow(const std::string& file) {
        const std::string script = engine::Files::shared().read(start / "tests/play" / file).value();
        // In a hurry there is no time for the update and the intro.
        openStartScreen();
        EXPECT_NO_THROW(host::play(stage, script.substr(script.find("until \"请选择服务器\""))));
        EXPECT_TRUE(server().complaints().empty());
    }

    const std::filesystem::path start = std::filesystem::current_path();
};

TEST_F(NewcomerTest, FindsHisWayHomeAndToEachScreen) {
    follow("road.txt");
}

TEST_F(NewcomerTest, ClearsAStageFindsACompanionAndTakesWhatWaits) {
    follow("newcomer.txt");
}

}  // namespace
