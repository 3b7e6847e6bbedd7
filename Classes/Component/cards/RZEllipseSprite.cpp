#include "Component/cards/RZEllipseSprite.h"

#include "Component/TouchedItem.h"
#include "Component/cards/CardMerge.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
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
using engine::Sprite;
using engine::Touch;

namespace {

constexpr int kTouchPriority = -128;
enum { kCoastTag = 1, kRollTag };

constexpr float kTick = 0.05f;

// How a flicked ring goes on: so far in each tick for a finger that went a point in a tenth of a second.
constexpr int kCoastTicks = 16;
constexpr float kTurnsPerSpeed = 1 / 280.0f / 15;
constexpr float kFastest = 0.5f / 15;

/// How far a roll has come after so many ticks: it speeds up to a tenth of a turn in each.
float turnsOfRoll(float ticks) {
    constexpr float kStart = 0.01f, kGain = 0.005f, kTicksOfGain = 18;
    const float gaining = std::min(ticks, kTicksOfGain);
    return kStart * gaining + kGain * gaining * (gaining + 1) / 2 + (kStart + kGain * kTicksOfGain) * (ticks - gaining);
}

void setUsedUp(RZSelCard& unknown, bool usedUp) {
    if (unknown.getDataSource()) unknown.getDataSource()->isReincarnateEnd = usedUp;
    auto* picture = dynamic_cast<RZTeamCardSprite*>(unknown.getChildSprite());
    if (!picture) return;
    if (usedUp) {
        picture->setGrayColor();
    } else {
        picture->setNoneColor();
    }
}

}  // namespace

struct RZEllipseSprite::Turn {
    using Subject = RZEllipseSprite;
    using Value = float;
    static Value get(const RZEllipseSprite& ring) { return ring.turned_; }
    static void set(RZEllipseSprite& ring, Value turned) { ring.turn(turned - ring.turned_); }
};

/// Of a roll that speeds up, in ticks.
struct RZEllipseSprite::Roll {
    using Subject = RZEllipseSprite;
    using Value = float;
    static Value get(const RZEllipseSprite&) { return 0; }
    static void set(RZEllipseSprite& ring, Value ticks) {
        ring.turn(turnsOfRoll(ticks) - turnsOfRoll(ring.rolled_));
        ring.rolled_ = ticks;
    }
};

RZEllipseSprite* RZEllipseSprite::create(const rzEllipseConfig& ellipse) {
    return engine::createObject<RZEllipseSprite>(ellipse);
}

bool RZEllipseSprite::init(const rzEllipseConfig& ellipse) {
    const engine::Size size{2 * ellipse.radiusX, 2 * ellipse.radiusY};
    ring_ = {{ellipse.radiusX, ellipse.radiusY}, ellipse.radiusX, ellipse.radiusY};
    setContentSize(size);
    setAnchorPoint(0.5f, 0.5f);
    setPosition(ellipse.center);

    Sprite* circle = Sprite::createWithSpriteFrameName("road_circle.png");
    const engine::Size drawn = circle->getContentSize();
    if (drawn.width > 0) circle->setScale(size.width / drawn.width, size.height / drawn.height);
    circle->setPosition(ring_.center);
    addChild(circle);

    noneCard_ = RZSelCard::createWithID(ring_, 0, 0.3f);
    addChild(noneCard_.get());
    cards_ = {noneCard_};
    return true;
}

// --- Cards on the ring.

RZSelCard* RZEllipseSprite::addNewObject(RZCardUserData* card) {
    return addNewCard(RZSelCard::createWithData(ring_, card, 0));
}

RZSelCard* RZEllipseSprite::addNewObject(int cardId) {
    return addNewCard(RZSelCard::createWithID(ring_, cardId, 0));
}

RZSelCard* RZEllipseSprite::addNewObject(Sprite* picture, float scale, float anchorY) {
    return addNewCard(RZSelCard::createWithSprite(ring_, picture, scale, anchorY, 0));
}

RZSelCard* RZEllipseSprite::addNewObject(int cardId, float round) {
    RZSelCard* card = RZSelCard::createWithID(ring_, cardId, round);
    addChild(card);
    cards_.insert(cards_.begin(), card);
    return card;
}

RZSelCard* RZEllipseSprite::addNewCard(RZSelCard* card) {
    addChild(card);
    const bool hasFreePlace = noneCard_->isVisible();
    const auto isUnknown = [](const auto& other) { return other->getTag() == Card::Unknown; };
    if (!hasFreePlace && getCount() >= maxCount_) {
        const auto unknown = std::ranges::find_if(cards_, isUnknown);
        if (unknown != cards_.end()) {
            card->setUnknowCard(unknown->get());
            replace(unknown->get(), card);
            return card;
        }
    }
    const std::size_t index = hasFreePlace && holds(noneCard_.get()) ? indexOf(noneCard_.get()) : 0;
    card->gotoRound(hasFreePlace ? noneCard_->getTargetRound() : 0);
    cards_.insert(cards_.begin() + static_cast<std::ptrdiff_t>(index), card);
    if (getCount() >= maxCount_) {
        noneCard_->setVisible(false);
        std::erase(cards_, noneCard_);
    }
    makeRoom(index);
    return card;
}

void RZEllipseSprite::removeObject(RZSelCard* card) {
    const Ref<RZSelCard> keeper(card);
    if (centerCard_ == card) centerCard_ = nullptr;
    if (holds(card)) giveUpPlace(card);
    card->removeFromParent();
}

void RZEllipseSprite::giveUpPlace(RZSelCard* card) {
    if (RZSelCard* unknown = card->getUnknowCard()) {
        replace(card, unknown);
    } else if (getCount() <= maxCount_ && !holds(noneCard_.get())) {
        replace(card, noneCard_.get());
    } else {
        const std::size_t index = indexOf(card);
        cards_.erase(cards_.begin() + static_cast<std::ptrdiff_t>(index));
        makeRoom(index);
    }
}

void RZEllipseSprite::clearObject() {
    const auto leaving = std::exchange(cards_, {noneCard_});
    noneCard_->gotoRound(0);
    noneCard_->setVisible(true);
    for (const auto& card : leaving) {
        if (card != noneCard_) card->removeFromParent();
    }
}

void RZEllipseSprite::resetObjects() {
    const float first = cards_.empty() ? 0 : cards_.front()->getTargetRound();
    const float gap = 1 / static_cast<float>(cards_.size());
    for (std::size_t i = 0; i < cards_.size(); ++i) {
        cards_[i]->roundToRound(first - static_cast<float>(i + 1) * gap, RZSelCard::Way::Falling);
    }
}

void RZEllipseSprite::makeRoom(std::size_t start) {
    const std::size_t count = cards_.size();
    if (count == 0) return;
    // Where it will be, not where it is: it may still be making room for the card before.
    const float fixed = cards_[(start + count - 1) % count]->getTargetRound();
    for (std::size_t i = 1; i < count; ++i) {
        cards_[(start + i - 1) % count]->roundToRound(fixed - static_cast<float>(i) / static_cast<float>(count),
                                                      RZSelCard::Way::Shorter);
    }
}

RZSelCard* RZEllipseSprite::getObject(int index) const {
    return index >= 0 && index < getCount() ? cards_[static_cast<std::size_t>(index)].get() : nullptr;
}

std::size_t RZEllipseSprite::indexOf(const RZSelCard* card) const {
    return static_cast<std::size_t>(std::ranges::find(cards_, card, &Ref<RZSelCard>::get) - cards_.begin());
}

void RZEllipseSprite::replace(RZSelCard* card, RZSelCard* next) {
    next->gotoRound(card->getRound());
    next->roundToRound(card->getTargetRound(), RZSelCard::Way::Shorter);
    next->setVisible(true);
    card->setVisible(false);
    std::ranges::replace(cards_, Ref<RZSelCard>(card), Ref<RZSelCard>(next));
}

// --- The card in the middle.

RZSelCard* RZEllipseSprite::addNewCenterObject(Sprite* picture) {
    RZSelCard* card = RZSelCard::createWithSprite(ring_, picture, 0.3f, 0.1f, 0.5f);
    addChild(card);
    centerObject(card);
    return card;
}

void RZEllipseSprite::centerObject(RZSelCard* card) {
    if (!card || centerCard_ == card) return;
    if (centerCard_) centerRemoveObject();
    centerCard_ = card;
    if (holds(card) && !noneCard_->isVisible()) {
        std::erase(cards_, noneCard_);
        replace(card, noneCard_.get());
        card->setVisible(true);
    }
    std::erase(cards_, centerCard_);
    card->moveToCenter(true);
}

void RZEllipseSprite::centerRemoveObject() {
    const Ref<RZSelCard> card = std::exchange(centerCard_, nullptr);
    if (!card) return;
    if (!holds(noneCard_.get())) cards_.push_back(noneCard_);
    replace(noneCard_.get(), card.get());
    card->moveToCenter(false);
}

// --- Unknown cards.

void RZEllipseSprite::selectUnknowCard() {
    for (const auto& card : cards_) {
        const RZCardUserData* record = card->getDataSource();
        if (card->getTag() == Card::Unknown && record && !record->isReincarnateEnd) return setUsedUp(*card, true);
    }
}

void RZEllipseSprite::resetUnknowCard() {
    for (const auto& card : std::vector(cards_)) {
        if (card->getUnknowCard()) removeObject(card.get());
    }
    for (const auto& card : cards_) setUsedUp(*card, false);
    resetObjects();
}

// --- Turning.

void RZEllipseSprite::turn(float amount) {
    turned_ += amount;
    for (const auto& card : cards_) card->roundWithRound(amount);
}

void RZEllipseSprite::startRoll(engine::Action* roll) {
    letGo();
    stopActionByTag(kCoastTag);
    stopActionByTag(kRollTag);
    roll->setTag(kRollTag);
    runAction(roll);
}

void RZEllipseSprite::autoRolling(int quarters) {
    const auto ticks = static_cast<float>(5 * quarters + 1);
    const float seconds = ticks * kTick;
    auto* hole = engine::ParticleSystem::create("particle/blackhole.plist");
    hole->setTexture(engine::TextureCache::shared().addImage("particle/blackbluetexture.png"));
    hole->setPosition(ring_.center);
    hole->setScale(1.2f * getResourceScale());
    hole->setAutoRemoveOnFinish(true);
    hole->runAction(engine::Sequence::create(engine::DelayTime::create(seconds),
                                             engine::CallFunc::create([hole] { hole->stopSystem(); })));
    addChild(hole, 1000);
    rolled_ = 0;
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
    if (const auto atEnd = std::exchange(atEnd_, nullptr)) atEnd();
}

void RZEllipseSprite::elfsFlying() {
    playCardMerge(cards_, centerCard_.get(), mergeEffect_, whileAlive(this, [this] {
                      const auto burnt = std::exchange(cards_, {noneCard_});
                      const Ref<RZSelCard> center = std::exchange(centerCard_, nullptr);
                      noneCard_->setVisible(true);
                      endShow();
                      // Only now: whoever waited may still want the pictures.
                      for (const auto& card : burnt) {
                          if (card != noneCard_) card->removeFromParent();
                      }
                      if (center) center->removeFromParent();
                  }));
}

// --- Touches.

void RZEllipseSprite::onEnter() {
    Node::onEnter();
    engine::Director::shared().touchDispatcher().addDelegate(this, kTouchPriority, false);
}

void RZEllipseSprite::onExit() {
    engine::Director::shared().touchDispatcher().removeDelegate(this);
    letGo();
    Node::onExit();
}

RZSelCard* RZEllipseSprite::cardUnder(const Touch& touch) const {
    const auto& children = getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        auto* card = dynamic_cast<RZSelCard*>(child->get());
        if (card && card->isVisible() && card->containsPoint(touch.getLocation())) return card;
    }
    return nullptr;
}

bool RZEllipseSprite::onTouchBegan(Touch& touch) {
    const Point location = touch.getLocation();
    if (getIsAutoRolling() || !isShownAt(location)) return false;
    if (engine::Director::shared().touchDispatcher().isCovered(this, location)) return false;
    stopActionByTag(kCoastTag);
    RZSelCard* card = cardUnder(touch);
    if (!card) return false;
    touchedCard_ = card;
    touch_ = touch.serial();
    touchedAt_ = getTimeMillis();
    isDragged_ = false;
    finger_ = convertToNodeSpace(location);
    grip_ = touchedCard_->getPosition();
    way_ = {};
    return true;
}

void RZEllipseSprite::onTouchMoved(Touch& touch) {
    if (touch.serial() != touch_ || touchedCard_ == centerCard_) return;
    if (!isDragged_ && !hasMoved(touch)) return;
    const Point finger = convertToNodeSpace(touch.getLocation());
    const Point way = finger - finger_;
    finger_ = finger;
    // The slack is lost, or the ring would begin with a jump.
    if (!std::exchange(isDragged_, true)) return;
    // Only what it has gone in one direction gives the ring a swing.
    const bool hasTurnedBack = way.x * way_.x < 0 || way.y * way_.y < 0;
    way_ = hasTurnedBack ? way : way_ + way;
    grip_ = grip_ + way;
    const float amount = turnFor(way);
    if (amount != 0) isFalling_ = amount < 0;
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
    const float way = std::max(std::abs(way_.x), std::abs(way_.y)) / getResourceScale();
    const float tenths = std::max(static_cast<float>(getTimeMillis() - touchedAt_) / 100, 0.01f);
    const float speed = std::min(way / tenths * kTurnsPerSpeed, kFastest);
    auto* turning = engine::ChangeBy<Turn>::create(kCoastTicks * kTick, (isFalling_ ? -speed : speed) * kCoastTicks);
    turning->setTag(kCoastTag);
    runAction(turning);
}

void RZEllipseSprite::letGo() {
    touch_ = 0;
    touchedCard_ = nullptr;
}

void RZEllipseSprite::onTouchEnded(Touch& touch) {
    if (touch.serial() != touch_) return;
    const Ref<RZEllipseSprite> keeper(this);
    const Ref<RZSelCard> card = touchedCard_;
    letGo();
    if (isDragged_) return coast();
    if (card == noneCard_) return;
    const bool isCenter = card == centerCard_;
    if (isCenter && canSelect_) centerRemoveObject();
    if (const auto select = select_) select(isCenter ? nullptr : card.get());
}

void RZEllipseSprite::onTouchCancelled(Touch& touch) {
    if (touch.serial() == touch_) letGo();
}
