#pragma once

#include "engine/actions/Change.h"
#include "engine/drawing/Sprite.h"

namespace engine {

/// Shows progress with a part of a picture: a bar that grows, or a sector that grows like the one behind a clock's
/// hand.
class ProgressTimer : public Node, public Tintable {
public:
    enum class Type { Radial, Bar };

    static ProgressTimer* create(Sprite* sprite);
    /// A bar that fills from the left.
    static ProgressTimer* createBar(Sprite* sprite);
    bool initWithSprite(Sprite* sprite);

    /// The default is `Radial`, which fills clockwise from the top.
    void setType(Type type) { type_ = type; }
    Type getType() const { return type_; }
    /// From 0 to 100.
    void setPercentage(float percentage);
    float getPercentage() const { return percentage_; }
    /// As a fraction of the picture: the point from which a bar grows, or the centre of the circle for `Radial`.
    void setMidpoint(Point midpoint) { midpoint_ = midpoint; }
    /// How much a bar grows in width and in height: with (1, 0), only in width.
    void setBarChangeRate(Point rate) { changeRate_ = rate; }
    void setSprite(Sprite* sprite);
    Sprite* getSprite() const { return sprite_.get(); }

    void setColor(Color color) override { sprite_->setColor(color); }
    Color getColor() const override { return sprite_->getColor(); }
    void setOpacity(std::uint8_t opacity) override { sprite_->setOpacity(opacity); }
    std::uint8_t getOpacity() const override { return sprite_->getOpacity(); }

    void draw(DrawList& list, const Transform& world) override;

private:
    void drawBar(DrawList& list, const Transform& world) const;
    void drawSweep(DrawList& list, const Transform& world) const;

    Ref<Sprite> sprite_;
    Type type_ = Type::Radial;
    float percentage_ = 0;
    Point midpoint_{0.5f, 0.5f};
    Point changeRate_{1, 1};
};

struct Percentage {
    using Subject = ProgressTimer;
    using Value = float;
    static Value get(const ProgressTimer& timer) { return timer.getPercentage(); }
    static void set(ProgressTimer& timer, Value percentage) { timer.setPercentage(percentage); }
};

/// Changes a progress timer's percentage evenly to a new one.
using ProgressTo = ChangeTo<Percentage>;

}  // namespace engine
