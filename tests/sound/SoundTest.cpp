#include "engine/files/Files.h"
#include "engine/sound/Sound.h"

#include <gtest/gtest.h>
#include <stdlib.h>

using engine::Sound;

namespace {

class SoundTest : public testing::Test {
protected:
    SoundTest() { engine::Files::shared().setSearchPaths({SAMPLE_WORLD}); }
    ~SoundTest() override {
        sound.close();
        ::unsetenv("SDL_AUDIODRIVER");
    }
    Sound& sound = Sound::shared();
};

TEST_F(SoundTest, MusicPausesAndGoesOn) {
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    sound.playMusic("audio/scene_bgm.mp3", true);
    EXPECT_TRUE(sound.isMusicPlaying());
    sound.pauseMusic();
    EXPECT_FALSE(sound.isMusicPlaying());
    sound.playEffect("audio/click.mp3");
    sound.pauseAllEffects();
    sound.resumeAllEffects();
    sound.resumeMusic();
    EXPECT_TRUE(sound.isMusicPlaying());
    sound.playMusic("audio/missing.mp3", true);
    EXPECT_FALSE(sound.isMusicPlaying());
}

TEST_F(SoundTest, GoesOnSilentlyWithoutADevice) {
    ::setenv("SDL_AUDIODRIVER", "none-such", 1);
    sound.setMusicVolume(1.5f);
    sound.playMusic("audio/scene_bgm.mp3", true);
    sound.playEffect("audio/click.mp3");
    sound.pauseMusic();
    sound.resumeMusic();
    sound.stopAllEffects();
    EXPECT_FALSE(sound.isMusicPlaying());
    EXPECT_EQ(sound.getMusicVolume(), 1);
}

}  // namespace
