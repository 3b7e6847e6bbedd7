#include "Views/home/Openers.h"
#include "tests/support/RandomPlay.h"

namespace {

TEST_F(RandomPlay, FuzzOnTheHubAlwaysFindsItAgain) {
    ASSERT_TRUE(enters());
    // Who strays too far into the world is called back.
    const auto comesHome = [this] {
        LoadingLayer::replaceScene(LoadingMainData::create());
        return comes("远征");
    };
    fuzz(1, [&](std::mt19937& numbers) {
        random = &numbers;
        for (int i = 1; i <= 1000; ++i) {
            touch();
            if (below(10) == 0) sendNews();
            if (i % 50 != 0 || shows("远征")) continue;
            ASSERT_TRUE(comesHome());
        }
        EXPECT_TRUE(comesHome());
        EXPECT_TRUE(server().complaints().empty());
    });
}

}  // namespace
