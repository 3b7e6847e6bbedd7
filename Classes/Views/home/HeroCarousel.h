#pragma once

#include "Component/cards/RZTeamCardSprite.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <vector>

/// The player's heroes on the main hub, one at a time. The next one comes by itself, or when a finger pushes the card
/// aside. Its owner hands it the touches.
class HeroCarousel : public engine::Node, public engine::TouchDelegate {
public:
    /// Cards slide as far as `way`. `held` gets the one on which a finger has rested.
    static HeroCarousel* create(float way, std::function<void(RZCardUserData* card)> held);
    bool init(float way, std::function<void(RZCardUserData* card)> held);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }
    engine::Node* touchNode() override { return this; }

private:
    /// The next card comes from the left, or the one before it from the right.
    void slide(bool forward);

    std::vector<engine::Ref<RZTeamCardSprite>> cards_;
    std::size_t current_ = 0;
    bool isSliding_ = false;
    float way_ = 0;
    std::function<void(RZCardUserData* card)> held_;
};
