#pragma once

#include <string>

// Music and effects, by their files: "audio/click.mp3".

/// Reads an effect now, so that its first use doesn't hold up a frame.
void preloadEffect(const std::string& file);
void playEffect(const std::string& file);

/// Replaces the current music, and starts the file from its beginning.
void playMusic(const std::string& file, bool loop = true);
void pauseMusic();
/// Goes on with what was paused: where it stopped, or from its beginning when other music has played since.
void resumeMusic();
bool isPlayingMusic(const std::string& file);

/// Plays other music, or silence, for as long as this object lives. After that, the music before starts again from its
/// beginning, or stays paused if it was paused.
class Interlude {
public:
    /// An empty name for silence.
    explicit Interlude(const std::string& file);
    ~Interlude();
    Interlude(const Interlude&) = delete;
    Interlude& operator=(const Interlude&) = delete;

private:
    std::string before_;
    bool wasPaused_ = false;
};
