#pragma once

#include "Component/PressAction.h"
#include "Component/RZControlButton.h"

#include <string>

/// How a button looks. Nearly all are the usual one, so many times as wide as its picture:
///
///     createStrokeButton({.title = getLanguageText(Tip::Buy), .stretch = 2.5f}, {this, &RZShopLayer::touchAction})
///
/// One with a picture of its own names the frame. Its other states have frames of the same name and an ending: "_sel"
/// while it is pressed, "_no" or "_en" while it is disabled. Only frames that don't go by this are named here; a state
/// without a frame looks like the one before it.
struct ButtonStyle {
    std::string frame = "btn_bg.png";
    std::string pressedFrame = "";
    std::string disabledFrame = "";
    std::string title = "";
    int fontSize = 40;
    float stretch = 1;
    engine::Size size = {};  ///< instead of `stretch`
    int functionId = 0;      ///< see RZControlButton
    bool costs = false;      ///< a press spends or settles something: the same. `closeWhileAsked` says it by itself
    RZUIArrowPostionEnum arrow = kUIArrowAbove;
};

/// The caller places the button.
RZControlButton* createStrokeButton(const ButtonStyle& style, const PressAction& action);
/// The same before all popups: it takes its touches by itself, whatever is open.
RZControlButton* createFrameButton(const ButtonStyle& style, const PressAction& action);
