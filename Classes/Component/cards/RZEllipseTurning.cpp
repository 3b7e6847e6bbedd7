// The part of RZEllipseSprite that turns the ring, by the player's finger and in animations.

#include "Component/cards/CardMerge.h"
#include "Component/cards/RZEllipseSprite.h"
#include "Utils/Scales.h"
#include "Utils/Time.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using engine::Point;
using engine::Ref;
using engine::Touch;

namespace {

enum { kCoastTag = 1, kRollTag };

constexpr float kTick = 0.05f;

// After a flick, the ring turns on for `kCoastTicks` ticks. `kTurnsPerSpeed` converts the finger's speed, in points per
// tenth of a second, to turns per tick; `kFastest` is the upper limit.
constexpr int kCoastTicks = 16;
constexpr float kTurnsPerSpeed = 1 / 280.0f / 15;
constexpr float kFastest = 0.5f / 15;

/// How many turns an automatic roll has made after `ticks`. The roll speeds up until it makes a tenth of a turn in each
/// tick.
float turnsOfRoll(float ticks) {
    constexpr float kStart = 0.01f, kGain = 0.005f, kTicksOfGain = 18;
    const float gaining = std::min(ticks, kTicksOfGain);
    return kStart * gaining + kGain * gaining * (gaining + 1) / 2 + (kStart + kGain * kTicksOfGain) * (ticks - gaining);
}

/// How much of the finger's movement exceeds the distance that still counts as a tap, as a fraction of the movement.
float beyondSlack(const Touch& touch) {
    const Point way = touch.getLocation() - touch.getStartLocation();
    return std::max(1 - engine::tapSlack() / std::hypot(way.x, way.y), 0.0f);
}

}  // namespace

struct RZEllipseSprite::Turn {
    using Subject = RZEllipseSprite;
    using Value = float;
    static Value get(const RZEllipseSprite& ring) { return ring.totalTurn_; }
    static void set(RZEllipseSprite& ring, Value turned) { ring.turn(turned - ring.totalTurn_); }
};

/// Lets an engine action play the automatic roll: the action counts the ticks, and `turnsOfRoll` says how far the ring
/// has turned by then.
struct RZEllipseSprite::Roll {
    using Subject = RZEllipseSprite;
    using Value = float;
    static Value get(const RZEllipseSprite&) { return 0; }
    static void set(RZEllipseSprite& ring, Value ticks) {
        ring.turn(turnsOfRoll(ticks) - turnsOfRoll(ring.rollTicks_));
        ring.rollTicks_ = ticks;
    }
};

void RZEllipseSprite::turn(float amount) {
    totalTurn_ += amount;
    for (const auto& card : cards_) card->roundWithRound(amount);
}

void RZEllipseSprite::startRoll(engine::Action* roll) {
    letGo();
    stopActionByTag(kCoastTag);
    stopActionByTag(kRollTag);
    roll->setTag(kRollTag);
    runAction(roll);
}

void RZEllipseSprite::autoRolling(int quarterSeconds) {
    const auto ticks = static_cast<float>(5 * quarterSeconds + 1);
    const float seconds = ticks * kTick;
    auto* hole = engine::ParticleSystem::create("particle/blackhole.plist");
    hole->setTexture(engine::TextureCache::shared().addImage("particle/blackbluetexture.png"));
    hole->setPosition(ring_.center);
    hole->setScale(1.2f * getResourceScale());
    hole->setAutoRemoveOnFinish(true);
    hole->runAction(engine::Sequence::create(engine::DelayTime::create(seconds),
                                             engine::CallFunc::create([hole] { hole->stopSystem(); })));
    addChild(hole, 1000);
    rollTicks_ = 0;
    startRoll(engine::Sequence::create(engine::ChangeTo<Roll>::create(seconds, ticks),
                                       engine::CallFunc::create([this] { endShow(); })));
}

void RZEllipseSprite::manualRolling(float amount) {
    if (touchedCard_ || getIsAutoRolling()) return;
    startRoll(engine::EaseInOut::create(engine::ChangeBy<Turn>::create(amount * 10, amount * 2.5f), 2));
}

bool RZEllipseSprite::getIsAutoRolling() const {
    return getActionByTag(kRollTag) != nullptr;
}

void RZEllipseSprite::endShow() {
    if (const auto onEnd = std::exchange(onEnd_, nullptr)) onEnd();
}

void RZEllipseSprite::elfsFlying() {
    playCardMerge(cards_, centerCard_.get(), mergeEffect_, viewType_, whileAlive(this, [this] {
                      const auto burnt = std::exchange(cards_, {noneCard_});
                      const Ref<RZSelCard> center = std::exchange(centerCard_, nullptr);
                      noneCard_->setVisible(true);
                      endShow();
                      // The pictures are removed only after `endShow`, because its callback may still use them.
                      for (const auto& card : burnt) {
                          if (card != noneCard_) card->removeFromParent();
                      }
                      if (center) center->removeFromParent();
                  }));
}

// --- Touches.

void RZEllipseSprite::onExit() {
    letGo();
    Node::onExit();
}

RZSelCard* RZEllipseSprite::cardUnder(Point location) const {
    const auto& children = getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        auto* card = dynamic_cast<RZSelCard*>(child->get());
        if (card && card->isVisible() && card->containsPoint(location)) return card;
    }
    return nullptr;
}

bool RZEllipseSprite::onTouchBegan(Touch& touch) {
    if (getIsAutoRolling()) return false;
    const Point location = touch.getLocation();
    stopActionByTag(kCoastTag);
    const Ref<RZSelCard> card(cardUnder(location));
    if (!card) return false;
    // The first finger turns the ring; if it only rests there, another finger can take over. Other fingers may tap
    // cards until the ring is turned.
    if (engine::Director::shared().touchDispatcher().givesWay(touchSerial_, touch)) touchSerial_ = 0;
    if (touchSerial_ != 0) return !isDragged_ && pressed_.begin(touch, card);
    pressed_.begin(touch, card);
    touchedCard_ = card;
    touchSerial_ = touch.serial();
    touchedAt_ = getTimeMillis();
    isDragged_ = false;
    finger_ = convertToNodeSpace(location);
    grip_ = touchedCard_->getPosition();
    swing_ = {};
    // The second tap of a double tap may turn the ring, but must not choose the card that is now under the finger.
    if (!touch.tryPress()) pressed_.end(touch);
    return true;
}

void RZEllipseSprite::onTouchMoved(Touch& touch) {
    if (touch.serial() != touchSerial_ || (!isDragged_ && !touch.hasMoved())) return;
    const bool isFirst = !std::exchange(isDragged_, true);
    if (isFirst) pressed_.clear();
    // A drag that began on the card in the middle doesn't turn the ring.
    if (touchedCard_ == centerCard_) return;
    const Point finger = convertToNodeSpace(touch.getLocation());
    Point way = finger - finger_;
    finger_ = finger;
    // The first part of the movement still counts as a tap and doesn't turn the ring, so the first step is shortened.
    if (isFirst) way = way * beyondSlack(touch);
    // Only the movement since the finger last changed direction decides how fast the ring turns on after the flick.
    const bool hasTurnedBack = way.x * swing_.x < 0 || way.y * swing_.y < 0;
    swing_ = hasTurnedBack ? way : swing_ + way;
    grip_ = grip_ + way;
    const float amount = turnFor(way);
    if (amount != 0) isBackwards_ = amount < 0;
    turn(amount);
}

float RZEllipseSprite::turnFor(Point way) const {
    const float wholeTurn = 2 * std::numbers::pi_v<float>;
    const Point fromCenter = grip_ - ring_.center;
    const bool isAside = std::abs(fromCenter.x) > (ring_.radiusX - touchedCard_->getContentSize().width) / 2;
    if (isAside && 2 * std::abs(way.y) > std::abs(way.x)) {
        return (fromCenter.x > 0 ? -way.y : way.y) / (wholeTurn * ring_.radiusY);
    }
    return (fromCenter.y > 0 ? way.x : -way.x) / (wholeTurn * ring_.radiusX);
}

void RZEllipseSprite::coast() {
    const float way = std::max(std::abs(swing_.x), std::abs(swing_.y)) / getResourceScale();
    const float tenths = std::max(static_cast<float>(getTimeMillis() - touchedAt_) / 100, 0.01f);
    const float speed = std::min(way / tenths * kTurnsPerSpeed, kFastest);
    auto* turning = engine::ChangeBy<Turn>::create(kCoastTicks * kTick, (isBackwards_ ? -speed : speed) * kCoastTicks);
    turning->setTag(kCoastTag);
    runAction(turning);
}

void RZEllipseSprite::letGo() {
    pressed_.clear();
    touchSerial_ = 0;
    touchedCard_ = nullptr;
}

void RZEllipseSprite::onTouchEnded(Touch& touch) {
    const Ref<RZEllipseSprite> keeper(this);
    const auto pressed = pressed_.end(touch);
    if (touch.serial() == touchSerial_) {
        touchSerial_ = 0;
        touchedCard_ = nullptr;
        if (isDragged_) return coast();
    }
    if (!pressed || *pressed == noneCard_ || touch.hasMoved()) return;
    const Ref<RZSelCard>& card = *pressed;
    const bool isCenter = card == centerCard_;
    if (isCenter && canSelect_) centerRemoveObject();
    if (const auto select = select_) select(isCenter ? nullptr : card.get());
}

void RZEllipseSprite::onTouchCancelled(Touch& touch) {
    if (touch.serial() == touchSerial_) return letGo();
    pressed_.end(touch);
}
