#include "Component/cards/RZEllipseSprite.h"

#include "Component/TouchedItem.h"
#include "Component/cards/CardMerge.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Utils/Scales.h"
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
enum { kDriftTag = 1, kRollTag };

// In turns a second.
constexpr float kFastest = 1.6f;
constexpr float kSlowest = 0.005f;
/// How much of its speed a ring that coasts loses in a second.
constexpr float kFriction = 3;

constexpr float kTurnsPerQuarter = 0.25f;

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

void RZEllipseSprite::linkUnknowCard(RZSelCard* card, RZSelCard* unknown) {
    card->setUnknowCard(unknown);
    unknown->setVisible(false);
    std::erase(cards_, Ref<RZSelCard>(unknown));
}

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

engine::FiniteAction* RZEllipseSprite::turning(float amount, float seconds) {
    letGo(0);
    stopActionByTag(kDriftTag);
    stopActionByTag(kRollTag);
    return engine::EaseInOut::create(engine::ChangeBy<Turn>::create(seconds, amount), 2);
}

void RZEllipseSprite::autoRolling(int quarters) {
    const float seconds = static_cast<float>(quarters) / 4;
    auto* hole = engine::ParticleSystem::create("particle/blackhole.plist");
    hole->setTexture(engine::TextureCache::shared().addImage("particle/blackbluetexture.png"));
    hole->setPosition(ring_.center);
    hole->setScale(1.2f * getResourceScale());
    hole->setAutoRemoveOnFinish(true);
    hole->runAction(engine::Sequence::create(engine::DelayTime::create(seconds),
                                             engine::CallFunc::create([hole] { hole->stopSystem(); })));
    addChild(hole, 1000);
    auto* roll = engine::Sequence::create(turning(static_cast<float>(quarters) * kTurnsPerQuarter, seconds),
                                          engine::CallFunc::create([this] { endShow(); }));
    roll->setTag(kRollTag);
    runAction(roll);
}

void RZEllipseSprite::manualRolling(float amount) {
    if (touchedCard_ || getIsAutoRolling()) return;
    auto* drift = turning(amount * 2.5f, amount * 10);
    drift->setTag(kDriftTag);
    runAction(drift);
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
    letGo(0);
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
    RZSelCard* card = cardUnder(touch);
    if (!card) return false;
    speed_ = 0;
    stopActionByTag(kDriftTag);
    touchedCard_ = card;
    touch_ = touch.serial();
    isDragged_ = false;
    finger_ = convertToNodeSpace(location);
    grip_ = touchedCard_ == centerCard_ ? ring_.at(0.5f) : touchedCard_->getPosition();
    turnedBefore_ = turned_;
    scheduleUpdate();
    return true;
}

void RZEllipseSprite::onTouchMoved(Touch& touch) {
    if (touch.serial() != touch_) return;
    if (!isDragged_ && !hasMoved(touch)) return;
    const Point finger = convertToNodeSpace(touch.getLocation());
    const Point way = finger - finger_;
    finger_ = finger;
    // The slack is lost, or the ring would begin with a jump.
    if (!std::exchange(isDragged_, true)) return;
    grip_ = grip_ + way;
    turn(turnFor(way));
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

void RZEllipseSprite::update(float elapsed) {
    if (elapsed <= 0) return;
    if (touchedCard_) {
        // Smoothed, because fingers and frames don't keep step.
        speed_ = (speed_ + (turned_ - turnedBefore_) / elapsed) / 2;
        turnedBefore_ = turned_;
        return;
    }
    turn(speed_ * elapsed);
    speed_ *= std::exp(-kFriction * elapsed);
    if (std::abs(speed_) < kSlowest) unscheduleUpdate();
}

void RZEllipseSprite::letGo(float speed) {
    touch_ = 0;
    touchedCard_ = nullptr;
    speed_ = std::clamp(speed, -kFastest, kFastest);
}

void RZEllipseSprite::onTouchEnded(Touch& touch) {
    if (touch.serial() != touch_) return;
    if (isDragged_) return letGo(speed_);
    const Ref<RZEllipseSprite> keeper(this);
    const Ref<RZSelCard> card = touchedCard_;
    letGo(0);
    if (card == noneCard_) return;
    const bool isCenter = card == centerCard_;
    if (isCenter && canSelect_) centerRemoveObject();
    if (const auto select = select_) select(isCenter ? nullptr : card.get());
}

void RZEllipseSprite::onTouchCancelled(Touch& touch) {
    if (touch.serial() == touch_) letGo(0);
}
