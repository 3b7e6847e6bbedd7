/*
 * Touches the gallery at random and checks that there is still a way back to the menu.
 */
#include "Views/framework/LoadingLayer.h"
#include "tests/gallery/Gallery.h"
#include "tests/support/RandomPlay.h"

namespace {

TEST_F(RandomPlay, FuzzTheGameNeverGetsStuck) {
    ASSERT_TRUE(enters());
    LoadingLayer::replaceScene(LoadingGalleryData::create());
    const auto isOnTheMenu = [] { return shows("Gallery"); };
    ASSERT_TRUE(comes(isOnTheMenu));
    fuzz(1, [&](std::mt19937& numbers) {
        random = &numbers;
        // About one touch in ten is followed by news, so some hundred messages arrive in a round.
        for (int i = 0; i < 1000; ++i) {
            touch();
            if (below(10) == 0) sendNews();
        }
        // The way back may take up to 3000 touches, so a dead end fails the check below instead of
        // looping for ever.
        int more = 0;
        while (!isOnTheMenu() && more++ < 3000) touchToLeave();
        EXPECT_TRUE(isOnTheMenu()) << "he found no way back to the menu";
        EXPECT_TRUE(server().complaints().empty());
        EXPECT_TRUE(log.mention("the code is 11504")) << "the game got no news";
    });
}

}  // namespace
