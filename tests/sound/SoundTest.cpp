#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/sound/Sound.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <functional>
#include <vector>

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

/// What a player's ears get, written to a file by the sound driver.
class HearingTest : public SoundTest {
protected:
    HearingTest() {
        ::setenv("SDL_AUDIODRIVER", "disk", 1);
        ::setenv("SDL_DISKAUDIOFILE", files.path("heard.raw").c_str(), 1);
        // A wave that stands still shows each jump.
        writeSound("long.wav", 10 * kFrequency);
        writeSound("short.wav", kFrequency / 10);
    }

    /// The left ear's.
    std::vector<std::int16_t> heard() const {
        std::ifstream in(files.path("heard.raw"), std::ios::binary);
        const std::string bytes(std::istreambuf_iterator<char>(in), {});
        std::vector<std::int16_t> samples(bytes.size() / 4);
        for (std::size_t i = 0; i < samples.size(); ++i) std::memcpy(&samples[i], &bytes[4 * i], 2);
        return samples;
    }
    bool isLoudAtLast() const {
        const auto samples = heard();
        return !samples.empty() && samples.back() != 0;
    }

    static constexpr int kFrequency = 44100, kLevel = 8000;
    const TemporaryFiles files;

private:
    void writeSound(const char* name, int length) const {
        const auto number = [](std::uint32_t value, std::size_t size) {
            return std::string(reinterpret_cast<const char*>(&value), size);
        };
        std::string samples;
        for (int i = 0; i < length; ++i) samples += number(kLevel, 2) + number(kLevel, 2);
        const auto size = static_cast<std::uint32_t>(samples.size());
        files.write(name, "RIFF" + number(size + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(2, 2) +
                              number(kFrequency, 4) + number(4 * kFrequency, 4) + number(4, 2) + number(16, 2) +
                              "data" + number(size, 4) + samples);
    }
};

TEST_F(HearingTest, MusicFadesWhereItBreaksOff) {
    const std::function<void()> pause = [this] { sound.pauseMusic(); }, stop = [this] { sound.stopMusic(); };
    for (const auto& breakOff : {pause, stop}) {
        sound.playMusic("long.wav", true);
        ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); }));
        breakOff();
        ASSERT_TRUE(waitUntil([this] { return !isLoudAtLast(); }));
        const auto samples = heard();
        sound.close();
        int steepest = 0;
        for (std::size_t i = 1; i < samples.size(); ++i) steepest = std::max(steepest, samples[i - 1] - samples[i]);
        EXPECT_LT(steepest, kLevel / 100);
    }
}

TEST_F(HearingTest, ABlowAtManyIsNoLouder) {
    sound.playEffect("short.wav");
    ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); })) << "it has been read";
    ASSERT_TRUE(waitUntil([this] { return !isLoudAtLast(); }));
    engine::Clock::takeOver();
    for (int fighter = 0; fighter < 5; ++fighter) sound.playEffect("short.wav");
    engine::Clock::giveBack();
    ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); }));
    EXPECT_EQ(std::ranges::max(heard()), kLevel);
}

}  // namespace
