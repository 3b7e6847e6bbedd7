#pragma once

#include "Component/cards/RZTeamCardSprite.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <vector>

/// Shows up to twelve of the player's heroes on the main hub, one at a time. The next hero slides in after some
/// seconds, or when the player pushes the card aside.
class HeroCarousel : public engine::Node, public engine::TouchDelegate {
public:
    /// `way`: how far cards slide. `onHeld` is called when a finger has rested on a card for a while.
    static HeroCarousel* create(float way, std::function<void(RZCardUserData* card)> onHeld);
    bool init(float way, std::function<void(RZCardUserData* card)> onHeld);

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return containsPoint(location); }
    bool followsOneFinger() const override { return true; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    /// Forward, the next card comes from the left; backward, the previous one from the right.
    void slide(bool forward);

    std::vector<engine::Ref<RZTeamCardSprite>> cards_;
    std::size_t current_ = 0;
    bool isSliding_ = false;
    float way_ = 0;
    std::function<void(RZCardUserData* card)> onHeld_;
};
