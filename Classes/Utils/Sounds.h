#pragma once

#include <string>

// Music and sound effects. They are named by their files, such as "audio/click.mp3".

/// Reads an effect in advance. Otherwise it starts a little late when it is first played.
void preloadEffect(const std::string& file);
void playEffect(const std::string& file);

/// Plays a music file from its beginning, in place of the current music.
void playMusic(const std::string& file, bool loop = true);
void pauseMusic();
/// Continues the paused music. If other music has played since the pause, the paused music starts from its beginning.
void resumeMusic();
bool isPlayingMusic(const std::string& file);

/// Replaces the music by other music or by silence for as long as this object lives. Then the previous music starts
/// again from its beginning. If it was paused before, it stays paused.
class Interlude {
public:
    /// An empty `file` means silence.
    explicit Interlude(const std::string& file);
    ~Interlude();
    Interlude(const Interlude&) = delete;
    Interlude& operator=(const Interlude&) = delete;

private:
    std::string before_;
    bool wasPaused_ = false;
};
