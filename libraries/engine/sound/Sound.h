#pragma once

#include "engine/base/Clock.h"
#include "engine/sound/SoftSeams.h"

#include <SDL_mixer.h>

#include <array>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace engine {

/// Plays one piece of background music and any number of short effects. Files are found through the search
/// paths. Without a sound device everything is accepted and nothing is heard. Main thread only.
class Sound {
public:
    static Sound& shared();

    /// Starts from the beginning, in place of the music before.
    void playMusic(const std::string& file, bool loop);
    void pauseMusic();
    void resumeMusic();
    void stopMusic();
    bool isMusicPlaying() const;

    /// Effects are read aside, and heard as soon as they are there. This reads one early, so that it is in time.
    void preloadEffect(const std::string& file);
    /// Once a frame, however many ask for it: the same sound over itself is only louder.
    void playEffect(const std::string& file);

    /// 0 to 1; values outside are clamped.
    void setMusicVolume(float volume);
    void setEffectsVolume(float volume);
    float getMusicVolume() const { return musicVolume_; }
    float getEffectsVolume() const { return effectsVolume_; }

    /// The player is away: gives the device back, which would keep his phone awake. No effect starts meanwhile.
    void leave();
    /// What was heard goes on where it was. Music begins that was asked for meanwhile.
    void comeBack();

    /// Stops everything and gives the device back; the next sound opens it again.
    void close();

private:
    struct Music {
        std::string file;
        bool loop = false;
        bool isOn = false;    ///< as the game wants it, also without a device
        double position = 0;  ///< in seconds, from which it goes on with another device
    };
    /// Of the samples that the device takes.
    struct Form {
        int frequency = 0, channels = 0;
        Uint16 format = 0;
        bool operator==(const Form&) const = default;
    };
    struct Effect {
        Mix_Chunk* sound = nullptr;  ///< null until it is read, and when it can't be
        bool isWanted = false;       ///< plays when it is read
        std::thread reading;
        Clock::time_point nextStart;  ///< not before then
    };

    static constexpr int kEffectsAtOnce = 32;

    bool open();
    void closeDevice();
    void startMusic();
    /// Null without a device.
    Effect* effect(const std::string& file);
    void read(Effect& effect, const std::string& path);
    void forgetWanted();
    void forgetEffects();
    void start(Mix_Chunk* sound);
    std::vector<Mix_Chunk> restsOfEffects() const;

    Clock::time_point nextTry_;  ///< at the device, not before then
    bool open_ = false;
    bool isAway_ = false;
    Form form_;
    float musicVolume_ = 1;
    float effectsVolume_ = 1;
    Music music_;
    Mix_Music* playing_ = nullptr;  ///< the music, on this device
    SoftSeams seams_;
    std::mutex lock_;  ///< of what is in the effects
    std::map<std::string, Effect> effects_;
    std::array<Clock::time_point, kEffectsAtOnce> begun_;  ///< when each channel did
    std::vector<Mix_Chunk> rests_;                         ///< of what he heard when he left
};

}  // namespace engine
