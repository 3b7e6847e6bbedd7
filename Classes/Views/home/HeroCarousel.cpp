/*
 * Picks cards of different kinds from the player's collection, keeps their pictures as hidden
 * children, and shows one of them. The timer and swipes both end in `slide`, which moves two cards
 * at once and refuses to start again until the leaving one is hidden. The timer named by `kHold`
 * also carries the state of a touch: while it runs, the finger counts as resting, and no automatic
 * slide begins.
 */
#include "Views/home/HeroCarousel.h"

#include "Component/TouchedItem.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Random.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <set>

namespace {
constexpr std::size_t kMostCards = 12;
constexpr float kCardScale = 1.3f;
constexpr float kSlideSeconds = 1;
constexpr float kSecondsBetweenSlides = 4;
constexpr auto kHold = "hold";
constexpr float kHoldSeconds = 0.7f;
}  // namespace

HeroCarousel* HeroCarousel::create(float way, std::function<void(RZCardUserData* card)> onHeld) {
    return engine::createObject<HeroCarousel>(way, std::move(onHeld));
}

bool HeroCarousel::init(float way, std::function<void(RZCardUserData* card)> onHeld) {
    way_ = way;
    onHeld_ = std::move(onHeld);
    std::set<int> kinds;
    for (const auto& card : RZ::player().cardUserDatas) {
        if (cards_.size() == kMostCards) break;
        // The set refuses a value it already has, so several cards with the same `getResIDC` give
        // one picture and don't use up the limit.
        if (!kinds.insert(card->getResIDC()).second) continue;
        auto* picture = RZTeamCardSprite::create(card.get(), kCardScale, true);
        picture->setAnchorPoint(0, 0);
        picture->setVisible(false);
        addChild(picture);
        cards_.emplace_back(picture);
    }
    // Without cards no timer starts, and `onTouchBegan` finds nothing to press.
    if (cards_.empty()) return true;
    current_ = static_cast<std::size_t>(randomInt(0, static_cast<int>(cards_.size())));
    cards_[current_]->setVisible(true);
    setContentSize(cards_[current_]->getBoundingBox().size);
    // A card that the player is holding doesn't slide away.
    const auto next = [this](float) {
        if (!isScheduled(kHold)) slide(true);
    };
    schedule("next", next, kSecondsBetweenSlides);
    return true;
}

void HeroCarousel::slide(bool forward) {
    if (isSliding_ || cards_.size() < 2) return;
    isSliding_ = true;
    const std::size_t count = cards_.size();
    RZTeamCardSprite* leaving = cards_[current_].get();
    // Going back adds `count - 1`, since subtracting 1 from an unsigned 0 would wrap around: with
    // 5 cards, 0 becomes (0 + 4) % 5 = 4.
    current_ = (current_ + (forward ? 1 : count - 1)) % count;
    RZTeamCardSprite* coming = cards_[current_].get();

    const float way = forward ? way_ : -way_;
    coming->setPosition(-way, 0);
    coming->setVisible(true);
    coming->runAction(engine::MoveTo::create(kSlideSeconds, {0, 0}));
    leaving->runAction(engine::Sequence::create(engine::MoveTo::create(kSlideSeconds, {way, 0}),
                                                engine::CallFunc::create([this, leaving] {
                                                    leaving->setVisible(false);
                                                    isSliding_ = false;
                                                })));
}

bool HeroCarousel::onTouchBegan(engine::Touch& touch) {
    // While cards slide, two of them are visible.
    const auto card = std::ranges::find_if(
        cards_, [&](const auto& each) { return each->isVisible() && isTouchInside(each.get(), touch); });
    if (card == cards_.end() || !touch.tryPress()) return false;
    // The timer starts even if `isGrip` is true and `onHeld_` won't be called, because
    // `onTouchMoved` accepts a swipe only while it runs.
    scheduleOnce(
        kHold,
        [this, card = *card, isHeld = !isGrip(touch)](float) {
            if (isHeld) onHeld_(card->getDataSource());
        },
        kHoldSeconds);
    return true;
}

void HeroCarousel::onTouchMoved(engine::Touch& touch) {
    // The timer is gone after a swipe or after 0.7 seconds, so one touch moves at most one card.
    if (!isScheduled(kHold) || !touch.hasMoved()) return;
    // Ends the long press even while the cards slide: a finger that has swiped no longer holds a card.
    unschedule(kHold);
    slide(touch.getLocation().x > touch.getStartLocation().x);
}

void HeroCarousel::onTouchEnded(engine::Touch&) {
    unschedule(kHold);
}
