#pragma once

#include "Views/forge/ForgeChoice.h"
#include "engine/drawing/Sprite.h"
#include "engine/input/TouchDispatcher.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

/// Where the chosen cards and gems stand: on a ring, on two bases or in rows. Shows what the choice holds, and plays
/// what becomes of it. The page owns it, and the choice, which outlives it.
class ForgePlaces : public engine::Node, public engine::TouchDelegate {
public:
    /// The player taps something that stands here.
    using Tapped = std::function<void(const std::string& key)>;

    /// As large as the page. `stage` is the middle of the ring, or of the first row's foot.
    static ForgePlaces* create(engine::Size size, engine::Point stage, const ForgeChoice& choice, Tapped tapped);

    /// After every change of the choice.
    virtual void show() = 0;
    /// The work has succeeded. `result` is the card that came out of it, or null. What is chosen leaves; the choice is
    /// to be cleared in `atEnd`.
    virtual void play(engine::ColorLayer* veil, RZCardUserData* result, std::function<void()> atEnd) = 0;

    bool onTouchBegan(engine::Touch&) override { return false; }
    engine::Node* touchNode() override { return this; }

protected:
    ForgePlaces(const ForgeChoice& choice, Tapped tapped) : choice_(choice), tapped_(std::move(tapped)) {}
    static engine::Sprite* createPicture(const ForgeChoice::Thing& thing);

    const ForgeChoice& choice_;
    const Tapped tapped_;
};
