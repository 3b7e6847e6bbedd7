#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Animation.h"

#include <string>

/// The sprite frames "FOLDER/1.png", "FOLDER/2.png" and so on; with a prefix, "FOLDER/PREFIX-1.png".
struct FolderFrames {
    std::string folder;
    int prefix = 0;
    int first = 1;
    int last = 1;
    float delay = 0;  ///< seconds for each frame
};

/// A missing frame is replaced by the one before it, or by an empty one at the beginning.
engine::Animation* createFolderFrameAnimation(const FolderFrames& frames);
/// Creates a sprite that plays the frames in a loop. Null, with a line in the log, if the folder's first frame (without
/// a prefix) doesn't exist.
engine::Sprite* createLoopAnimationSprite(const FolderFrames& frames, float scale);
/// Like `createLoopAnimationSprite`, but plays the frames only `times` times and then runs `next`, which may be null.
engine::Sprite* createEffectSprite(const FolderFrames& frames, float scale, int times, engine::FiniteAction* next);

/// Adds a twinkling star at the top left of a button.
void addTwinkle(engine::Node* button);

// Draws the player's eye to a node: `runBounceHint` lets it hop, `runNudgeHint` moves it to the side and back.
void runBounceHint(engine::Node* node, float height);
void runNudgeHint(engine::Node* node, float distance);
