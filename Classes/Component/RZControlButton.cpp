#include "Component/RZControlButton.h"

#include "Component/Animations.h"
#include "Component/Follow.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "Utils/Resources.h"
#include "engine/base/Log.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <utility>

using engine::BitmapLabel;
using engine::ControlEvent;
using engine::ControlState;
using engine::NineSliceSprite;
using engine::Point;
using engine::Size;
using engine::Sprite;
using engine::Touch;

namespace {

constexpr auto kRest = "rest";
constexpr float kRestSeconds = 0.5f;
constexpr auto kLongTouch = "longTouch";
constexpr auto kTappedOn = "tappedOn", kOpening = "opening", kHasCome = "hasCome", kHasOpened = "hasOpened",
               kTapsOn = "tapsOn";
constexpr float kSecondsToSee = 0.75f;
/// So long, a finger that is on its way can't stop any more.
constexpr float kReaction = 0.3f;
/// Between two taps of somebody who waits for an answer.
constexpr float kImpatience = 1;
/// Whoever has lost a tap and goes on means it, until he pauses for so long.
constexpr float kTappingOn = 2;

/// For so long, `isScheduled` tells that it is so.
void mark(engine::Node& button, const char* state, float seconds) {
    button.unschedule(state);
    button.scheduleOnce(
        state, [](float) {}, seconds);
}

bool standsOnList(const engine::Node& node) {
    const engine::Node* parent = node.getParent();
    return parent && (dynamic_cast<const engine::ScrollView*>(parent) || standsOnList(*parent));
}

}  // namespace

RZControlButton* RZControlButton::create(engine::Label* title, NineSliceSprite* background, int functionId) {
    return engine::createObject<RZControlButton>(title, background, functionId);
}

bool RZControlButton::init(engine::Label* title, NineSliceSprite* background, int functionId) {
    if (!ControlButton::init(title, background)) return false;
    functionId_ = functionId;
    if (functionId <= 0) return true;
    addTarget([functionId](auto...) { RZ::functions().pressMissionFunctionStatus(functionId); },
              ControlEvent::TouchUpInside);
    follow(
        this, [this] { return isFunctionEnabled(); }, [](RZControlButton* button, bool) { button->refreshEnabled(); });
    return true;
}

bool RZControlButton::isFunctionEnabled() const {
    return functionId_ <= 0 || RZ::functions().getFunctionStatus(functionId_);
}

void RZControlButton::setEnabled(bool enabled) {
    isWanted_ = enabled;
    refreshEnabled();
}

void RZControlButton::setOpenAgain(bool isOpen) {
    unschedule(kOpening);
    setEnabled(isOpen);
    mark(*this, std::exchange(asksServer_, true) ? kHasOpened : kHasCome, kReaction);
    if (isScheduled(kTappedOn)) openOnceSeen();
}

void RZControlButton::openOnceSeen() {
    if (!isWanted_) {
        // The question whose answer has brought it ends in a moment.
        return mark(*this, kTappedOn, kImpatience);
    }
    setEnabled(false);
    const auto open = [this](float) {
        setEnabled(true);
        mark(*this, kHasOpened, kReaction);
    };
    scheduleOnce(kOpening, open, kSecondsToSee);
}

void RZControlButton::setSelected(bool selected) {
    if (selected) setEnabled(false);
}

void RZControlButton::refreshEnabled() {
    ControlButton::setEnabled(isWanted_ && isFunctionEnabled());
}

void RZControlButton::setEnabledBG(const std::string& frame) {
    setBackgroundForState(NineSliceSprite::createWithSpriteFrameName(frame), ControlState::Disabled);
}

// --- Presses

bool RZControlButton::onTouchBegan(Touch& touch) {
    if (isPressed()) return ControlButton::onTouchBegan(touch);
    auto& touches = engine::Director::shared().touchDispatcher();
    const Point finger = touch.getLocation();
    const bool isAnothers = touches.isResting(finger, this);
    // Who taps on where he has pressed something still means that, and nothing that comes into its place.
    const auto tapOn = [&] { isAnothers ? touches.tapOn(finger, madeAfter_) : touches.rest(finger, this); };
    if (!acceptsTouch(touch)) {
        if (isEnabled() || !isTouchInside(touch)) return false;
        if (touches.isResting(finger, nullptr)) tapOn();
        mark(*this, kTappedOn, kImpatience);
        return false;
    }
    if (isScheduled(kRest) || isAnothers || isUnseen(finger)) {
        engine::log("MISS pushedCount:1");
        // Whoever empties a list from its top presses the next row's button in the same place.
        if (!isAnothers || !standsOnList(*this)) tapOn();
        return false;
    }
    mark(*this, kRest, kRestSeconds);
    touches.rest(finger, this);
    isLongTouch_ = false;
    unschedule(kLongTouch);
    if (longTouchSeconds_ > 0)
        scheduleOnce(
            kLongTouch, [this](float) { isLongTouch_ = true; }, longTouchSeconds_);
    return ControlButton::onTouchBegan(touch);
}

bool RZControlButton::isUnseen(Point finger) {
    const auto& touches = engine::Director::shared().touchDispatcher();
    if (touches.wasJustUncovered(finger)) return asksServer_ || standsOnList(*this);
    // Whoever empties a list means the next row, too.
    const bool isNew = (isScheduled(kHasOpened) && touches.wasJustTapped(*this)) ||
                       (isScheduled(kHasCome) && touches.wasJustTapped(*this, standsOnList(*this)));
    const bool tapsOn = isScheduled(kTapsOn);
    if (tapsOn || isNew) mark(*this, kTapsOn, kTappingOn);
    return isNew && !tapsOn;
}

void RZControlButton::onTouchMoved(Touch& touch) {
    if (isPressedBy(touch) && touch.hasMoved()) {
        cancelPress();
    } else {
        ControlButton::onTouchMoved(touch);
    }
}

void RZControlButton::onTouchEnded(Touch& touch) {
    if (isPressedBy(touch)) unschedule(kLongTouch);
    ControlButton::onTouchEnded(touch);
}

void RZControlButton::onExit() {
    // It would go on only when the page shows again, and cost its player a tap there.
    unschedule(kRest);
    ControlButton::onExit();
}

// --- The number

void RZControlButton::setNewCount(int count) {
    if (!number_) {
        if (count <= 0) return;
        number_ = Sprite::createWithSpriteFrameName("btn_count.png");
        number_->setAnchorPoint(numberAnchor_);
        const Size button = getContentSize(), size = number_->getContentSize();
        number_->setPosition(button.width, button.height);
        addChild(number_.get());
        numberLabel_ = BitmapLabel::create("", getResourcePath("fonts/arialblack.fnt"));
        numberLabel_->setAnchorPoint(0.5f, 0.5f);
        numberLabel_->setPosition(size.width / 2, size.height / 2);
        number_->addChild(numberLabel_.get());
    }
    number_->setVisible(count > 0);
    const std::string digits = std::to_string(count);
    numberLabel_->setString(digits);
    // Its picture has room for two.
    numberLabel_->setScale(0.7f * std::min(1.0f, 2.0f / static_cast<float>(digits.size())));
}

void RZControlButton::setNumberAnchorPoint(Point anchor) {
    numberAnchor_ = anchor;
    if (number_) number_->setAnchorPoint(anchor);
}

// --- The arrow

void RZControlButton::initUIArrow() {
    if (functionId_ <= 0) return;
    follow(
        this, [this] { return isEnabled() && RZ::missions().getIsFunctionPointedTo(functionId_); },
        [](RZControlButton* button, bool isPointedTo) {
            if (button->isArrowThePages_) return;
            if (!isPointedTo) return button->removeArrow();
            button->putUpArrow();
            button->setIsUIArrowCond(button->isArrowVisible_);
        });
}

void RZControlButton::createUIArraw() {
    putUpArrow();
    if (!arrow_) return;
    arrow_->setVisible(true);
    isArrowThePages_ = true;
}

void RZControlButton::putUpArrow() {
    if (arrow_ || !isArrowAllowed_) return;
    arrow_ = Sprite::createWithSpriteFrameName("arrow_down.png");
    addChild(arrow_.get());
    const Size button = getContentSize(), size = arrow_->getContentSize();
    switch (arrowSide_) {
        case kUIArrowAbove:
            arrow_->setAnchorPoint(0.5f, 0);
            arrow_->setPosition(button.width / 2, button.height);
            runBounceHint(arrow_.get(), size.height / 10);
            break;
        case kUIArrowBelow:
            arrow_->setFlipY(true);
            arrow_->setAnchorPoint(0.5f, 1);
            arrow_->setPosition(button.width / 2, 0);
            runBounceHint(arrow_.get(), -size.height / 10);
            break;
        case kUIArrowLeft:
            arrow_->setRotation(-90);
            arrow_->setPosition(-0.1f * button.width - size.width / 2, button.height / 2);
            runNudgeHint(arrow_.get(), size.width / 10);
            break;
        case kUIArrowRight:
            arrow_->setRotation(90);
            arrow_->setPosition(0.9f * button.width + size.width / 2, button.height / 2);
            runNudgeHint(arrow_.get(), -size.width / 10);
            break;
    }
}

void RZControlButton::setIsUIArrowCond(bool visible) {
    isArrowVisible_ = visible;
    if (arrow_) arrow_->setVisible(visible);
}

void RZControlButton::setEnableUIArraw(bool allowed) {
    isArrowAllowed_ = allowed;
    if (!allowed) removeArrow();
}

void RZControlButton::removeArrow() {
    if (arrow_) arrow_->removeFromParent();
    arrow_ = nullptr;
    isArrowThePages_ = false;
}
