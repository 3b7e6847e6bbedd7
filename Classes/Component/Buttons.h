#pragma once

#include "Component/PressAction.h"
#include "Component/RZControlButton.h"

#include <string>

/// The look of a button. Most buttons use the default frame, stretched to a multiple of its width:
///
///     createStrokeButton({.title = getLanguageText(Tip::Buy), .stretch = 2.5f}, {this, &RZShopLayer::touchAction})
///
/// A button with a picture of its own sets `frame`. The frames of the other states have the same name with an ending:
/// "_sel" while pressed, "_no" or "_en" while disabled. Set `pressedFrame` and `disabledFrame` only if they are named
/// differently. Without a frame for the pressed state, the normal frame stays; without one for the disabled state, the
/// button shows the pressed frame.
struct ButtonStyle {
    std::string frame = "btn_bg.png";
    std::string pressedFrame = "";
    std::string disabledFrame = "";
    std::string title = "";
    int fontSize = 40;
    float stretch = 1;
    engine::Size size = {};  ///< instead of `stretch`
    int functionId = 0;      ///< see RZControlButton
    /// a press spends something, or does what can't be undone; `disableWhileAsked` sets this for its button
    bool costs = false;
    RZUIArrowPostionEnum arrow = kUIArrowAbove;
};

/// Creates a button that the caller has to place.
RZControlButton* createStrokeButton(const ButtonStyle& style, const PressAction& action);
/// Like `createStrokeButton`, but the button gets touches even before popups do.
RZControlButton* createFrameButton(const ButtonStyle& style, const PressAction& action);
