#include "Views/framework/SmallPopup.h"

#include "Data/Tips.h"

bool SmallPopup::init() {
    if (!RZBaseLayer::init("scardbg.png", getLanguageText(titleTip_), true)) return false;
    background_->setAnchorPoint(0.5f, 0.5f);
    background_->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    // On the board of this panel.
    titleLabel_->setPositionY(background_->getContentSize().height * 0.845f);
    return true;
}
