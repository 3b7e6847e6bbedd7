/*
 * Checks how the director fits the game's 640 by 960 units to a screen, shortens the version, and
 * remembers paused music. Each test has a director of its own, so no state passes between them.
 */
#include "Utils/RZDirector.h"

#include <gtest/gtest.h>

namespace {

TEST(RZDirector, PicturesAreScaledToFitEveryScreen) {
    const struct {
        engine::Size screen;
        bool scales;
        // Units per pixel, the larger of 640 / width and 960 / height. For 1280 by 720 these are
        // 0.5 and 1.333, so the content is 960 / 1.333 = 720 pixels high and 480 wide. The screen
        // of 768 by 1024 is an exception and keeps 1.
        float factor;
        engine::Size content;
    } cases[] = {
        {{1080, 1920}, true, 0.592593f, {1080, 1620}},
        {{480, 800}, true, 1.333333f, {480, 720}},
        {{1280, 720}, true, 1.333333f, {480, 720}},
        {{639, 960}, true, 1.001565f, {639, 958.5f}},
        {{640, 960}, false, 1, {640, 960}},
        {{768, 1024}, false, 1, {640, 960}},
    };
    RZDirector director;
    for (const auto& expected : cases) {
        director.setScreenSize(expected.screen);
        SCOPED_TRACE(expected.screen.width);
        EXPECT_EQ(director.getIsAutoScale(), expected.scales);
        EXPECT_NEAR(director.getContentScaleFactor(), expected.factor, 1e-6);
        EXPECT_NEAR(director.getResource().contentSize.width, expected.content.width, 1e-3);
        EXPECT_NEAR(director.getResource().contentSize.height, expected.content.height, 1e-3);
        EXPECT_NEAR(director.getResource().resourceScale * expected.factor, 1, 1e-5);
    }
}

TEST(RZDirector, TheShortVersionIsSetOnlyOnce) {
    RZDirector director;
    // A short version needs a number before a dot. These have none, and leave it open for the next
    // one.
    for (const char* without : {"3", ".5", ""}) {
        director.setVersion(without);
        EXPECT_EQ(director.getShortVersion(), "");
    }
    director.setVersion("2.0.15");
    EXPECT_EQ(director.getShortVersion(), "v2.0");
    director.setVersion("3.1.0");
    EXPECT_EQ(director.getShortVersion(), "v2.0");
}

TEST(RZDirector, MusicStaysPausedUntilTheSameMusicIsPlayedAgain) {
    RZDirector director;
    director.setBackgroundMusic("map");
    director.pauseBackgroundMusic();
    director.setBackgroundMusic("fight");
    EXPECT_TRUE(director.getIsPause());
    EXPECT_EQ(director.getPauseBackgroundMusic(), "map");
    // Other music has left the pause alone; the paused piece itself ends it.
    director.setBackgroundMusic("map");
    EXPECT_FALSE(director.getIsPause());
}

}  // namespace
