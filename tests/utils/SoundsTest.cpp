#include "Utils/Sounds.h"

#include "RZApplication.h"
#include "Utils/RZDirector.h"
#include "engine/files/Files.h"
#include "engine/sound/Sound.h"

#include <gtest/gtest.h>
#include <stdlib.h>

namespace {

class Sounds : public testing::Test {
protected:
    ~Sounds() override {
        resumeMusic();
        engine::Sound::shared().close();
    }
};

TEST_F(Sounds, ThePausedMusicResumes) {
    const RZDirector* director = RZDirector::sharedDirector();
    playMusic("map");
    pauseMusic();
    playMusic("fight");
    resumeMusic();
    EXPECT_EQ(director->getBackgroundMusic(), "map");
    EXPECT_FALSE(director->getIsPause());
}

TEST_F(Sounds, TheEarlierMusicPlaysAgainAfterAnInterlude) {
    const RZDirector* director = RZDirector::sharedDirector();
    for (const char* between : {"fight", "map", ""}) {
        SCOPED_TRACE(between);
        playMusic("map");
        { const Interlude fight(between); }
        EXPECT_EQ(director->getBackgroundMusic(), "map");
        EXPECT_FALSE(director->getIsPause());
        pauseMusic();
        { const Interlude fight(between); }
        EXPECT_TRUE(director->getIsPause());
        EXPECT_EQ(director->getPauseBackgroundMusic(), "map");
        playMusic("hub");
        { const Interlude fight(between); }
        EXPECT_EQ(director->getBackgroundMusic(), "hub") << "the music of the map came back, though he has left it";
    }
}

TEST_F(Sounds, MusicContinuesWhenThePlayerReturnsUnlessItWasPaused) {
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    const engine::Sound& sound = engine::Sound::shared();
    RZApplication* game = RZApplication::create();
    const auto leaveAndReturn = [&] {
        game->applicationDidEnterBackground();
        EXPECT_FALSE(sound.isMusicPlaying());
        game->applicationWillEnterForeground();
        return sound.isMusicPlaying();
    };
    playMusic("audio/scene_bgm.mp3");
    EXPECT_TRUE(leaveAndReturn());
    pauseMusic();
    EXPECT_FALSE(leaveAndReturn());

    game->applicationDidEnterBackground();
    playMusic("audio/battle.mp3");
    EXPECT_FALSE(sound.isMusicPlaying()) << "music plays in the background";
    game->applicationWillEnterForeground();
    EXPECT_TRUE(sound.isMusicPlaying());
}

}  // namespace
