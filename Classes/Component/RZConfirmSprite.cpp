/*
 * Puts a message box over the running scene and calls back once its button is pressed. `create`
 * builds the box around a touch layer that shields the page, `show` centres it and adds it to the
 * scene, and `doleave` takes it down before the callback runs.
 */
#include "Component/RZConfirmSprite.h"

#include "Component/Buttons.h"
#include "Component/DrawingOrders.h"
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

RZConfirmSprite* RZConfirmSprite::create(const std::string& text, std::function<void()> onConfirm) {
    auto* made = engine::createObject<RZConfirmSprite>();
    made->initWithFile(getResourcePath("uipng/confirm_dialog_bg.png"));
    made->onConfirm_ = std::move(onConfirm);

    auto* shield = engine::Layer::create();
    shield->setTouchEnabled(true);
    made->addChild(shield);

    const Layout box(made);
    // The text ends above the button.
    box.text(text, {0.5f, 0.5f},
             {.size = 40, .color = {60, 37, 14}, .box = {0.8f, 0.44f}, .vertical = engine::VerticalAlignment::Center});
    auto* button =
        createStrokeButton({.title = getLanguageText(Tip::Confirm), .stretch = 3}, {made, &RZConfirmSprite::doleave});
    box.add(button, {0.5f, 0.2f});
    return made;
}

void RZConfirmSprite::show(const std::string& text, std::function<void()> onConfirm) {
    show(create(text, std::move(onConfirm)));
}

void RZConfirmSprite::show(RZConfirmSprite* box) {
    auto& director = engine::Director::shared();
    // Without a running scene the box is not added, so its callback won't run either.
    if (!director.getRunningScene()) return;
    const engine::Size window = director.getWinSize();
    box->setPosition(window.width / 2, window.height / 2);
    director.getRunningScene()->addChild(box, kMessageOrder);
    // A finger that is already down could otherwise finish its press on a button under the box.
    director.touchDispatcher().cancelTouches();
}

void RZConfirmSprite::doleave() {
    // The scene may hold the last reference, and `onConfirm_` is still needed after the removal.
    const engine::Ref<RZConfirmSprite> keeper(this);
    removeFromParent();
    engine::Director::shared().touchDispatcher().noteChange();
    // The callback is moved out of the member first, so a second call finds it empty and it runs
    // at most once.
    if (const auto onConfirm = std::exchange(onConfirm_, nullptr)) onConfirm();
}
