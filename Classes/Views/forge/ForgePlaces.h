#pragma once

#include "Views/forge/ForgeChoice.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

/// Shows the chosen cards and gems: on a ring, on two bases or in rows. Also plays the animation of the work. The page
/// owns this node and the choice; the choice must outlive the node.
class ForgePlaces : public engine::Node {
public:
    /// Called when the player taps a card or gem that stands here.
    using OnTapped = std::function<void(const std::string& key)>;

    /// `size` is that of the page. `stage` is the centre of the ring, or the middle of the first row's lower edge.
    static ForgePlaces* create(engine::Size size, engine::Point stage, const ForgeChoice& choice, OnTapped onTapped);

    /// To be called after every change of the choice.
    virtual void show() = 0;
    /// Plays the animation of successful work, in which the chosen things leave. `result` is the card that came out of
    /// the work, or null. `onEnd` must clear the choice, unless a reincarnation goes on: its cards stay.
    virtual void play(engine::ColorLayer* veil, RZCardUserData* result, std::function<void()> onEnd) = 0;

protected:
    ForgePlaces(const ForgeChoice& choice, OnTapped onTapped) : choice_(choice), onTapped_(std::move(onTapped)) {}
    static engine::Sprite* createPicture(const ForgeChoice::Thing& thing);

    const ForgeChoice& choice_;
    const OnTapped onTapped_;
};
