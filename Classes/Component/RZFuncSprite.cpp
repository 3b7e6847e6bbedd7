/*
 * Makes a menu item from a single picture, using a lighter rendering of it as the second one, and
 * writes the message count on a badge. The two functions at the end copy the state of a game
 * function into a control once, so they must be called again when that state changes.
 */
#include "Component/RZFuncSprite.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "UserData/Functions.h"

using engine::Sprite;

RZFuncSprite* RZFuncSprite::createWithData(const std::string& frame, Handler onPressed, int msgCount) {
    Sprite* picture = Sprite::createWithSpriteFrameName(frame);
    auto* made =
        engine::createObject<RZFuncSprite>(picture, renderToSprite(picture, Shade::Lighter), std::move(onPressed));
    made->msgCount_ = msgCount;
    const Layout badge(Layout(made).picture("msg_count.png", {1, 1}, {0.8f, 0.8f}));
    badge.text(std::to_string(msgCount), {0.5f, 0.5f}, {.size = 18, .color = engine::kWhite});
    return made;
}

void setMenuItemStatus(engine::MenuItem& item, int functionId) {
    item.setEnabled(RZ::functions().getFunctionStatus(functionId));
}

void setControlButtonStatus(engine::ControlButton& button, int functionId) {
    button.setEnabled(RZ::functions().getFunctionStatus(functionId));
}
