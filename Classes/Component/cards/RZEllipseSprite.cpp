/*
 * Keeps cards evenly spaced on an ellipse and decides which card has which place. A place is a
 * "round", a fraction of a whole turn, and `cards_` lists the cards in the order of falling
 * rounds. Adding, removing and centring change this list first and then give cards new target
 * rounds, to which they glide. The none card is an ordinary entry of the list while it marks a
 * free place, and is hidden while it is off the ring. The card in the middle isn't in the list;
 * only `centerCard_` refers to it.
 */
#include "Component/cards/RZEllipseSprite.h"

#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"

#include <algorithm>

using engine::Ref;
using engine::Sprite;

namespace {

void setUsedUp(RZSelCard& unknown, bool usedUp) {
    // The mark is kept in the card's record, where `selectUnknowCard` looks for it. Pictures of
    // another type keep their colour.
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

RZEllipseSprite* RZEllipseSprite::create(const rzEllipseConfig& ellipse) {
    return engine::createObject<RZEllipseSprite>(ellipse);
}

bool RZEllipseSprite::init(const rzEllipseConfig& ellipse) {
    const engine::Size size{2 * ellipse.radiusX, 2 * ellipse.radiusY};
    // The centre is given in the ring's own coordinates, while the node itself stands at
    // `ellipse.center`. Radii of 200 and 60 give a size of 400 by 120 and the centre {200, 60}.
    ring_ = {{ellipse.radiusX, ellipse.radiusY}, ellipse.radiusX, ellipse.radiusY};
    setContentSize(size);
    setAnchorPoint(0.5f, 0.5f);
    setPosition(ellipse.center);

    Sprite* circle = Sprite::createWithSpriteFrameName("road_circle.png");
    const engine::Size drawn = circle->getContentSize();
    // Stretches the picture to the ellipse. The check prevents a division by zero when the picture
    // has no width.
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
    // Doesn't go through `addNewCard`, so neither the maximum nor the free place plays a part. The
    // caller chooses a round that fits the order, since the card becomes the first of the list.
    RZSelCard* card = RZSelCard::createWithID(ring_, cardId, round);
    addChild(card);
    cards_.insert(cards_.begin(), card);
    return card;
}

RZSelCard* RZEllipseSprite::addNewCard(RZSelCard* card) {
    addChild(card);
    const bool hasFreePlace = noneCard_->isVisible();
    const auto isUnknown = [](const auto& other) { return other->getTag() == Card::Unknown; };
    // On a full ring without unknown cards, the search finds nothing and the card is still added
    // below, beyond the maximum.
    if (!hasFreePlace && getCount() >= maxCount_) {
        const auto unknown = std::ranges::find_if(cards_, isUnknown);
        if (unknown != cards_.end()) {
            // The unknown card stays a hidden child of the ring, and the new card remembers it so
            // that `giveUpPlace` can bring it back.
            card->setUnknowCard(unknown->get());
            replace(unknown->get(), card);
            return card;
        }
    }
    const std::size_t index = hasFreePlace && holds(noneCard_.get()) ? indexOf(noneCard_.get()) : 0;
    card->gotoRound(hasFreePlace ? noneCard_->getTargetRound() : 0);
    cards_.insert(cards_.begin() + static_cast<std::ptrdiff_t>(index), card);
    // The none card counts too. Starting from an empty ring with a maximum of 8, the seventh card
    // brings the count to 8, and the none card leaves. An eighth card then finds no free place and
    // is inserted at the front.
    if (getCount() >= maxCount_) {
        noneCard_->setVisible(false);
        std::erase(cards_, noneCard_);
    }
    makeRoom(index);
    return card;
}

void RZEllipseSprite::removeObject(RZSelCard* card) {
    // Taking the card off the ring and out of the scene may drop the last references to it, but it
    // is still used until the end.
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
        // Reached when the none card is already on the ring or the ring holds more than the
        // maximum. After the last card is erased, `index` equals the new count, which `makeRoom`
        // accepts.
        const std::size_t index = indexOf(card);
        cards_.erase(cards_.begin() + static_cast<std::ptrdiff_t>(index));
        makeRoom(index);
    }
}

void RZEllipseSprite::clearObject() {
    // Swaps the list first, so the loop walks over a separate one. The card in the middle isn't
    // affected.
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
        // Four cards with the first at 0.5 go to 0.25, 0, -0.25 and -0.5. The last one thus
        // reaches the first card's old place, a whole turn further on.
        cards_[i]->roundToRound(first - static_cast<float>(i + 1) * gap, RZSelCard::Way::Falling);
    }
}

void RZEllipseSprite::makeRoom(std::size_t start) {
    const std::size_t count = cards_.size();
    if (count == 0) return;
    // Uses the round to which the card will glide, not its current round, since an earlier glide may still be running.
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
    // A missing card gives `cards_.size()`, on which `holds` relies.
    return static_cast<std::size_t>(std::ranges::find(cards_, card, &Ref<RZSelCard>::get) - cards_.begin());
}

void RZEllipseSprite::replace(RZSelCard* card, RZSelCard* next) {
    // Jumps to the card's current round and then takes over its target, so a glide in progress
    // continues with the new card. The old card is only hidden, not removed from the scene.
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
    // Runs first, because the returning card takes the none card's place and hides it. The none
    // card is then available to fill the place of the card that now leaves.
    if (centerCard_) centerRemoveObject();
    centerCard_ = card;
    if (holds(card) && !noneCard_->isVisible()) {
        // Prevents the none card from being listed twice after `replace`.
        std::erase(cards_, noneCard_);
        replace(card, noneCard_.get());
        // `replace` has hidden the card, but it is still to be seen in the middle.
        card->setVisible(true);
    }
    // Matters when the none card already marks another place: the card then leaves the ring
    // without a substitute, and the others don't move.
    std::erase(cards_, centerCard_);
    card->moveToCenter(true);
}

void RZEllipseSprite::centerRemoveObject() {
    const Ref<RZSelCard> card = std::exchange(centerCard_, nullptr);
    if (!card) return;
    // `replace` needs an entry to exchange, so the none card is put on the ring first if it isn't
    // there.
    if (!holds(noneCard_.get())) cards_.push_back(noneCard_);
    replace(noneCard_.get(), card.get());
    card->moveToCenter(false);
}

// --- Unknown cards.

void RZEllipseSprite::selectUnknowCard() {
    for (const auto& card : cards_) {
        const RZCardUserData* record = card->getDataSource();
        // Ends after the first match, so each call uses up one more card. Unknown cards without a
        // record are passed over.
        if (card->getTag() == Card::Unknown && record && !record->isReincarnateEnd) return setUsedUp(*card, true);
    }
}

void RZEllipseSprite::resetUnknowCard() {
    // Walks over a copy, because `removeObject` changes `cards_`.
    for (const auto& card : std::vector(cards_)) {
        if (card->getUnknowCard()) removeObject(card.get());
    }
    // Comes after the loop, since only then are the returned unknown cards on the ring again and
    // reached here.
    for (const auto& card : cards_) setUsedUp(*card, false);
    resetObjects();
}
