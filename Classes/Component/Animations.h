#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Animation.h"

#include <string>

/// The sprite frames of an animation: "FOLDER/1.png", "FOLDER/2.png" and so on, or "FOLDER/PREFIX-1.png" if `prefix` is
/// above 0.
struct FolderFrames {
    std::string folder;
    int prefix = 0;
    int first = 1;
    int last = 1;
    float delay = 0;  ///< seconds for each frame
};

/// The numbered picture files of an animation.
struct FileFrames {
    std::string pattern;  ///< such as "effect/chest/chest1-%d.png"
    int first = 1;
    int last = 1;
    bool reverse = false;  ///< plays from the last file to the first
    float delay = 0;       ///< seconds for each frame
};

/// Creates an animation from the frames. A missing frame is replaced by the previous one. If no previous frame exists
/// either, nothing is shown for that time.
engine::Animation* createFolderFrameAnimation(const FolderFrames& frames);
/// Creates an animation from the files. A missing file is left out. With an empty pattern, the frames are blank.
engine::Animation* createFileAnimation(const FileFrames& frames);
/// Creates a sprite that plays the frames in a loop. Returns null and writes a log line if the folder's first frame
/// (without a prefix) doesn't exist.
engine::Sprite* createLoopAnimationSprite(const FolderFrames& frames, float scale);
/// Like `createLoopAnimationSprite`, but plays the frames only `times` times and then runs `next`, which may be null.
engine::Sprite* createEffectSprite(const FolderFrames& frames, float scale, int times, engine::FiniteAction* next);

/// Adds a twinkling star at the top left of a button.
void addTwinkle(engine::Node* button);

// Animations that draw attention to a node: `runBounceHint` makes it hop, `runNudgeHint` moves it to the side and back.
void runBounceHint(engine::Node* node, float height);
void runNudgeHint(engine::Node* node, float distance);
