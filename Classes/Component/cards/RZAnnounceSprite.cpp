/*
 * Slides a panel with a text in from the right by its own width, and out again after a time or on
 * a touch. The two create methods differ only in where the picture comes from; the picture must be
 * set before `addText`, which places the text by the panel's size. `open` and `close` share
 * `isOpen_`.
 */
#include "Component/cards/RZAnnounceSprite.h"

#include "engine/actions/Actions.h"

using engine::DelayTime;
using engine::MoveBy;

RZAnnounceSprite* RZAnnounceSprite::createAnnounceWithFileFrameName(const std::string& frame, const std::string& text,
                                                                    float seconds, Layout::TextLook look) {
    auto* panel = engine::createObject<RZAnnounceSprite>();
    panel->initWithSpriteFrameName(frame);
    panel->addText(text, seconds, look);
    return panel;
}

RZAnnounceSprite* RZAnnounceSprite::createAnnounceWithFile(const std::string& file, const std::string& text,
                                                           float seconds, Layout::TextLook look) {
    auto* panel = engine::createObject<RZAnnounceSprite>();
    panel->initWithFile(file);
    panel->addText(text, seconds, look);
    return panel;
}

void RZAnnounceSprite::addText(const std::string& text, float seconds, Layout::TextLook look) {
    // The text ends at the left edge of the panel and extends to the left of it.
    look.anchor = {1, 0.5f};
    Layout(this).text(text, {0, 0.5f}, look);
    // The timer is set at creation, not by `open`. If the panel is closed by then, `close` does
    // nothing.
    scheduleOnce(
        "over", [this](float) { close(); }, seconds);
}

void RZAnnounceSprite::open() {
    // The moves are relative, so a second `open` would push the panel further left. In sum they
    // move it by one width, which `close` takes back.
    if (std::exchange(isOpen_, true)) return;
    const float width = getContentSize().width;
    // Slides a little too far, and then back into place.
    runAction(engine::Sequence::create(MoveBy::create(0.25f, -1.1f * width, 0), DelayTime::create(0.2f),
                                       MoveBy::create(0.15f, 0.1f * width, 0)));
}

void RZAnnounceSprite::close() {
    if (std::exchange(isOpen_, false)) runAction(MoveBy::create(0.25f, getContentSize().width, 0));
}

bool RZAnnounceSprite::onTouchBegan(engine::Touch&) {
    close();
    // The touch isn't claimed, so it can still serve other nodes.
    return false;
}
