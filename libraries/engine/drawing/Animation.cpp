/*
 * Turns the progress of a timed action into a choice from a list of pictures. An action's duration
 * is fixed when it is created, but the list is read again at each update, so pictures added later
 * share the same time. Copies and reversed copies refer to the same animation.
 */
#include "engine/drawing/Animation.h"

#include "engine/drawing/TextureCache.h"

#include <algorithm>

namespace engine {

Animation* Animation::create(std::vector<Ref<SpriteFrame>> frames, float delayPerFrame) {
    auto* animation = createObject<Animation>();
    animation->frames_ = std::move(frames);
    animation->delayPerFrame_ = delayPerFrame;
    return animation;
}

void Animation::addSpriteFrame(SpriteFrame* frame) {
    if (frame) frames_.emplace_back(frame);
}

void Animation::addSpriteFrameWithFile(const std::string& file) {
    Texture* texture = TextureCache::shared().addImage(file);
    if (texture) addSpriteFrame(SpriteFrame::create(texture));
}

Animate::Animate(Animation* animation, float duration, bool backwards)
    : FiniteAction(duration), animation_(animation), backwards_(backwards) {}

Animate* Animate::create(Animation* animation) {
    const auto count = static_cast<float>(animation->getFrames().size());
    return autoreleased(new Animate(animation, count * animation->getDelayPerFrame(), false));
}

Animate* Animate::clone() const {
    return autoreleased(new Animate(animation_.get(), duration_, backwards_));
}

Animate* Animate::reverse() const {
    return autoreleased(new Animate(animation_.get(), duration_, !backwards_));
}

void Animate::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    const auto* sprite = dynamic_cast<Sprite*>(target);
    if (sprite && animation_->restoresOriginalFrame()) original_ = sprite->getSpriteFrame();
}

void Animate::stop() {
    // The cast needs no check, because `original_` is only set after the target has proved to be a
    // sprite. This must precede the base class's `stop`, as it still uses the target.
    if (original_) static_cast<Sprite*>(target_)->setSpriteFrame(original_.get());
    original_.reset();
    FiniteAction::stop();
}

void Animate::update(float fraction) {
    const auto& frames = animation_->getFrames();
    auto* sprite = dynamic_cast<Sprite*>(target_);
    if (!sprite || frames.empty()) return;
    const auto count = static_cast<int>(frames.size());
    // With 4 frames, a fraction of 0.5 shows frame 2, or frame 4 - 1 - 2 = 1 backwards. A fraction
    // of 1 would give 4, one past the end, so it is clamped to 3.
    const int shown = std::clamp(static_cast<int>(fraction * static_cast<float>(count)), 0, count - 1);
    sprite->setSpriteFrame(frames[static_cast<std::size_t>(backwards_ ? count - 1 - shown : shown)].get());
}

}  // namespace engine
