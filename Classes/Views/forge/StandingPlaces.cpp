/*
 * Places the chosen cards side by side, moves them when the choice changes, reports taps and plays
 * the animation for evolving or selling. `show()` matches `shown_` against the choice by key and
 * asks `placeOf()` for each card's foot, scale and z-order. Evolving uses two fixed bases, while
 * selling computes rows from the card's index and the number of cards. Touches go through
 * `keyUnder()`, which searches the same `shown_`, so only cards that `show()` has placed can be
 * tapped.
 */
#include "Views/forge/StandingPlaces.h"

#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Utils/Resources.h"
#include "Views/forge/ForgeShows.h"
#include "engine/actions/Actions.h"

#include <algorithm>

using engine::MoveBy;
using engine::Point;
using engine::Sprite;

namespace {

// Scales of the main card and of the others. The rows for selling start from `kScale` and shrink
// towards the back.
constexpr float kMainScale = 0.55f, kScale = 0.4f;
constexpr int kColumns = 4, kRows = 5;
constexpr int kBefore = 20;  ///< z-order of the front row

constexpr float kMoveTime = 0.4f;
// Seconds from the start of the sale effects to `onEnd`. The effects don't report their end to it,
// so a longer effect needs a larger value here.
constexpr float kSaleTime = 1;

}  // namespace

StandingPlaces::StandingPlaces(engine::Size size, Point stage, const ForgeChoice& choice, OnTapped onTapped)
    : ForgePlaces(choice, std::move(onTapped)),
      stage_(stage),
      cardSize_(Sprite::create(getResourcePath("card/0.png"))->getContentSize()) {
    setContentSize(size);
    // `placeOf()` reads these bases in every mode but selling, so they must exist before the first
    // `show()`.
    if (choice.getMode() == kCardMakeEvolve) addBases();
}

/// Adds the bases of both cards, at the ends of a line from the material to the main card.
void StandingPlaces::addBases() {
    const Layout page(this);
    const Sprite* line = page.picture("card_baseline.png", {0.62f, 0.56f});
    materialBase_ = page.picture("card_base.png", page.on(line, {0, 0.5f}), {0.5f, 0.3f});
    materialBase_->setScale(0.8f);
    mainBase_ = page.picture("card_base.png", page.on(line, {1, 0.8f}));
}

StandingPlaces::Place StandingPlaces::placeOf(const ForgeChoice::Thing& thing, int index) const {
    if (choice_.getMode() == kCardMakeSell) return placeInRows(index);
    const auto& base = thing.isMain ? mainBase_ : materialBase_;
    // The foot is a fifth of the base's height below the base's position, so the card stands on
    // the base: with a base 50 high at y = 300, the foot is at y = 290.
    return {base->getPosition() - Point{0, 0.2f * base->getBoundingBox().size.height},
            thing.isMain ? kMainScale : kScale, kBefore};
}

/// Where a card that is to be sold stands. The newest row is in front. The fifth row and all older ones share the same
/// places at the back.
StandingPlaces::Place StandingPlaces::placeInRows(int index) const {
    // With 10 cards, `last` is 9 / 4 = 2. Card 9 gets row 0, in front, and card 0 gets row 2 with
    // scale 0.4 * 0.8 = 0.32. With 30 cards, `last` is 7, and card 0 is held at row 4.
    const int last = (static_cast<int>(choice_.getThings().size()) - 1) / kColumns;
    const int row = std::min(last - index / kColumns, kRows - 1);
    const float scale = kScale * (1 - 0.1f * static_cast<float>(row));
    // Centers the columns around the stage: the four offsets are -1.5, -0.5, 0.5 and 1.5 card
    // widths. A row that isn't full starts at the left.
    const float column = static_cast<float>(index % kColumns) - static_cast<float>(kColumns - 1) / 2;
    const Point away{column * cardSize_.width, 0.9f * static_cast<float>(row) * cardSize_.height};
    return {stage_ + away * scale, scale, kBefore - row};
}

void StandingPlaces::show() {
    const auto& things = choice_.getThings();
    for (auto entry = shown_.begin(); entry != shown_.end();) {
        const bool stays = std::ranges::any_of(things, [&](const auto& thing) { return thing.key == entry->first; });
        if (!stays) entry->second->removeFromParent();
        entry = stays ? std::next(entry) : shown_.erase(entry);
    }
    for (int index = 0; const ForgeChoice::Thing& thing : things) {
        const Place place = placeOf(thing, index++);
        // The reference is to the map's own slot, which is empty for a new key and gets filled
        // below.
        engine::Ref<Sprite>& picture = shown_[thing.key];
        if (picture) {
            // Stops a rise or move that is still running, so that two actions don't pull at the
            // position. The new move has an absolute target, so it ends at the right foot even if
            // a rise was cut short. A fifth card for sale, for example, sends the first four back
            // a row.
            picture->stopAllActions();
            picture->runAction(engine::Spawn::create(engine::MoveTo::create(kMoveTime, place.foot),
                                                     engine::ScaleTo::create(kMoveTime, place.scale)));
            picture->setZOrder(place.order);
            continue;
        }
        picture = createPicture(thing);
        const float height = picture->getContentSize().height * place.scale;
        picture->setAnchorPoint(0.5f, 0);
        picture->setScale(place.scale);
        // Starts one card height below the foot. The actions raise it by 1.1 heights and lower it
        // by 0.1, which ends exactly at the foot.
        picture->setPosition(place.foot.x, place.foot.y - height);
        addChild(picture.get(), place.order);
        picture->runAction(
            engine::Sequence::create(engine::EaseOut::create(MoveBy::create(0.3f, {0, 1.1f * height}), 1),
                                     MoveBy::create(0.08f, {0, -0.1f * height})));
    }
}

// --- Touches.

std::string StandingPlaces::keyUnder(engine::Point location) const {
    const Sprite* top = nullptr;
    std::string key;
    for (const auto& [each, picture] : shown_) {
        // The highest z-order wins, so a card in front hides those behind it. Among equal orders,
        // the later key wins. If no card is hit, the key stays empty, which `coversPoint()` relies
        // on.
        if (!picture->containsPoint(location) || (top && top->getZOrder() > picture->getZOrder())) continue;
        top = picture.get();
        key = each;
    }
    return key;
}

bool StandingPlaces::onTouchBegan(engine::Touch& touch) {
    return touch.tryPress() && touched_.begin(touch, keyUnder(touch.getLocation()));
}

void StandingPlaces::onTouchEnded(engine::Touch& touch) {
    // The press is ended before the check for movement, so a drag ends it too, but without a tap.
    const auto touched = touched_.end(touch);
    if (touched && !touch.hasMoved()) onTapped_(*touched);
}

void StandingPlaces::onTouchCancelled(engine::Touch& touch) {
    touched_.end(touch);
}

// --- Animations.

void StandingPlaces::play(engine::ColorLayer* veil, RZCardUserData* result, std::function<void()> onEnd) {
    touched_.clear();
    if (result) {
        std::vector<Sprite*> pictures;
        // Empties `shown_`, so the next `show()` starts afresh, while `leaving` keeps the pictures
        // alive during the call below.
        const auto leaving = std::exchange(shown_, {});
        for (const auto& [key, picture] : leaving) pictures.push_back(picture.get());
        // Guarantees two elements for the indexing below. They are in the order of their keys.
        pictures.resize(2);
        Sprite* evolved = RZTeamCardSprite::create(result, 1, true);
        return playEvolution(veil, pictures[0], pictures[1], evolved, std::move(onEnd));
    }
    // Sold cards are only hidden here. They stay in `shown_` until a `show()` finds that their
    // keys have left the choice.
    for (const auto& [key, picture] : shown_) {
        RZElementCache::sharedInstance()->playSkill(
            "effect5012", picture.get(), 0,
            engine::whileAlive(picture.get(), [sold = picture.get()] { sold->setVisible(false); }));
    }
    runAction(
        engine::Sequence::create(engine::DelayTime::create(kSaleTime), engine::CallFunc::create(std::move(onEnd))));
}
