#pragma once

#include "Component/PressAction.h"
#include "Component/RZControlButton.h"

#include <string>

/// The settings of a new button. Most buttons use the default frame, stretched to a multiple of its width:
///
///     createStrokeButton({.title = getLanguageText(Tip::Confirm), .stretch = 3}, {this, &RZConfirmSprite::doleave})
///
/// A button with a picture of its own sets `frame`. The frames of the other states have the same name with an ending:
/// "_sel" while pressed, "_no" or "_en" while disabled. Set `pressedFrame` and `disabledFrame` only if these frames
/// have other names. If there is no frame for the pressed state, the button keeps its normal frame. If there is none
/// for the disabled state, it shows the pressed frame.
struct ButtonStyle {
    std::string frame = "btn_bg.png";
    std::string pressedFrame = "";
    std::string disabledFrame = "";
    std::string title = "";
    int fontSize = 40;
    float stretch = 1;
    engine::Size size = {};  ///< the button's size; replaces `stretch` if it is set
    int functionId = 0;      ///< the game function that the button opens, see RZControlButton; 0 for none
    /// whether a press spends something or can't be undone; not needed for buttons with `disableWhileAsked`, which sets
    /// it
    bool costs = false;
    RZUIArrowPostionEnum arrow = kUIArrowAbove;
};

/// Creates a button that the caller has to place.
RZControlButton* createStrokeButton(const ButtonStyle& style, const PressAction& action);
