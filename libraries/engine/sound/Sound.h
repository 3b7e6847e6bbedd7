#pragma once

#include "engine/base/Clock.h"
#include "engine/sound/Declicker.h"

#include <SDL_mixer.h>

#include <array>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace engine {

/// Plays one piece of background music, and up to `kEffectsAtOnce` short effects at the same time. Files are found
/// through the search paths. Without a sound device everything is accepted and nothing is heard. Main thread only.
class Sound {
public:
    static Sound& shared();

    /// Plays a piece from the beginning, instead of the current one.
    void playMusic(const std::string& file, bool loop);
    void pauseMusic();
    void resumeMusic();
    void stopMusic();
    bool isMusicPlaying() const;

    /// Effects are read in the background, and play as soon as that is done. `preloadEffect` reads an effect early, so
    /// that it starts without delay.
    void preloadEffect(const std::string& file);
    /// Plays an effect. Further calls in the same frame are ignored, since the effect would only get louder.
    void playEffect(const std::string& file);

    /// 0 to 1; values outside are clamped.
    void setMusicVolume(float volume);
    void setEffectsVolume(float volume);
    float getMusicVolume() const { return musicVolume_; }
    float getEffectsVolume() const { return effectsVolume_; }

    /// Called when the player leaves the game. Closes the sound device, which would otherwise keep the phone awake.
    /// Until `resume`, no effect starts.
    void suspend();
    /// Called when the player comes back. Sounds continue where they stopped, and music that was requested meanwhile
    /// starts.
    void resume();

    /// Stops all sounds and closes the device. The next sound opens it again.
    void close();

private:
    struct Music {
        std::string file;
        bool loop = false;
        bool isOn = false;    ///< whether the music should play; also true while no device is open
        double position = 0;  ///< in seconds; where the music continues when the device is opened again
    };
    /// The format of the samples that the device takes.
    struct DeviceFormat {
        int frequency = 0, channels = 0;
        Uint16 format = 0;
        bool operator==(const DeviceFormat&) const = default;
    };
    struct Effect {
        Mix_Chunk* sound = nullptr;  ///< null until the file is read, and if it can't be read
        bool isWanted = false;       ///< whether to play the effect as soon as its file is read
        std::thread reading;
        Clock::time_point nextStart;  ///< the effect doesn't start again before this time
    };

    static constexpr int kEffectsAtOnce = 32;

    bool open();
    void closeDevice();
    void startMusic();
    /// Finds an effect. The first call for a file begins to read it in the background. Null without a device.
    Effect* effect(const std::string& file);
    void read(Effect& effect, const std::string& path);
    void forgetWanted();
    void forgetEffects();
    void start(Mix_Chunk* sound);
    std::vector<Mix_Chunk> restsOfEffects() const;

    Clock::time_point nextTry_;  ///< the device isn't opened again before this time
    bool open_ = false;
    bool isAway_ = false;
    DeviceFormat deviceFormat_;
    float musicVolume_ = 1;
    float effectsVolume_ = 1;
    Music music_;
    Mix_Music* playing_ = nullptr;  ///< the music that is loaded for the open device, or null
    Declicker declicker_;
    std::mutex lock_;  ///< guards `sound` and `isWanted` of all effects
    std::map<std::string, Effect> effects_;
    std::array<Clock::time_point, kEffectsAtOnce> begun_;  ///< when each channel began to play
    std::vector<Mix_Chunk> rests_;  ///< remaining samples of the effects that were playing when the player left
};

}  // namespace engine
