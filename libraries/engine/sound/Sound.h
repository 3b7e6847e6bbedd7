#pragma once

#include "engine/base/Clock.h"
#include "engine/sound/SoftSeams.h"

#include <SDL_mixer.h>

#include <future>
#include <map>
#include <mutex>
#include <string>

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
    void pauseAllEffects();
    void resumeAllEffects();
    void stopAllEffects();

    /// 0 to 1; values outside are clamped.
    void setMusicVolume(float volume);
    void setEffectsVolume(float volume);
    float getMusicVolume() const { return musicVolume_; }
    float getEffectsVolume() const { return effectsVolume_; }

    /// Stops everything and gives the device back; the next sound opens it again.
    void close();

private:
    struct Effect {
        Mix_Chunk* sound = nullptr;  ///< null until it is read, and when it can't be
        bool isWanted = false;       ///< plays when it is read
        std::future<void> reading;
        Clock::time_point nextStart;  ///< not before then
    };

    bool open();
    /// Null without a device.
    Effect* effect(const std::string& file);
    void read(Effect& effect, const std::string& path);
    void forgetWanted();

    bool tried_ = false;
    bool open_ = false;
    float musicVolume_ = 1;
    float effectsVolume_ = 1;
    Mix_Music* music_ = nullptr;
    SoftSeams seams_;
    std::mutex lock_;  ///< of what is in the effects
    std::map<std::string, Effect> effects_;
};

}  // namespace engine
