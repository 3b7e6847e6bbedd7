#pragma once

#include "engine/drawing/Sprite.h"

#include <functional>
#include <string>

/// A message with one button. Nothing else can be touched until the player has pressed it.
class RZConfirmSprite : public engine::Sprite {
public:
    /// `onConfirm` runs when the button is pressed.
    static RZConfirmSprite* create(const std::string& text, std::function<void()> onConfirm = {});
    /// Opens one in the middle of the window, above whatever shows.
    static void show(const std::string& text, std::function<void()> onConfirm = {});
    /// The same for one that may close by itself.
    static void show(RZConfirmSprite* box);

private:
    void doleave();

    std::function<void()> onConfirm_;
};
