#pragma once

#include <string>

// Music and effects, by their files: "audio/click.mp3".

/// Reads an effect now, so that its first use doesn't hold up a frame.
void preloadEffect(const std::string& file);
void playEffect(const std::string& file);

/// Starts from the beginning, in place of the music before.
void playMusic(const std::string& file, bool loop = true);
void pauseMusic();
/// Goes on with what was paused: where it stopped, or from its beginning when other music has played since.
void resumeMusic();
