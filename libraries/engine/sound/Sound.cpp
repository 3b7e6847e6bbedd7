#include "engine/sound/Sound.h"

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/files/Files.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

namespace engine {

namespace {
/// After an effect has started, further requests for the same effect are ignored for this time. It is shorter than a
/// frame.
constexpr std::chrono::milliseconds kSameMoment{8};
/// How long to wait before the next try to open the device. `kBetweenTries` if the device was open before: another
/// program, such as a call, may use it now. `kBetweenFirstTries` if it was never open: there may be no device at all.
constexpr std::chrono::seconds kBetweenTries{5}, kBetweenFirstTries{60};

int mixerVolume(float volume) {
    return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
}

void soften(void* declicker, Uint8* stream, int length) {
    static_cast<Declicker*>(declicker)->soften(
        {reinterpret_cast<std::int16_t*>(stream), static_cast<std::size_t>(length) / sizeof(std::int16_t)});
}
}  // namespace

Sound& Sound::shared() {
    static auto* instance = new Sound;
    return *instance;
}

bool Sound::open() {
    if (open_ || isAway_ || Clock::now() < nextTry_) return open_;
    if (Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
        log("No sound: %s", Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        nextTry_ = Clock::now() + (deviceFormat_ == DeviceFormat() ? kBetweenFirstTries : kBetweenTries);
        return false;
    }
    open_ = true;
    // The decoders are loaded here, once, because that is not safe on several threads.
    Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
    Mix_AllocateChannels(kEffectsAtOnce);
    DeviceFormat opened;
    Mix_QuerySpec(&opened.frequency, &opened.format, &opened.channels);
    // Effects that were read for another format would have another pitch here.
    if (std::exchange(deviceFormat_, opened) != opened) forgetEffects();
    declicker_.setFormat(opened.frequency, opened.channels);
    if (opened.format == AUDIO_S16SYS) Mix_SetPostMix(soften, &declicker_);
    setMusicVolume(musicVolume_);
    setEffectsVolume(effectsVolume_);
    return true;
}

void Sound::closeDevice() {
    for (auto& [file, effect] : effects_) {
        if (effect.reading.joinable()) effect.reading.join();
    }
    Mix_FreeMusic(std::exchange(playing_, nullptr));
    Mix_CloseAudio();
    // Without this, the next device would call `soften` before `setFormat` knows its format.
    Mix_SetPostMix(nullptr, nullptr);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    open_ = false;
}

void Sound::close() {
    stopMusic();
    forgetWanted();
    if (open_) closeDevice();
    forgetEffects();
    isAway_ = false;
    nextTry_ = {};
}

void Sound::suspend() {
    if (std::exchange(isAway_, true) || !open_) return;
    forgetWanted();
    declicker_.during([] {
        Mix_PauseMusic();
        Mix_Pause(-1);
    });
    std::vector<Mix_Chunk> rests = restsOfEffects();
    if (Mix_PlayingMusic()) {
        music_.position = std::max(Mix_GetMusicPosition(playing_), 0.0);
    } else if (playing_) {
        music_ = {};  // it has ended
    }
    // Waits until the mixer lets the sounds fade, but not for ever, since the device may hang.
    constexpr int kLongest = 200;  // milliseconds
    for (int waited = 0; waited < kLongest && !declicker_.isHeard(); ++waited) SDL_Delay(1);
    closeDevice();
    rests_ = std::move(rests);
}

void Sound::resume() {
    if (!std::exchange(isAway_, false)) return;
    nextTry_ = {};
    if (!open()) return;
    if (music_.isOn) startMusic();
    declicker_.during([this] {
        for (Mix_Chunk& rest : rests_) start(&rest);
    });
}

void Sound::playMusic(const std::string& file, bool loop) {
    stopMusic();
    music_ = {.file = file, .loop = loop, .isOn = true};
    startMusic();
}

void Sound::startMusic() {
    if (music_.file.empty()) return;
    // Tries to open the device now, whatever `nextTry_` says. The last try may have failed only because another program
    // still used the device when the player came back.
    nextTry_ = {};
    if (!open()) return;
    // The file's content decides its format, not its name.
    if (SDL_RWops* source = SDL_RWFromFile(Files::shared().fullPath(music_.file).c_str(), "rb")) {
        playing_ = Mix_LoadMUSType_RW(source, MUS_NONE, SDL_TRUE);
    }
    const int times = music_.loop ? -1 : 1;
    bool isStarted = false;
    declicker_.during([&] { isStarted = playing_ && Mix_FadeInMusicPos(playing_, times, 0, music_.position) == 0; });
    if (!isStarted) log("Can't play %s: %s", music_.file.c_str(), Mix_GetError());
}

void Sound::pauseMusic() {
    music_.isOn = false;
    if (isMusicPlaying()) declicker_.during(Mix_PauseMusic);
}

void Sound::resumeMusic() {
    music_.isOn = true;
    if (playing_) {
        declicker_.during(Mix_ResumeMusic);
    } else {
        startMusic();
    }
}

void Sound::stopMusic() {
    music_ = {};
    if (!playing_) return;
    declicker_.during(Mix_HaltMusic);
    Mix_FreeMusic(std::exchange(playing_, nullptr));
}

bool Sound::isMusicPlaying() const {
    return open_ && Mix_PlayingMusic() && !Mix_PausedMusic();
}

Sound::Effect* Sound::effect(const std::string& file) {
    // If another program has held the device until now, the waiting music starts together with this effect.
    if (!open_ && open() && music_.isOn) startMusic();
    if (!open_) return nullptr;
    const std::string path = Files::shared().fullPath(file);
    const auto [entry, isNew] = effects_.try_emplace(path);
    Effect& effect = entry->second;
    if (!isNew) return &effect;
    effect.reading = startThread([this, &effect, path] {
        read(effect, path);
        // Frees SDL's data of this thread. SDL does that by itself only for threads that it has started.
        SDL_TLSCleanup();
    });
    if (!effect.reading.joinable()) read(effect, path);
    return &effect;
}

void Sound::read(Effect& effect, const std::string& path) {
    Mix_Chunk* sound = Mix_LoadWAV(path.c_str());
    if (!sound) log("Can't read %s: %s", path.c_str(), Mix_GetError());
    const std::lock_guard guard(lock_);
    effect.sound = sound;
    if (sound && effect.isWanted) start(sound);
}

/// Plays an effect. If all channels are busy, the effect is skipped, because nobody would hear it among so many.
void Sound::start(Mix_Chunk* sound) {
    const int channel = Mix_PlayChannel(-1, sound, 0);
    if (channel >= 0) begun_[static_cast<std::size_t>(channel)] = Clock::now();
}

void Sound::forgetWanted() {
    const std::lock_guard guard(lock_);
    for (auto& [file, effect] : effects_) effect.isWanted = false;
}

/// Call this only while no effect is being read or played.
void Sound::forgetEffects() {
    for (auto& [file, effect] : effects_) Mix_FreeChunk(effect.sound);
    effects_.clear();
    rests_.clear();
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
    if (effect->sound) start(effect->sound);
}

/// The remaining samples of the effects that are playing.
std::vector<Mix_Chunk> Sound::restsOfEffects() const {
    std::vector<Mix_Chunk> rests;
    const auto frame = static_cast<Uint32>(SDL_AUDIO_BITSIZE(deviceFormat_.format) / 8 * deviceFormat_.channels);
    for (int channel = 0; channel < kEffectsAtOnce; ++channel) {
        if (!Mix_Playing(channel)) continue;
        Mix_Chunk rest = *Mix_GetChunk(channel);
        const std::chrono::duration<double> heard = Clock::now() - begun_[static_cast<std::size_t>(channel)];
        const auto frames =
            static_cast<Uint32>(std::min<double>(heard.count() * deviceFormat_.frequency, rest.alen / frame));
        rest.allocated = 0;
        rest.abuf += frames * frame;
        rest.alen -= frames * frame;
        if (rest.alen > 0) rests.push_back(rest);
    }
    return rests;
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
