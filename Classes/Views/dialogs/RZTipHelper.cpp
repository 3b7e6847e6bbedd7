#include "Views/dialogs/RZTipHelper.h"

#include "Component/FloatingText.h"
#include "Component/RZConfirmSprite.h"
#include "Data/Tips.h"
#include "Utils/Fonts.h"
#include "Utils/RZAction.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"

namespace {
constexpr int kCoinsShort = 110005;  // of the alliance: the player can buy some
}

std::string RZTipHelper::getErrorMessageWithErrorUnit(const RZ::ErrorOperationUnit& unit) {
    std::string text;
    return fillPlaceholders(text, getCfgText(unit.errorID), unit.replaceChars);
}

void RZTipHelper::confirm(const RZ::ErrorOperationUnit& unit) {
    RZConfirmSprite::show(getErrorMessageWithErrorUnit(unit));
}

void RZTipHelper::rise(const RZ::ErrorOperationUnit& unit, engine::Node* parent) {
    showFloatingText(getErrorMessageWithErrorUnit(unit), parent);
}

void RZTipHelper::ShowErrorMessageUnit(const RZ::ErrorOperationUnit& unit, engine::Node* parent) {
    if (unit.errorID == kCoinsShort) {
        LoadingLayer::showLayer(commonScreens().recharge(), parent);
        return;
    }
    showErrorText(getErrorMessageWithErrorUnit(unit), parent);
}

void RZTipHelper::warning(const std::string& text, engine::Node* parent) {
    using namespace engine;
    if (!parent) return;
    Sprite* panel = Sprite::create(getResourcePath("uipng/dialog_bg.png"));
    const Size size = panel->getContentSize(), place = parent->getContentSize();
    Label* label = Label::create(text, kTextFont, scaledFontSize(40), {size.width * 0.8f, size.height * 0.7f},
                                 HorizontalAlignment::Left, VerticalAlignment::Center);
    label->setColor({255, 0, 0});
    label->setPosition(size.width / 2, size.height / 2);
    panel->addChild(label, 10);
    panel->setPosition(place.width / 2, place.height / 2);
    panel->setScale(0.5f);
    parent->addChild(panel, 100);
    panel->runAction(Sequence::create(Spawn::create(ScaleTo::create(0.7f, 1), FadeIn::create(0.5f)),
                                      DelayTime::create(1.5f), RZRemove::create()));
}

void showErrorText(const std::string& text, engine::Node* parent) {
    if (text.empty()) return;
    RZTipHelper::warning(text, parent);
    engine::log("RZ ERROR: %s", text.c_str());
}
