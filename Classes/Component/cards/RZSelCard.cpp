/*
 * Places a card on the ring from one number, `round_`, and moves it by changing that number.
 * Turning the ring and gliding both go through `Round::set`, which wraps the value and lets
 * `stand` derive position, size and drawing order. Both add to the round, so they can overlap, and
 * `targetRound_` is turned along with it to stay the true end of the glide.
 */
#include "Component/cards/RZSelCard.h"

#include "Utils/Numbers.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Sprite;

namespace {

constexpr int kGlideTag = 1;
constexpr float kCenterScale = 2;

constexpr float kGlideTime = 0.5f;
/// The duration of a glide that increases `round`, against the usual direction. Only `Way::Shorter` glides that way.
constexpr float kReturnTime = 0.3f;
/// A glide over less than this fraction of a whole turn takes less time.
constexpr float kFullGlide = 0.1f;

}  // namespace

struct RZSelCard::Round {
    using Subject = RZSelCard;
    using Value = float;
    static Value get(const RZSelCard& card) { return card.round_; }
    static void set(RZSelCard& card, Value round) {
        card.round_ = wrapUnit(round);
        card.stand();
    }
};

RZSelCard* RZSelCard::createWithSprite(const rzEllipseConfig& ring, Sprite* picture, float scale, float anchorY,
                                       float round) {
    auto* card = engine::createObject<RZSelCard>(ring, picture, scale, anchorY, round);
    card->childSprite_ = picture;
    return card;
}

RZSelCard* RZSelCard::createWithID(const rzEllipseConfig& ring, int id, float round) {
    // The new card stores its own reference to the record before the temporary one ends with this
    // statement.
    if (id > 0) return createWithData(ring, RZCardUserData::createFromRow(id).get(), round);
    Sprite* base = Sprite::createWithSpriteFrameName("card_base.png");
    // `init` copies this tag to the card, so an empty base has the tag 0.
    base->setTag(0);
    return engine::createObject<RZSelCard>(ring, base, 0.4f, 0.5f, round);
}

RZSelCard* RZSelCard::createWithData(const rzEllipseConfig& ring, RZCardUserData* record, float round) {
    Sprite* picture = Sprite::create(record->getResName());
    picture->setTag(record->getResIDC());
    auto* card = engine::createObject<RZSelCard>(ring, picture, 0.3f, 0.1f, round);
    card->dataSource_ = record;
    return card;
}

bool RZSelCard::init(const rzEllipseConfig& ring, Sprite* picture, float scale, float anchorY, float round) {
    ring_ = ring;
    const engine::Size size = picture->getContentSize() * scale;
    setContentSize(size);
    setAnchorPoint(0.5f, anchorY);
    setTag(picture->getTag());
    picture->setScale(scale);
    picture->setAnchorPoint(0.5f, 0);
    picture->setPosition(size.width / 2, 0);
    addChild(picture);
    // Must come after `ring_` is set, because `stand` reads the ring's geometry.
    gotoRound(round);
    return true;
}

void RZSelCard::gotoRound(float round) {
    stopActionByTag(kGlideTag);
    Round::set(*this, round);
    targetRound_ = round_;
}

void RZSelCard::roundWithRound(float amount) {
    // A NaN or infinite amount would stay in both rounds, since later turns only add to them.
    if (!std::isfinite(amount)) return;
    Round::set(*this, round_ + amount);
    targetRound_ = wrapUnit(targetRound_ + amount);
}

void RZSelCard::roundToRound(float round, Way way) {
    stopActionByTag(kGlideTag);
    targetRound_ = wrapUnit(round);
    // The result lies between -1 and 0. From 0.1 to 0.9 it is -0.2, passing 0 on the way; from 0.9
    // to 0.1 it is -0.8, which `Shorter` turns into 0.2 below. A distance of exactly half a turn
    // still falls.
    float distance = -wrapUnit(round_ - targetRound_);
    if (distance < -0.9999f) distance = 0;  // the card already stands there, apart from a rounding error
    float seconds = kGlideTime;
    if (way == Way::Shorter && distance < -0.5f) {
        distance += 1;
        seconds = kReturnTime;
    }
    // A distance of 0.05 takes half the time, and none at all takes 0 seconds.
    seconds *= std::min(std::abs(distance) / kFullGlide, 1.0f);
    // The glide adds to the round instead of setting it, so that the ring can be turned at the same time.
    auto* glide = engine::ChangeBy<Round>::create(seconds, distance);
    glide->setTag(kGlideTag);
    runAction(glide);
}

void RZSelCard::moveToCenter(bool inside) {
    isInMiddle_ = inside;
    stand();
}

// In the middle the round is ignored but still kept up to date, so a card that moves back stands
// where the ring has turned meanwhile.
void RZSelCard::stand() {
    const engine::Point position = isInMiddle_ ? ring_.center : ring_.at(round_);
    setPosition(position);
    setScale(isInMiddle_ ? kCenterScale : 1);
    // A smaller y gives a higher order: 800 at y = 100, but 600 at y = 300.
    setZOrder(static_cast<int>(900 - position.y));
}
