#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Animation.h"

#include <string>

/// The frames "FOLDER/1.png", "FOLDER/2.png" and so on of the loaded sheets; with a prefix "FOLDER/PREFIX-1.png".
struct FolderFrames {
    std::string folder;
    int prefix = 0;
    int first = 1;
    int last = 1;
    float delay = 0;  ///< seconds for each
};

/// A frame that isn't there is replaced by the one before it, and shows nothing before the first.
engine::Animation* createFolderFrameAnimation(const FolderFrames& frames);
/// A sprite that plays the frames again and again; null, with a log line, when the folder's first one, without a
/// prefix, doesn't exist.
engine::Sprite* createLoopAnimationSprite(const FolderFrames& frames, float scale);
/// The same a number of times, and then `next`, which may be null.
engine::Sprite* createEffectSprite(const FolderFrames& frames, float scale, int times, engine::FiniteAction* next);

/// A star that twinkles at the top left of a button.
void addTwinkle(engine::Node* button);

// What draws the player's eye to a node, for as long as it is there: it hops, or it nudges what lies beside it.
void runBounceHint(engine::Node* node, float height);
void runNudgeHint(engine::Node* node, float distance);
