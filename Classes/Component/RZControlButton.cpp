/*
 * Extends the engine's button with combined enabling conditions, long presses, a count badge and a
 * mission arrow. `refreshEnabled` works out the enabled state from the last `setEnabled`, the
 * conditions and a short pause; changes of a condition lead back to it. Named timers double as
 * flags: whether one is scheduled is itself part of the state. The badge and the arrow are child
 * sprites that are created when first needed.
 */
#include "Component/RZControlButton.h"

#include "Component/Animations.h"
#include "Component/Follow.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "Utils/Resources.h"
#include "engine/base/Log.h"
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

// `kLongTouch` runs during a press until it counts as long. `kUnseen` runs while the button is
// paused. `kImpatient` marks a recent tap on a button that was disabled while it asked the server.
constexpr auto kLongTouch = "longTouch", kUnseen = "unseen", kImpatient = "impatient";

}  // namespace

RZControlButton* RZControlButton::create(engine::Label* title, NineSliceSprite* background, int functionId) {
    return engine::createObject<RZControlButton>(title, background, functionId);
}

bool RZControlButton::init(engine::Label* title, NineSliceSprite* background, int functionId) {
    if (!ControlButton::init(title, background)) return false;
    functionId_ = functionId;
    // Ids of 0 and below stand for no game function, so such a button gets neither the report nor
    // the condition.
    if (functionId <= 0) return true;
    addTarget([functionId](auto...) { RZ::functions().pressMissionFunctionStatus(functionId); },
              ControlEvent::TouchUpInside);
    enableWhile([this] { return isFunctionEnabled(); });
    return true;
}

bool RZControlButton::isFunctionEnabled() const {
    return functionId_ <= 0 || RZ::functions().getFunctionStatus(functionId_);
}

RZControlButton* RZControlButton::enableWhile(std::function<bool()> condition) {
    // The condition is needed twice: the list lets `refreshEnabled` check all of them together,
    // and `follow` notices when this one changes. The callback ignores the new value, because one
    // condition that holds isn't enough.
    conditions_.push_back(condition);
    return follow(this, std::move(condition), [](RZControlButton* button, bool) { button->refreshEnabled(); });
}

void RZControlButton::setEnabled(bool enabled) {
    isSwitchedOn_ = enabled;
    refreshEnabled();
}

void RZControlButton::refreshEnabled() {
    const bool isWanted = isSwitchedOn_ && std::ranges::all_of(conditions_, [](const auto& holds) { return holds(); });
    // The button could be enabled now, but the player tapped it a moment ago while it was
    // disabled. It pauses first, and is enabled when the pause ends.
    if (isWanted && isScheduled(kImpatient)) return disableForAMoment();
    ControlButton::setEnabled(isWanted && !isScheduled(kUnseen));
}

void RZControlButton::disableForAMoment() {
    // The mark must go before the pause starts. It lasts 1 second and the pause 0.75, so after a
    // tap at 0 and an answer at 0.1 the refresh at 0.85 would still find it and pause again.
    unschedule(kImpatient);
    // The refresh checks everything anew, so the button stays disabled if a condition has failed
    // in the meantime. It relies on the timer no longer counting as scheduled when its callback
    // runs.
    scheduleOnce(
        kUnseen, [this](float) { refreshEnabled(); }, 0.75f);
    ControlButton::setEnabled(false);
}

void RZControlButton::disableUntilSeen() {
    if (!isRunning()) return;
    engine::Director::shared().touchDispatcher().noteChange();
    disableForAMoment();
}

void RZControlButton::setAsksServer() {
    setCosts();
    asksServer_ = true;
}

void RZControlButton::setSelected(bool selected) {
    // `false` changes nothing here.
    if (selected) setEnabled(false);
}

void RZControlButton::setEnabledBG(const std::string& frame) {
    setBackgroundForState(NineSliceSprite::createWithSpriteFrameName(frame), ControlState::Disabled);
}

// --- Presses

bool RZControlButton::onTouchBegan(Touch& touch) {
    // Another touch during a press must not clear the long-press flag or restart its timer.
    if (isPressed()) return ControlButton::onTouchBegan(touch);
    if (!acceptsTouch(touch)) {
        // Taps during the pause itself are not marked, or an impatient player would prolong it
        // with each tap.
        if (asksServer_ && !isEnabled() && !isScheduled(kUnseen) && isTouchInside(touch)) markFor(kImpatient, 1);
        return false;
    }
    if (!touch.isMeant()) {
        engine::log("MISS pushedCount:1");
        // The touch is claimed without starting a press, so it triggers nothing here and isn't
        // offered to nodes behind the button.
        return true;
    }
    // The flag is reset when a press starts, not when it ends, so that a handler that runs on
    // release can still read it.
    isLongTouch_ = false;
    unschedule(kLongTouch);
    if (longTouchSeconds_ > 0)
        scheduleOnce(
            kLongTouch, [this](float) { isLongTouch_ = true; }, longTouchSeconds_);
    return ControlButton::onTouchBegan(touch);
}

void RZControlButton::onTouchMoved(Touch& touch) {
    if (isPressedBy(touch) && touch.hasMoved()) {
        cancelPress();
    } else {
        ControlButton::onTouchMoved(touch);
    }
}

void RZControlButton::onTouchEnded(Touch& touch) {
    // This comes before the base class handles the release, since the press is over afterwards.
    // With a limit of 0.5 seconds, a release after 0.3 stops the timer and the press stays a short
    // one.
    if (isPressedBy(touch)) unschedule(kLongTouch);
    ControlButton::onTouchEnded(touch);
}

// --- The badge with the count of new things

void RZControlButton::setNewCount(int count) {
    if (!number_) {
        // Without a badge there is nothing to hide, so buttons that never get a positive count
        // create no sprites.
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
    // The length of this text sets the scale: 7 and 42 are drawn at 0.7, 128 at 0.7 * 2 / 3, about
    // 0.47.
    const std::string digits = std::to_string(count);
    numberLabel_->setString(digits);
    // The badge is wide enough for two digits.
    numberLabel_->setScale(0.7f * std::min(1.0f, 2.0f / static_cast<float>(digits.size())));
}

void RZControlButton::setNumberAnchorPoint(Point anchor) {
    numberAnchor_ = anchor;
    if (number_) number_->setAnchorPoint(anchor);
}

// --- The arrow

void RZControlButton::initUIArrow() {
    if (functionId_ <= 0) return;
    // Being enabled is part of the watched value, so the arrow also goes away when the button is
    // disabled during a mission.
    follow(
        this, [this] { return isEnabled() && RZ::missions().getIsFunctionPointedTo(functionId_); },
        [](RZControlButton* button, bool isPointedTo) {
            if (button->isArrowPermanent_) return;
            if (!isPointedTo) return button->removeArrow();
            button->putUpArrow();
            // A new sprite starts visible. This applies a wish that `setIsUIArrowCond` may have
            // stored before the arrow existed.
            button->setIsUIArrowCond(button->isArrowVisible_);
        });
}

void RZControlButton::createUIArraw() {
    putUpArrow();
    // `putUpArrow` adds nothing while arrows are forbidden. If a mission's arrow is already there,
    // it is kept and becomes the permanent one.
    if (!arrow_) return;
    arrow_->setVisible(true);
    isArrowPermanent_ = true;
}

void RZControlButton::putUpArrow() {
    // The side is read only when an arrow is created, so a later change of side takes effect with
    // the next arrow.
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
            // The flipped arrow hangs by its top from the button's lower edge, and the negative
            // distance mirrors the movement of the case above.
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
    // `getUIArrowId` and `putUpArrow` take a null arrow to mean that there is none. With the
    // permanent mark cleared too, missions control the arrow again.
    arrow_ = nullptr;
    isArrowPermanent_ = false;
}
