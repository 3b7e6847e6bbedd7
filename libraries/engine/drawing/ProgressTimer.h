#pragma once

#include "engine/drawing/Sprite.h"

namespace engine {

/// Shows progress with a part of a picture: a bar that fills from the left, or a sector that grows like the one behind
/// a clock's hand.
class ProgressTimer : public Node, public Tintable {
public:
    /// A sector that grows clockwise from the top.
    static ProgressTimer* create(Sprite* sprite);
    static ProgressTimer* createBar(Sprite* sprite);
    bool init(Sprite* sprite, bool isBar);

    /// From 0 to 100.
    void setPercentage(float percentage);
    float getPercentage() const { return percentage_; }

    void setColor(Color color) override { sprite_->setColor(color); }
    Color getColor() const override { return sprite_->getColor(); }
    void setOpacity(std::uint8_t opacity) override { sprite_->setOpacity(opacity); }
    std::uint8_t getOpacity() const override { return sprite_->getOpacity(); }

    void draw(DrawList& list, const Transform& world) override;

private:
    void drawBar(DrawList& list, const Transform& world) const;
    void drawSweep(DrawList& list, const Transform& world) const;

    Ref<Sprite> sprite_;
    bool isBar_ = false;
    float percentage_ = 0;
};

}  // namespace engine
