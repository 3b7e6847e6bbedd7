#pragma once

#include "engine/actions/Action.h"
#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

namespace engine {

/// A list of pictures to show one after the other. Several actions may share an animation.
class Animation : public Object {
public:
    static Animation* create() { return create({}, 0); }
    static Animation* create(std::vector<Ref<SpriteFrame>> frames, float delayPerFrame);
    bool init() { return true; }

    void addSpriteFrame(SpriteFrame* frame);
    void addSpriteFrameWithFile(const std::string& file);
    const std::vector<Ref<SpriteFrame>>& getFrames() const { return frames_; }
    /// Has no effect on Animate actions that were created before.
    void setDelayPerFrame(float seconds) { delayPerFrame_ = seconds; }
    float getDelayPerFrame() const { return delayPerFrame_; }
    /// Whether the sprite gets its original picture back at the end. By default, it doesn't.
    void setRestoreOriginalFrame(bool restore) { restoresOriginalFrame_ = restore; }
    bool restoresOriginalFrame() const { return restoresOriginalFrame_; }

private:
    std::vector<Ref<SpriteFrame>> frames_;
    float delayPerFrame_ = 0;
    bool restoresOriginalFrame_ = false;
};

/// Plays an animation once on a sprite.
class Animate : public FiniteAction {
public:
    static Animate* create(Animation* animation);
    Animate* clone() const override;
    /// From the last picture to the first.
    Animate* reverse() const override;

    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

private:
    Animate(Animation* animation, float duration, bool backwards);

    Ref<Animation> animation_;
    bool backwards_ = false;
    Ref<SpriteFrame> original_;
};

}  // namespace engine
