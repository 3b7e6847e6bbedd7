/*
 * Turns the server's refusals into texts and shows them as a box, a rising text or a panel that
 * vanishes. The methods that take an error unit get their text from
 * `getErrorMessageWithErrorUnit`, which also logs it. A lack of union dollars in
 * `ShowErrorMessageUnit` is the exception: it opens the recharge before a text is made.
 */
#include "Views/dialogs/RZTipHelper.h"

#include "Component/DrawingOrders.h"
#include "Component/FloatingText.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Data/Tips.h"
#include "Utils/RZAction.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"

std::string RZTipHelper::getErrorMessageWithErrorUnit(const RZ::ErrorOperationUnit& unit) {
    std::string text;
    fillPlaceholders(text, getCfgText(unit.errorID), unit.replaceChars);
    // Catches an error without a configured text, so callers get a readable sentence instead of an
    // empty string.
    if (text.empty()) text = "没有成功，请稍后再试。";
    engine::log("RZ ERROR: %s", text.c_str());
    return text;
}

void RZTipHelper::confirm(const RZ::ErrorOperationUnit& unit) {
    RZConfirmSprite::show(getErrorMessageWithErrorUnit(unit));
}

void RZTipHelper::rise(const RZ::ErrorOperationUnit& unit, engine::Node* parent) {
    showFloatingText(getErrorMessageWithErrorUnit(unit), parent);
}

void RZTipHelper::ShowErrorMessageUnit(const RZ::ErrorOperationUnit& unit, engine::Node* parent) {
    if (unit.errorID == Tip::UnionDollersShort) {
        engine::log("联盟币不足警告.");
        LoadingLayer::showLayer(commonScreens().recharge(), parent);
        return;
    }
    warning(getErrorMessageWithErrorUnit(unit), parent);
}

void RZTipHelper::warning(const std::string& text, engine::Node* parent) {
    using namespace engine;
    // Without a parent, the text is dropped silently. The server's reasons have been logged by
    // then.
    if (!parent || text.empty()) return;
    Sprite* panel = Sprite::create(getResourcePath("uipng/dialog_bg.png"));
    Layout(panel).text(text, {0.5f, 0.5f},
                       {.size = 40,
                        .color = {255, 0, 0},
                        .box = {0.8f, 0.7f},
                        .horizontal = HorizontalAlignment::Left,
                        .vertical = VerticalAlignment::Center});
    panel->setScale(0.5f);
    panel->setOpacity(0);
    Layout(parent).add(panel, {0.5f, 0.5f})->setZOrder(kMessageOrder);
    // The panel grows from half size while it fades in. Both start together, so the longer one
    // counts: 0.7 seconds, then 1.5 seconds of rest, and the panel goes after 2.2 seconds.
    panel->runAction(Sequence::create(Spawn::create(ScaleTo::create(0.7f, 1), FadeIn::create(0.5f)),
                                      DelayTime::create(1.5f), RZRemove::create()));
}

void showErrorText(const std::string& text, engine::Node* parent) {
    if (text.empty()) return;
    RZTipHelper::warning(text, parent);
    // `warning` itself doesn't log, so texts that don't come from an error unit are logged here.
    engine::log("RZ ERROR: %s", text.c_str());
}
