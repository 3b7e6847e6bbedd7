#pragma once

#include "Data/Tips.h"
#include "Views/framework/RZBaseLayer.h"

/// A popup on the small panel in the middle of the window, with a close button.
class SmallPopup : public RZBaseLayer {
public:
    explicit SmallPopup(int titleTip, engine::Color titleColor = engine::kWhite)
        : titleTip_(titleTip), titleColor_(titleColor) {}
    bool init() override {
        if (!initSmall(getLanguageText(titleTip_), titleColor_)) return false;
        addCloseButton();
        return true;
    }

private:
    const int titleTip_;
    const engine::Color titleColor_;
};
