#pragma once

#include "engine/drawing/Sprite.h"

namespace engine {

/// A picture whose corners keep their size while its middle stretches. Insets that lie outside the frame are clamped.
class NineSliceSprite : public Node, public Tintable {
public:
    /// Without insets each border is a third of the picture.
    static NineSliceSprite* create(const std::string& file, Rect capInsets = {});
    static NineSliceSprite* createWithSpriteFrame(SpriteFrame* frame, Rect capInsets = {});
    static NineSliceSprite* createWithSpriteFrameName(const std::string& name, Rect capInsets = {});
    bool initWithSpriteFrame(SpriteFrame* frame, Rect capInsets = {});

    void setPreferredSize(Size size) { setContentSize(size); }
    Size getPreferredSize() const { return getContentSize(); }
    Size getOriginalSize() const;
    /// The stretching middle, in points of the picture, y upwards.
    void setCapInsets(Rect insets);
    Rect getCapInsets() const { return insets_; }
    SpriteFrame* getSpriteFrame() const { return frame_.get(); }

    void draw(DrawList& list, const Transform& world) override;

private:
    Ref<SpriteFrame> frame_;
    Rect insets_;
};

}  // namespace engine
