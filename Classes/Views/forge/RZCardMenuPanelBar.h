#pragma once

#include "Component/PressAction.h"
#include "Component/RZControlButton.h"
#include "Component/TouchShield.h"
#include "Views/forge/Openers.h"

#include <functional>
#include <vector>

/// The id of the game function that unlocks a mode; -1 for a mode that is always open.
int getModeFunction(CardMakeTypeEnum mode);

/// The forge's modes, a button for each, on a bar that slides in from the right edge of the window. Folded, only its
/// left end with the handle shows. A touch beside the open bar folds it.
class RZCardMenuPanelBar : public TouchShield {
public:
    /// Returns what the button of a mode does.
    using ActionFor = std::function<PressAction(CardMakeTypeEnum mode)>;

    /// The bar starts folded, for a window of this width. The button of the current mode is disabled, except for the
    /// mode of the fragments, whose button loads them again.
    static RZCardMenuPanelBar* create(float windowWidth, CardMakeTypeEnum current, const ActionFor& actionFor);
    bool init(float windowWidth, CardMakeTypeEnum current, const ActionFor& actionFor);

    /// Opens or folds the bar.
    void showMenu();
    bool isOpened() const { return isOpened_; }

    /// While disabled, the handle doesn't open the bar. It still folds an open one. No page disables the bar yet.
    void setEnabled(bool enabled) { isEnabled_ = enabled; }
    bool isEnabled() const { return isEnabled_; }
    /// Hides the arrows with which missions point to modes. No page does this yet.
    void clearUIArrow();

    /// Receives only touches that no enabled button takes. A touch on the disabled button of a mode opens or folds the
    /// bar.
    bool onTouchBegan(engine::Touch& touch) override;

private:
    bool isOpened_ = false;
    bool isEnabled_ = true;
    float foldedX_ = 0;
    float slide_ = 0;
    engine::Ref<RZControlButton> handle_;
    std::vector<engine::Ref<RZControlButton>> modes_;
};
