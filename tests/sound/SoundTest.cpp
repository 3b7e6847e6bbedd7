/*
 * Checks the game's sound through SDL's interchangeable drivers, chosen by the environment
 * variable SDL_AUDIODRIVER. The simple tests use a driver that plays nowhere, or a name that
 * doesn't exist. `HearingTest` lets SDL write the output to a file and judges fades, clicks,
 * mixing and position from the samples in it. The variable matters when the device is opened, so
 * tests change it before the first sound or between `suspend` and `resume`. All tests share one
 * `Sound`, which is closed after each of them so that the next one can choose its own driver.
 */
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/sound/Sound.h"
#include "tests/support/NoThreads.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <functional>
#include <span>
#include <string>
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
    sound.resumeMusic();
    EXPECT_TRUE(sound.isMusicPlaying());
    // A missing file also ends the music that was playing before.
    sound.playMusic("audio/missing.mp3", true);
    EXPECT_FALSE(sound.isMusicPlaying());
}

TEST_F(SoundTest, TheGameRunsSilentlyWithoutASoundDevice) {
    ::setenv("SDL_AUDIODRIVER", "none-such", 1);
    // Above the range on purpose: the volume must end up as 1. The calls after it only have to
    // return without a device.
    sound.setMusicVolume(1.5f);
    sound.playMusic("audio/scene_bgm.mp3", true);
    sound.playEffect("audio/click.mp3");
    sound.pauseMusic();
    sound.resumeMusic();
    sound.suspend();
    sound.resume();
    EXPECT_FALSE(sound.isMusicPlaying());
    EXPECT_EQ(sound.getMusicVolume(), 1);
}

/// SDL's sound driver writes everything that a player would hear into a file. The tests read this file.
class HearingTest : public SoundTest {
protected:
    // The driver and its file are set before any sound is played. The short sound has 4410
    // samples, a tenth of a second, and the long ones last 10 seconds.
    HearingTest() {
        ::setenv("SDL_AUDIODRIVER", "disk", 1);
        ::setenv("SDL_DISKAUDIOFILE", files.path("heard.raw").c_str(), 1);
        // These sounds have a constant level, so each jump in the output is a click.
        writeSound("long.wav", 10 * kFrequency);
        writeSound("short.wav", kFrequency / 10);
        // The level of this sound rises, so it tells which part is playing.
        writeSound("rising.wav", 10 * kFrequency, 1.0 / kRise);
    }

    /// All samples so far, of the left channel.
    std::vector<std::int16_t> heard() const {
        // Reads the whole file again at each call, since SDL goes on writing to it. While there is
        // no file, the result is empty.
        std::ifstream in(files.path("heard.raw"), std::ios::binary);
        const std::string bytes(std::istreambuf_iterator<char>(in), {});
        // A sample takes 2 bytes for each of the two channels, so the left one is at the start of
        // every 4 bytes. The division drops a sample that is only partly written.
        std::vector<std::int16_t> samples(bytes.size() / 4);
        for (std::size_t i = 0; i < samples.size(); ++i) std::memcpy(&samples[i], &bytes[4 * i], 2);
        return samples;
    }
    /// The largest drop from one sample to the next. A large drop is heard as a click.
    static int steepest(const std::vector<std::int16_t>& samples) {
        // Only drops count, so a sudden start isn't noticed. To examine a start, reverse the
        // samples first.
        int steepest = 0;
        for (std::size_t i = 1; i < samples.size(); ++i) steepest = std::max(steepest, samples[i - 1] - samples[i]);
        return steepest;
    }
    int loudest() const {
        const auto samples = heard();
        return samples.empty() ? 0 : std::ranges::max(samples);
    }
    /// How many sounds have ended so far.
    int countEnds() const {
        const auto samples = heard();
        int ends = 0;
        // An end is a step from any level to zero. A sound that is still playing doesn't count
        // yet.
        for (std::size_t i = 1; i < samples.size(); ++i) ends += samples[i - 1] != 0 && samples[i] == 0;
        return ends;
    }
    bool isLoudAtLast() const {
        const auto samples = heard();
        return !samples.empty() && samples.back() != 0;
    }

    // `kRise` is the number of samples in which rising.wav gets louder by 1. Its 441000 samples
    // add 11025 to the level of 8000, which stays below the limit of 32767 for 16 bits.
    static constexpr int kFrequency = 44100, kLevel = 8000, kRise = 40;
    const TemporaryFiles files;

private:
    // Writes a WAV file with 16 bits and two equal channels, so it's enough that `heard` reads the
    // left one. `slope` is what each sample adds to the level: with 1/40, sample 80 has the level
    // 8002.
    void writeSound(const char* name, int length, double slope = 0) const {
        // Takes the lowest `size` bytes of the number. This relies on a little-endian machine, as
        // WAV files store numbers in that order.
        const auto number = [](std::uint32_t value, std::size_t size) {
            return std::string(reinterpret_cast<const char*>(&value), size);
        };
        std::string samples;
        for (int i = 0; i < length; ++i) {
            const auto level = static_cast<std::uint32_t>(kLevel + i * slope);
            samples += number(level, 2) + number(level, 2);
        }
        // The file's outer size leaves out its own first 8 bytes, so it is 36 more than the
        // samples. For short.wav, that is 17640 + 36 = 17676.
        const auto size = static_cast<std::uint32_t>(samples.size());
        files.write(name, "RIFF" + number(size + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(2, 2) +
                              number(kFrequency, 4) + number(4 * kFrequency, 4) + number(4, 2) + number(16, 2) +
                              "data" + number(size, 4) + samples);
    }
};

TEST_F(HearingTest, MusicFadesOnPauseAndStop) {
    const std::function<void()> pause = [this] { sound.pauseMusic(); }, stop = [this] { sound.stopMusic(); };
    for (const auto& breakOff : {pause, stop}) {
        sound.playMusic("long.wav", true);
        ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); }));
        breakOff();
        ASSERT_TRUE(waitUntil([this] { return !isLoudAtLast(); }));
        // Copied before the device closes, so the check concerns the fade alone.
        const auto samples = heard();
        sound.close();
        // Each step must stay below 80, so the way from 8000 down to silence takes more than 100
        // samples.
        EXPECT_LT(steepest(samples), kLevel / 100) << "a click can be heard";
    }
}

TEST_F(HearingTest, MusicFadesWhenThePlayerLeavesAndComesBack) {
    sound.playMusic("long.wav", true);
    ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); }));
    sound.suspend();
    const auto before = heard();
    EXPECT_LT(steepest(before), kLevel / 100) << "a click can be heard";
    // None of these requests may reach the device while the game is away, which is why the file
    // must keep its size.
    sound.playEffect("short.wav");
    sound.pauseMusic();
    sound.resumeMusic();
    EXPECT_FALSE(sound.isMusicPlaying());
    EXPECT_EQ(heard().size(), before.size()) << "something was played while the game was in the background";

    sound.resume();
    // The full level shows that the fade is complete.
    ASSERT_TRUE(waitUntil([this] { return loudest() == kLevel; }));
    auto after = heard();
    // Played backwards, the rise at the beginning becomes a drop, which `steepest` can measure.
    std::ranges::reverse(after);
    EXPECT_LT(steepest(after), kLevel / 100) << "a click can be heard";
}

TEST_F(HearingTest, MusicGoesOnAtTheSamePlaceWhenThePlayerReturns) {
    const std::string song = SAMPLE_WORLD "/audio/scene_bgm.mp3";
    // Returns the music from its first audible sample on, once there are more than `length`
    // samples of it. Dropping the silence before it makes recordings comparable, however late the
    // music began.
    const auto listen = [this](std::size_t length) {
        std::vector<std::int16_t> music;
        EXPECT_TRUE(waitUntil([&] {
            const auto samples = heard();
            music.assign(std::ranges::find_if(samples, [](int sample) { return sample != 0; }), samples.end());
            return music.size() > length;
        }));
        return music;
    };
    sound.playMusic(song, true);
    listen(0.7 * kFrequency);
    sound.suspend();
    // Suspending twice must not lose the place, and neither must the attempt to resume without a
    // device below.
    sound.suspend();
    const auto before = listen(0);
    ::setenv("SDL_AUDIODRIVER", "none-such", 1);
    sound.resume();
    EXPECT_FALSE(sound.isMusicPlaying());
    ::setenv("SDL_AUDIODRIVER", "disk", 1);
    sound.suspend();
    sound.resume();
    // After this many samples, the music has faded in.
    constexpr int kLater = kFrequency / 20;
    const auto after = listen(2 * kLater);
    sound.close();

    sound.playMusic(song, true);
    // A recording without interruption serves as the measure. It differs from `before` where the
    // fade at the suspension began, which gives the place he left.
    const auto whole = listen(before.size() + after.size());
    const auto whereHeLeft = std::ranges::mismatch(whole, before).in1;
    // Looks for the part of `after` that follows the fade, samples 2205 to 4409. Small differences
    // in level are allowed.
    const auto later = std::ranges::search(whole, std::span(after).subspan(kLater, kLater),
                                           [](int one, int other) { return std::abs(one - other) < 10; });
    // The part found starts 2205 samples after the return, so it should lie as far behind the
    // place he left. The tolerance is 220 samples, or 5 ms.
    EXPECT_NEAR(later.begin() - whereHeLeft, kLater, kFrequency / 200);
}

TEST_F(HearingTest, ASoundDeviceThatWasInUseIsOpenedLater) {
    sound.playMusic("short.wav", true);
    ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); }));
    sound.suspend();
    ::setenv("SDL_AUDIODRIVER", "none-such", 1);
    sound.resume();
    ::setenv("SDL_AUDIODRIVER", "disk", 1);
    // The driver would work again now, but the last attempt has only just failed.
    sound.playEffect("short.wav");
    EXPECT_FALSE(sound.isMusicPlaying()) << "the game tried again at once to open the device";
    engine::Clock::takeOver();
    engine::Clock::advance(std::chrono::seconds(5));
    sound.playEffect("short.wav");
    engine::Clock::giveBack();
    // Either sound alone reaches 8000 at most, so a higher level proves that both are playing.
    EXPECT_TRUE(waitUntil([this] { return loudest() > kLevel; })) << "the effect and the music don't sound together";
}

TEST_F(HearingTest, AnInterruptedSoundEffectContinuesWhenThePlayerReturns) {
    sound.playEffect("rising.wav");
    // The level after half a second: 8000 + 22050 / 40 = 8551.
    constexpr int kLater = kLevel + kFrequency / 2 / kRise;
    ASSERT_TRUE(waitUntil([this] { return loudest() > kLater; }));
    sound.suspend();
    const int whereHeLeft = loudest();
    sound.resume();
    ASSERT_TRUE(waitUntil([this] { return isLoudAtLast(); }));
    // The sound may go back by a tenth of a second, which is 110 levels. Begun anew, it would be
    // at about 8000.
    EXPECT_GT(loudest(), whereHeLeft - kFrequency / 10 / kRise);
}

TEST_F(HearingTest, LoopedMusicBeginsAgainAtItsEnd) {
    sound.playMusic("short.wav", true);
    // One pass has 4410 samples, so more than 8820 at the full level require a third pass.
    EXPECT_TRUE(waitUntil([this] { return std::ranges::count(heard(), kLevel) > kFrequency / 5; }));
}

TEST_F(HearingTest, ASoundEffectIsHeardEvenIfNoThreadCanStart) {
    // Called while threads can still start, before `refused` exists.
    sound.playMusic("none", true);
    const NoThreads refused;
    sound.playEffect("short.wav");
    EXPECT_TRUE(waitUntil([this] { return countEnds() == 1; }));
}

TEST_F(HearingTest, ASoundEffectStartedFiveTimesAtOnceIsNoLouder) {
    sound.playEffect("short.wav");
    ASSERT_TRUE(waitUntil([this] { return countEnds() == 1; })) << "the first effect didn't end";
    // With the clock held still, all five calls happen at the same moment.
    engine::Clock::takeOver();
    for (int fighter = 0; fighter < 5; ++fighter) sound.playEffect("short.wav");
    engine::Clock::giveBack();
    ASSERT_TRUE(waitUntil([this] { return countEnds() == 2; }));
    // Five sounds added up would be far above the level of one.
    EXPECT_EQ(loudest(), kLevel);
}

}  // namespace
