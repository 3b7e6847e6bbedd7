#include "engine/sound/Sound.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr int kEffectsAtOnce = 32;

int mixerVolume(float volume) {
    return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
}
}  // namespace

Sound& Sound::shared() {
    static auto* instance = new Sound;
    return *instance;
}

bool Sound::open() {
    if (tried_) return open_;
    tried_ = true;
    if (Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
        log("No sound: %s", Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    open_ = true;
    Mix_AllocateChannels(kEffectsAtOnce);
    setMusicVolume(musicVolume_);
    setEffectsVolume(effectsVolume_);
    return true;
}

void Sound::close() {
    tried_ = false;
    if (!open_) return;
    stopAllEffects();
    stopMusic();
    for (const auto& [file, chunk] : effects_) Mix_FreeChunk(chunk);
    effects_.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    open_ = false;
}

void Sound::playMusic(const std::string& file, bool loop) {
    if (!open()) return;
    stopMusic();
    // The content decides about the format, whatever the file is called.
    if (SDL_RWops* source = SDL_RWFromFile(Files::shared().fullPath(file).c_str(), "rb")) {
        music_ = Mix_LoadMUSType_RW(source, MUS_NONE, SDL_TRUE);
    }
    if (!music_ || Mix_PlayMusic(music_, loop ? -1 : 1) != 0) log("Can't play %s: %s", file.c_str(), Mix_GetError());
}

void Sound::pauseMusic() {
    if (open_) Mix_PauseMusic();
}

void Sound::resumeMusic() {
    if (open_) Mix_ResumeMusic();
}

void Sound::stopMusic() {
    if (!music_) return;
    Mix_HaltMusic();
    Mix_FreeMusic(music_);
    music_ = nullptr;
}

bool Sound::isMusicPlaying() const {
    return open_ && Mix_PlayingMusic() && !Mix_PausedMusic();
}

Mix_Chunk* Sound::effect(const std::string& file) {
    if (!open()) return nullptr;
    const std::string path = Files::shared().fullPath(file);
    const auto [entry, isNew] = effects_.try_emplace(path);
    if (isNew) {
        entry->second = Mix_LoadWAV(path.c_str());
        if (!entry->second) log("Can't read %s: %s", path.c_str(), Mix_GetError());
    }
    return entry->second;
}

void Sound::preloadEffect(const std::string& file) {
    effect(file);
}

void Sound::playEffect(const std::string& file) {
    // With every channel busy the sound is left out, which nobody hears among so many.
    if (Mix_Chunk* chunk = effect(file)) Mix_PlayChannel(-1, chunk, 0);
}

void Sound::pauseAllEffects() {
    if (open_) Mix_Pause(-1);
}

void Sound::resumeAllEffects() {
    if (open_) Mix_Resume(-1);
}

void Sound::stopAllEffects() {
    if (open_) Mix_HaltChannel(-1);
}

void Sound::setMusicVolume(float volume) {
    musicVolume_ = std::clamp(volume, 0.0f, 1.0f);
    if (open_) Mix_VolumeMusic(mixerVolume(musicVolume_));
}

void Sound::setEffectsVolume(float volume) {
    effectsVolume_ = std::clamp(volume, 0.0f, 1.0f);
    if (open_) Mix_Volume(-1, mixerVolume(effectsVolume_));
}

}  // namespace engine
