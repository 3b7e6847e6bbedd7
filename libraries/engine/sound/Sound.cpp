#include "engine/sound/Sound.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>

namespace engine {

namespace {
constexpr int kEffectsAtOnce = 32;
/// Less than a frame.
constexpr std::chrono::milliseconds kSameMoment{8};

int mixerVolume(float volume) {
    return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
}

void soften(void* seams, Uint8* stream, int length) {
    static_cast<SoftSeams*>(seams)->soften(
        {reinterpret_cast<std::int16_t*>(stream), static_cast<std::size_t>(length) / sizeof(std::int16_t)});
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
    // The decoders are loaded here, once, because that is not safe on several threads.
    Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
    Mix_AllocateChannels(kEffectsAtOnce);
    int frequency = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&frequency, &format, &channels);
    seams_.setForm(frequency, channels);
    if (format == AUDIO_S16SYS) Mix_SetPostMix(soften, &seams_);
    setMusicVolume(musicVolume_);
    setEffectsVolume(effectsVolume_);
    return true;
}

void Sound::close() {
    tried_ = false;
    if (!open_) return;
    stopAllEffects();
    stopMusic();
    for (auto& [file, effect] : effects_) {
        effect.reading.wait();
        Mix_FreeChunk(effect.sound);
    }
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
    if (isMusicPlaying()) seams_.during(Mix_PauseMusic);
}

void Sound::resumeMusic() {
    if (open_) seams_.during(Mix_ResumeMusic);
}

void Sound::stopMusic() {
    if (!music_) return;
    seams_.during(Mix_HaltMusic);
    Mix_FreeMusic(music_);
    music_ = nullptr;
}

bool Sound::isMusicPlaying() const {
    return open_ && Mix_PlayingMusic() && !Mix_PausedMusic();
}

Sound::Effect* Sound::effect(const std::string& file) {
    if (!open()) return nullptr;
    const std::string path = Files::shared().fullPath(file);
    const auto [entry, isNew] = effects_.try_emplace(path);
    Effect& effect = entry->second;
    if (!isNew) return &effect;
    effect.reading = std::async(std::launch::async, [this, &effect, path] {
        read(effect, path);
        // SDL does this for its own threads only.
        SDL_TLSCleanup();
    });
    return &effect;
}

void Sound::read(Effect& effect, const std::string& path) {
    Mix_Chunk* sound = Mix_LoadWAV(path.c_str());
    if (!sound) log("Can't read %s: %s", path.c_str(), Mix_GetError());
    const std::lock_guard guard(lock_);
    effect.sound = sound;
    if (sound && effect.isWanted) Mix_PlayChannel(-1, sound, 0);
}

void Sound::forgetWanted() {
    const std::lock_guard guard(lock_);
    for (auto& [file, effect] : effects_) effect.isWanted = false;
}

void Sound::preloadEffect(const std::string& file) {
    effect(file);
}

void Sound::playEffect(const std::string& file) {
    Effect* effect = this->effect(file);
    if (!effect) return;
    if (Clock::now() < effect->nextStart) return;
    effect->nextStart = Clock::now() + kSameMoment;
    const std::lock_guard guard(lock_);
    effect->isWanted = true;
    // With every channel busy the sound is left out, which nobody hears among so many.
    if (effect->sound) Mix_PlayChannel(-1, effect->sound, 0);
}

void Sound::pauseAllEffects() {
    forgetWanted();
    if (open_) Mix_Pause(-1);
}

void Sound::resumeAllEffects() {
    if (open_) Mix_Resume(-1);
}

void Sound::stopAllEffects() {
    forgetWanted();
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
