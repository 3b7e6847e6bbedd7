#pragma once

#include "engine/actions/Fades.h"

/// Removes the node from its parent, as the last step of a sequence. The node's other actions pause until it is added
/// again.
class RZRemove : public engine::FiniteAction {
public:
    static RZRemove* create() { return engine::autoreleased(new RZRemove); }
    RZRemove* clone() const override { return create(); }
    void update(float) override { target_->removeFromParent(false); }
};

/// Fades a node out. Its children don't fade with it, so they are hidden at once after about two thirds of the time.
class RZFadeOutRemove : public engine::FiniteAction {
public:
    using FiniteAction::FiniteAction;
    static RZFadeOutRemove* create(float duration) { return engine::autoreleased(new RZFadeOutRemove(duration)); }
    RZFadeOutRemove* clone() const override { return engine::autoreleased(new RZFadeOutRemove(*this)); }
    engine::FadeIn* reverse() const override { return engine::FadeIn::create(duration_); }
    void update(float fraction) override {
        auto* picture = dynamic_cast<engine::Tintable*>(target_);
        if (!picture) return;
        picture->setOpacity(static_cast<std::uint8_t>((1 - fraction) * 255));
        if (picture->getOpacity() > 79) return;
        for (const auto& child : target_->getChildren()) child->setVisible(false);
    }
};

/// Sets the node's z-order to a fixed value.
class RZZorderTo : public engine::FiniteAction {
public:
    explicit RZZorderTo(int z) : z_(z) {}
    static RZZorderTo* create(int z) { return engine::autoreleased(new RZZorderTo(z)); }
    RZZorderTo* clone() const override { return create(z_); }
    void update(float) override { target_->setZOrder(z_); }

private:
    int z_;
};

/// Sets the node's z-order from its position, so that a node lower on the screen is drawn in front of a higher one.
class RZZorder : public engine::FiniteAction {
public:
    static RZZorder* create() { return engine::autoreleased(new RZZorder); }
    RZZorder* clone() const override { return create(); }
    void update(float) override { target_->setZOrder(static_cast<int>(900 - target_->getPositionY())); }
};
