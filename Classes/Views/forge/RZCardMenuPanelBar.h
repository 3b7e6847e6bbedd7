#pragma once

#include "Component/PressAction.h"
#include "Component/RZControlButton.h"
#include "Component/TouchShield.h"
#include "Views/forge/Openers.h"

#include <functional>
#include <vector>

/// The function that opens a mode to the player.
int getModeFunction(CardMakeTypeEnum mode);

/// The forge's modes, a button for each, on a bar that slides in from the right edge of the window. Folded, only its
/// handle shows. A touch beside it folds it.
class RZCardMenuPanelBar : public TouchShield {
public:
    /// Gives what a mode's button does.
    using ActionFor = std::function<PressAction(CardMakeTypeEnum mode)>;

    /// The button of the current mode can't be pressed, but for the fragments', which can be looked at anew. The bar
    /// places itself, folded, for a window of this width.
    static RZCardMenuPanelBar* create(float windowWidth, CardMakeTypeEnum current, const ActionFor& actionFor);
    bool init(float windowWidth, CardMakeTypeEnum current, const ActionFor& actionFor);

    /// Slides in, or back.
    void showMenu();
    bool isOpened() const { return isOpened_; }

    /// On a button that can't be pressed it folds the bar.
    bool onTouchBegan(engine::Touch& touch) override;

private:
    bool isOpened_ = false;
    float foldedX_ = 0;
    float slide_ = 0;
    engine::Ref<RZControlButton> handle_;
    std::vector<engine::Ref<RZControlButton>> modes_;
};
