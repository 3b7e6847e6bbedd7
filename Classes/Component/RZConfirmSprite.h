#pragma once

#include "engine/drawing/Sprite.h"

#include <functional>
#include <string>

/// A message with one button. Takes all touches until the player presses the button.
class RZConfirmSprite : public engine::Sprite {
public:
    /// `onConfirm` runs when the button is pressed.
    static RZConfirmSprite* create(const std::string& text, std::function<void()> onConfirm = {});
    /// Opens a message in the middle of the window, in front of everything else.
    static void show(const std::string& text, std::function<void()> onConfirm = {});
    /// Opens a message that the caller has created, for instance to close it later.
    static void show(RZConfirmSprite* box);

private:
    void doleave();

    std::function<void()> onConfirm_;
};
