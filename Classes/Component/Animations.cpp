/*
 * Builds animations from numbered sprite frames or picture files, and sprites that play them. Both
 * functions that create a playing sprite first fetch one still picture from the shared frame
 * cache, and return null if it is missing; only then do they build the whole frame sequence and
 * run it on the new sprite. The functions at the end take an existing node and start endless
 * actions, either on the node itself or on a star added to it.
 */
#include "Component/Animations.h"

#include "Component/Layout.h"
#include "Utils/Text.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"
#include "engine/drawing/SpriteFrameCache.h"

#include <algorithm>

using engine::Animate;
using engine::Animation;
using engine::DelayTime;
using engine::FiniteAction;
using engine::Node;
using engine::RepeatForever;
using engine::Sequence;
using engine::Sprite;
using engine::SpriteFrame;
using engine::SpriteFrameCache;

namespace {

// Folder "fire" with number 3 gives "fire/3.png"; with prefix 2 it gives "fire/2-3.png". A prefix
// of 0 or less counts as none.
std::string frameName(const FolderFrames& frames, int number) {
    const std::string prefix = frames.prefix > 0 ? std::to_string(frames.prefix) + "-" : "";
    return frames.folder + "/" + prefix + std::to_string(number) + ".png";
}

/// The picture that a new sprite shows first. Ignores `frames.prefix`, which is the number of an effect's layer: only
/// the layer without a prefix is sure to have a first frame.
std::string firstFrameName(const FolderFrames& frames) {
    return frames.folder + "/" + std::to_string(frames.first) + ".png";
}

Sprite* createAnimatedSprite(const FolderFrames& frames, float scale) {
    const std::string name = firstFrameName(frames);
    SpriteFrame* first = SpriteFrameCache::shared().findSpriteFrame(name);
    if (!first) {
        engine::log("No sprite frame %s", name.c_str());
        return nullptr;
    }
    auto* sprite = Sprite::createWithSpriteFrame(first);
    sprite->setScale(scale);
    return sprite;
}

}  // namespace

Animation* createFolderFrameAnimation(const FolderFrames& frames) {
    auto* animation = Animation::create({}, frames.delay);
    // The last frame that was found; null until the first one is.
    SpriteFrame* shown = nullptr;
    for (int number = frames.first; number <= frames.last; ++number) {
        // Each number adds one entry even if its frame is missing, so gaps don't shorten the
        // animation or shift later frames. If only 2 and 4 exist out of 1 to 4, the entries are
        // blank, 2, 2, 4.
        if (SpriteFrame* found = SpriteFrameCache::shared().findSpriteFrame(frameName(frames, number))) shown = found;
        animation->addSpriteFrame(shown ? shown : SpriteFrame::create(nullptr, {}));
    }
    return animation;
}

Animation* createFileAnimation(const FileFrames& frames) {
    auto* animation = Animation::create({}, frames.delay);
    for (int number = frames.first; number <= frames.last; ++number) {
        // Mirrors the number within the range: from 3 to 7, number 3 becomes 7, 4 becomes 6 and 5
        // stays.
        const int shown = frames.reverse ? frames.first + frames.last - number : number;
        const std::string file = fillFormat(frames.pattern, shown);
        animation->addSpriteFrameWithFile(file.empty() ? "blank.png" : file);
    }
    return animation;
}

Sprite* createLoopAnimationSprite(const FolderFrames& frames, float scale) {
    Sprite* sprite = createAnimatedSprite(frames, scale);
    if (sprite) sprite->runAction(RepeatForever::create(Animate::create(createFolderFrameAnimation(frames))));
    return sprite;
}

Sprite* createEffectSprite(const FolderFrames& frames, float scale, int times, FiniteAction* next) {
    Sprite* sprite = createAnimatedSprite(frames, scale);
    // Without a first frame, `next` isn't run either, so a caller has to handle null if something
    // depends on it.
    if (!sprite) return nullptr;
    auto* play = Animate::create(createFolderFrameAnimation(frames));
    // A negative `times` would turn into a huge unsigned count, so it is raised to 0 first. `next`
    // stands last in the sequence and starts once the repeats are over.
    sprite->runAction(Sequence::create(engine::Repeat::create(play, static_cast<unsigned>(std::max(times, 0))), next));
    return sprite;
}

void addTwinkle(Node* button) {
    using namespace engine;
    Sprite* star = Layout(button).picture("btn_pay_star.png", {0.22f, 0.77f});
    // One round takes 1.7 seconds: 0.1 + 0.1 + 0.5 + 1. The first two steps undo the growth and
    // the fading of the previous round. The rotation isn't undone, so each round starts half a
    // turn further on.
    star->runAction(RepeatForever::create(
        Sequence::create(ScaleTo::create(0.1f, 1), FadeIn::create(0.1f),
                         Spawn::create(RotateBy::create(0.5f, 180), ScaleTo::create(0.5f, 2), FadeOut::create(0.5f)),
                         DelayTime::create(1))));
}

void runBounceHint(Node* node, float height) {
    // The hop ends `height` above its start. The reversed hop brings the node back, so it doesn't
    // climb from round to round.
    auto* hop = engine::JumpBy::create(1.5f, {0, height}, height, 1);
    node->runAction(RepeatForever::create(Sequence::create(hop, hop->reverse())));
}

void runNudgeHint(Node* node, float distance) {
    auto* nudge = engine::MoveBy::create(0.25f, {distance, 0});
    auto* rest = DelayTime::create(0.2f);
    // The second pause is a clone, so that the sequence holds two separate actions instead of the
    // same object twice. A round takes 0.9 seconds and ends where it began; a negative `distance`
    // moves the node left first.
    node->runAction(RepeatForever::create(Sequence::create(nudge, rest, nudge->reverse(), rest->clone())));
}
