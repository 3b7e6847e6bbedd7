#pragma once

#include "Views/framework/RZBaseLayer.h"

/// A popup on the small panel, in the middle of the window.
class SmallPopup : public RZBaseLayer {
public:
    explicit SmallPopup(int titleTip) : titleTip_(titleTip) {}
    bool init() override;

private:
    const int titleTip_;
};
