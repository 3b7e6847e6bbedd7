/*
 * Builds a screen with one centred label and closes it according to how it was opened. The opener
 * gives the name both to the loader and to the constructor, which keeps it for `init`.
 */
#include "Views/framework/PendingScreen.h"

#include "Utils/Fonts.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/home/Openers.h"
#include "engine/scene/Director.h"

LoadingData* PendingScreen::opener(const std::string& screen) {
    return LoadingData::create({.name = screen, .view = makeScreen<PendingScreen>(screen)});
}

bool PendingScreen::init() {
    if (!initnone()) return false;
    leaveAnimation_ = Leaving::AtOnce;
    // For example, the opener `LoadingShopData` shows "LoadingShopData would open here".
    auto* label = engine::Label::create(screen_ + " would open here", kTextFont, scaledFontSize(25));
    label->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    addChild(label, 1);
    return true;
}

void PendingScreen::onTouchEnded(engine::Touch&) {
    if (viewType_ == kShowViewLayer) doLeave(1);
    if (viewType_ == kShowViewPushScene) engine::Director::shared().popScene();
    if (viewType_ == kShowViewReplaceScene) LoadingLayer::replaceScene(LoadingMainData::create());
}
