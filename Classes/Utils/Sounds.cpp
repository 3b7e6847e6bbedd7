/*
 * Passes calls on to the engine's Sound and records in RZDirector which track is current and which
 * was paused. Resuming, `isPlayingMusic` and Interlude decide by these records, so music started
 * directly through Sound would escape them.
 */
#include "Utils/Sounds.h"

#include "Utils/RZDirector.h"
#include "engine/sound/Sound.h"

using engine::Sound;

void preloadEffect(const std::string& file) {
    Sound::shared().preloadEffect(file);
}

void playEffect(const std::string& file) {
    Sound::shared().playEffect(file);
}

void playMusic(const std::string& file, bool loop) {
    RZDirector::sharedDirector()->setBackgroundMusic(file);
    Sound::shared().playMusic(file, loop);
}

void pauseMusic() {
    RZDirector::sharedDirector()->pauseBackgroundMusic();
    Sound::shared().pauseMusic();
}

void resumeMusic() {
    RZDirector* director = RZDirector::sharedDirector();
    // This must be a copy: `playMusic` can make the director clear its own string while that track
    // is still being set.
    const std::string paused = director->getPauseBackgroundMusic();
    if (director->getIsPause() && director->getBackgroundMusic() == paused) {
        Sound::shared().resumeMusic();
    } else if (!paused.empty()) {
        playMusic(paused);
    }
    director->resumeBackgroundMusic();
}

bool isPlayingMusic(const std::string& file) {
    return Sound::shared().isMusicPlaying() && RZDirector::sharedDirector()->getBackgroundMusic() == file;
}

Interlude::Interlude(const std::string& file) {
    const RZDirector* director = RZDirector::sharedDirector();
    before_ = director->getBackgroundMusic();
    // `getIsPause` may still refer to an earlier track: then the current music isn't paused.
    wasPaused_ = director->getIsPause() && director->getPauseBackgroundMusic() == before_;
    if (file.empty()) {
        pauseMusic();
    } else {
        playMusic(file);
    }
}

Interlude::~Interlude() {
    // The earlier track is started even if it was paused, so that it is current again and
    // `resumeMusic` can continue it after the pause below.
    if (!before_.empty()) playMusic(before_);
    if (before_.empty() || wasPaused_) pauseMusic();
}
