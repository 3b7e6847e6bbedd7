#include "Component/cards/RZAnnounceSprite.h"

#include "Component/Layout.h"
#include "Component/TouchedItem.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"

using engine::DelayTime;
using engine::MoveBy;

namespace {

void addText(RZAnnounceSprite* panel, const RZAnnounceSprite::Text& text, float seconds) {
    Layout(panel).add(engine::Label::create(text.text, text.font, text.fontSize), {0, 0.5f}, {1, 0.5f});
    panel->scheduleOnce(
        "over", [panel](float) { panel->close(); }, seconds);
}

}  // namespace

RZAnnounceSprite* RZAnnounceSprite::createAnnounceWithFileFrameName(const std::string& frame, const Text& text,
                                                                    float seconds) {
    auto* panel = engine::createObject<RZAnnounceSprite>();
    panel->initWithSpriteFrameName(frame);
    addText(panel, text, seconds);
    return panel;
}

RZAnnounceSprite* RZAnnounceSprite::createAnnounceWithFile(const std::string& file, const Text& text, float seconds) {
    auto* panel = engine::createObject<RZAnnounceSprite>();
    panel->initWithFile(file);
    addText(panel, text, seconds);
    return panel;
}

void RZAnnounceSprite::open() {
    if (std::exchange(isOpen_, true)) return;
    const float width = getContentSize().width;
    // A little too far, and back.
    runAction(engine::Sequence::create(MoveBy::create(0.25f, -1.1f * width, 0), DelayTime::create(0.2f),
                                       MoveBy::create(0.15f, 0.1f * width, 0)));
}

void RZAnnounceSprite::close() {
    if (std::exchange(isOpen_, false)) runAction(MoveBy::create(0.25f, getContentSize().width, 0));
}

void RZAnnounceSprite::onEnter() {
    Sprite::onEnter();
    engine::Director::shared().touchDispatcher().addDelegate(this, 0, false);
}

void RZAnnounceSprite::onExit() {
    engine::Director::shared().touchDispatcher().removeDelegate(this);
    Sprite::onExit();
}

bool RZAnnounceSprite::onTouchBegan(engine::Touch& touch) {
    if (isTouchInside(this, touch)) close();
    return false;
}
