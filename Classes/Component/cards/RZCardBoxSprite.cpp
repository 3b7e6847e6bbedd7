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

enum { kFrameZ = 20, kCoverZ, kPressedZ, kFocusZ };

constexpr float kSignScale = 0.38f;

/// Adds a hidden node that covers the whole box.
template <class Thing>
Thing* addOver(engine::Node* box, Thing* thing, int z) {
    thing->setPosition(box->getContentSize().width / 2, box->getContentSize().height / 2);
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
    auto* box = engine::createObject<RZCardBoxSprite>();
    box->initWithSpriteFrameName("head_bg.png");
    box->dataSource_ = card;
    box->addHead();
    box->selectedFrame_ = addFrame(box, "head_border.png", kFrameZ);
    box->mainFrame_ = addFrame(box, "head_border2.png", kFrameZ);
    box->disabledCover_ = addOver(box, createColorRect(box->getContentSize(), {50, 50, 50}, 180), kCoverZ);
    box->pressedCover_ = addOver(box, createColorRect(box->getContentSize(), {50, 0, 0}, 180), kPressedZ);
    return box;
}

void RZCardBoxSprite::addHead() {
    const RZCardUserData& card = *dataSource_;
    const Layout head(Layout(this).add(Sprite::create(card.getIcoName()), {0.5f, 0.5f}));
    // The positions of these signs depend on the size of the box's background, not on the size of the head.
    const float left = head.sizeOf("head_bg.png").width * 0.02f, bottom = head.fromWidth(left * 10);
    const auto* level = follow(head.text("", {left, bottom}, {.size = 25, .color = {255, 255, 0}, .anchor = {0, 0}}),
                               [card = dataSource_] { return "LV " + std::to_string(card->level); });
    const float aboveLevel = head.on(level, {0, 1}).y;
    head.picture(card.getCardRarityName(), {left, aboveLevel}, {0, 0})->setScale(kSignScale);
    auto* away = head.picture("gointo_battle.png", {1, aboveLevel}, {1, 0});
    away->setScale(kSignScale);
    follow(
        away, [card = dataSource_] { return card->getIsFighting(); }, &engine::Node::setVisible);
    head.add(RZStarSprite::create("star_normal.png", card.rank, card.rankMax), {0, 0.15f}, {0, 0})->setScale(0.6f);
}

void RZCardBoxSprite::setIsEnabled(bool covered) {
    setIsPressed(false);
    disabledCover_->setVisible(covered);
    refreshFocus();
}

void RZCardBoxSprite::setIsSelected(bool selected) {
    if (!getIsEnabled()) setUnenableIsSelected(selected);
}

void RZCardBoxSprite::setUnenableIsSelected(bool selected) {
    pressedCover_->setVisible(false);
    selectedFrame_->setVisible(selected);
    refreshFocus();
}

void RZCardBoxSprite::setIsPressed(bool pressed) {
    if (!getIsEnabled()) pressedCover_->setVisible(pressed);
}

void RZCardBoxSprite::setIsFocused(bool focused) {
    if (getIsEnabled()) return;
    isFocused_ = focused;
    refreshFocus();
}

void RZCardBoxSprite::refreshFocus() {
    const bool blinks = isFocused_ && !getIsSelected() && !getIsEnabled();
    if (blinks == (focusFrame_ && focusFrame_->isVisible())) return;
    if (!focusFrame_) focusFrame_ = addFrame(this, "head_border3.png", kFocusZ);
    focusFrame_->setVisible(blinks);
    focusFrame_->stopAllActions();
    if (!blinks) return;
    focusFrame_->runAction(engine::RepeatForever::create(engine::Sequence::create(
        FadeTo::create(0.5f, 255), DelayTime::create(0.25f), FadeTo::create(0.5f, 0), DelayTime::create(0.25f))));
}
