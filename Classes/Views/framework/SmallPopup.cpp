/*
 * Gives the small panel its title and a close button.
 */
#include "Views/framework/SmallPopup.h"

#include "Data/Tips.h"

bool SmallPopup::init() {
    if (!initSmall(getLanguageText(titleTip_), titleColor_)) return false;
    addCloseButton();
    return true;
}
