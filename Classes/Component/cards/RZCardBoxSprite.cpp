/*
 * Draws a card's head with its signs, and lays hidden frames and covers over it that stand for the
 * states of the box. Whether a box is selected, main, disabled or pressed isn't stored separately:
 * the visibility of the matching node is the state, and the getters read it from there. Only the
 * wish for focus has a field, because the blinking frame also depends on the selection and the
 * disabled cover. Changes to any of these three therefore end in `refreshFocus`, which works out
 * whether the frame blinks.
 */
#include "Component/cards/RZCardBoxSprite.h"

#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZStarSprite.h"
#include "engine/actions/Actions.h"

using engine::DelayTime;
using engine::FadeTo;
using engine::NineSliceSprite;
using engine::Sprite;

namespace {

// Drawing order from bottom to top: the frames of a selected and a main card share a level, both
// covers lie over them, and the blinking frame lies over everything else.
enum { kFrameZ = 20, kCoverZ, kPressedZ, kFocusZ };

constexpr float kSignScale = 0.38f;

/// Adds a hidden node that covers the whole box.
template <class Thing>
Thing* addOver(engine::Node* box, Thing* thing, int z) {
    thing->setPosition(box->getContentSize().width / 2, box->getContentSize().height / 2);
    // Since visibility is the state, a new box starts out enabled and neither selected, main nor
    // pressed.
    thing->setVisible(false);
    box->addChild(thing, z);
    return thing;
}

NineSliceSprite* addFrame(engine::Node* box, const std::string& frame, int z) {
    auto* made = NineSliceSprite::createWithSpriteFrameName(frame);
    made->setPreferredSize(box->getContentSize());
    return addOver(box, made, z);
}

}  // namespace

RZCardBoxSprite* RZCardBoxSprite::create(RZCardUserData* card) {
    auto* box = create(card->getIcoName(), card->getCardRarityName(), card->level, card->rank, card->rankMax);
    box->dataSource_ = card;
    // Each getter captures its own reference to the record, so it doesn't depend on the box's
    // member or on the raw pointer passed in.
    follow(
        box, [card = box->dataSource_] { return card->level; }, &RZCardBoxSprite::setLevel);
    follow(
        box->awaySign_.get(), [card = box->dataSource_] { return card->getIsFighting(); }, &engine::Node::setVisible);
    return box;
}

RZCardBoxSprite* RZCardBoxSprite::create(const std::string& picture, const std::string& rarityFrame, int level,
                                         int stars, int mostStars) {
    auto* box = engine::createObject<RZCardBoxSprite>();
    // Comes first, because the frames and covers below take their size and position from the box.
    box->initWithSpriteFrameName("head_bg.png");
    box->addHead(picture, rarityFrame, level, stars, mostStars);
    box->selectedFrame_ = addFrame(box, "head_border.png", kFrameZ);
    box->mainFrame_ = addFrame(box, "head_border2.png", kFrameZ);
    box->disabledCover_ = addOver(box, createColorRect(box->getContentSize(), {50, 50, 50}, 180), kCoverZ);
    box->pressedCover_ = addOver(box, createColorRect(box->getContentSize(), {50, 0, 0}, 180), kPressedZ);
    return box;
}

void RZCardBoxSprite::addHead(const std::string& picture, const std::string& rarityFrame, int level, int stars,
                              int mostStars) {
    const Layout head(Layout(this).add(Sprite::create(picture), {0.5f, 0.5f}));
    // The positions of these signs depend on the size of the box's background, not on the size of the head.
    const float left = head.sizeOf("head_bg.png").width * 0.02f, bottom = head.fromWidth(left * 10);
    // Starts empty, as `setLevel` writes the text. The label must exist before that call.
    level_ = head.text("", {left, bottom}, {.size = 25, .color = {255, 255, 0}, .anchor = {0, 0}});
    setLevel(level);
    // Measured after the level is set, so that the label already has its text. The signs stand on
    // its upper edge.
    const float aboveLevel = head.on(level_.get(), {0, 1}).y;
    head.picture(rarityFrame, {left, aboveLevel}, {0, 0})->setScale(kSignScale);
    awaySign_ = head.picture("gointo_battle.png", {1, aboveLevel}, {1, 0});
    awaySign_->setScale(kSignScale);
    head.add(RZStarSprite::create("star_normal.png", stars, mostStars), {0, 0.15f}, {0, 0})->setScale(0.6f);
}

void RZCardBoxSprite::setLevel(int level) {
    level_->setString("LV " + std::to_string(level));
}

void RZCardBoxSprite::setIsEnabled(bool covered) {
    // Must run before the cover is shown: `setIsPressed` ignores a disabled box, so the pressed
    // cover would otherwise stay. The selection is left as it is.
    setIsPressed(false);
    disabledCover_->setVisible(covered);
    refreshFocus();
}

void RZCardBoxSprite::setIsSelected(bool selected) {
    // `getIsEnabled` is true for a covered box, so this passes on the call only when the box can
    // be picked.
    if (!getIsEnabled()) setUnenableIsSelected(selected);
}

void RZCardBoxSprite::setUnenableIsSelected(bool selected) {
    // Hidden directly and not through `setIsPressed`, which would do nothing on a disabled box.
    pressedCover_->setVisible(false);
    selectedFrame_->setVisible(selected);
    refreshFocus();
}

void RZCardBoxSprite::setIsPressed(bool pressed) {
    if (!getIsEnabled()) pressedCover_->setVisible(pressed);
}

void RZCardBoxSprite::setIsFocused(bool focused) {
    // A disabled box ignores both true and false. It keeps its earlier wish for focus, and blinks
    // again once it is uncovered if that wish was true.
    if (getIsEnabled()) return;
    isFocused_ = focused;
    refreshFocus();
}

void RZCardBoxSprite::refreshFocus() {
    const bool blinks = isFocused_ && !getIsSelected() && !getIsEnabled();
    // Returns when nothing changes, so that a running blink isn't restarted. It also means that a
    // box that never blinks never creates the frame.
    if (blinks == (focusFrame_ && focusFrame_->isVisible())) return;
    if (!focusFrame_) focusFrame_ = addFrame(this, "head_border3.png", kFocusZ);
    focusFrame_->setVisible(blinks);
    // Ends the previous endless blink, which would otherwise go on beside the new one. One cycle
    // takes 0.5 + 0.25 + 0.5 + 0.25 = 1.5 seconds.
    focusFrame_->stopAllActions();
    if (!blinks) return;
    focusFrame_->runAction(engine::RepeatForever::create(engine::Sequence::create(
        FadeTo::create(0.5f, 255), DelayTime::create(0.25f), FadeTo::create(0.5f, 0), DelayTime::create(0.25f))));
}
