/*
 * Keeps a ring of pictures in step with the player's choice, reports taps on them and plays the
 * final animation. `shown_` links each chosen key to its place on the ring: `show()` compares it
 * with the choice, removes what has left and adds what is new. For a reincarnation, the ring also
 * holds unknown cards, and `showUsedUp()` marks cards until their number matches the count of
 * steps. `show()` has to run before `play()`, because the marking looks up each chosen key in
 * `shown_`.
 */
#include "Views/forge/RingPlaces.h"

#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Data/Ids.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/TextureCache.h"

#include <algorithm>

using engine::Sprite;

namespace {

constexpr int kRollQuarters = 13;

// Any mode besides skill and empower gets the last effect. A reincarnation gets it too, but
// `play()` starts its own effect for that mode.
std::string mergeEffectOf(CardMakeTypeEnum mode) {
    return mode == kCardMakeSkill ? "effect5004" : mode == kCardMakeEmpower ? "effect5005" : "effect5010";
}

}  // namespace

// Both lengths of the ring come from the page's width, so its shape doesn't depend on the page's
// height: a width of 640 gives 256 and 80.
RZEllipseSprite* addRing(engine::Node* parent, engine::Size page, engine::Point center) {
    auto* ring = RZEllipseSprite::create({center, page.width * 0.4f, page.width * 0.125f});
    Sprite* light = Sprite::createWithSpriteFrameName("road_circle_light.png");
    const engine::Size size = ring->getContentSize(), drawn = light->getContentSize();
    // The two axes are scaled separately, so the light becomes as wide as the ring and 1.3 times
    // as high, whatever the proportions of its picture.
    light->setScale(size.width / drawn.width, size.height * 1.3f / drawn.height);
    light->setPosition(size.width / 2, size.height / 2);
    ring->addChild(light);
    parent->addChild(ring);
    return ring;
}

RingPlaces::RingPlaces(engine::Size size, engine::Point center, const ForgeChoice& choice, OnTapped onTapped)
    : ForgePlaces(choice, std::move(onTapped)) {
    setContentSize(size);
    ring_ = addRing(this, size, center);
    ring_->setAnimateFile(mergeEffectOf(choice.getMode()));
    ring_->setViewType(choice.getMode());
    ring_->setSelectFunc([this](RZSelCard* card) {
        // A null card stands for the one in the middle. Unknown cards have no entry in `shown_`,
        // so a tap on one reports nothing.
        if (!card) card = ring_->getCenterCard();
        const auto found = std::ranges::find_if(shown_, [card](const auto& entry) { return entry.second == card; });
        // The key is copied because the handler may change the choice, and a `show()` that follows
        // would erase the entry that holds it.
        if (found != shown_.end()) onTapped_(std::string(found->first));
    });
    if (isReincarnation()) addUnknownCards();
}

void RingPlaces::addUnknownCards() {
    Sprite* unknown = Sprite::create(getResourcePath("card/x.png"));
    const engine::Size size = unknown->getContentSize();
    auto* fire = engine::ParticleSystem::create("particle/plasmaengine.plist");
    fire->setTexture(engine::TextureCache::shared().addImage("particle/plasmaengine.png"));
    fire->setScale(2.8f * getResourceScale());
    fire->setPosition(size.width / 2, size.height * 0.12f);
    unknown->addChild(fire, 1);
    ring_->addNewCenterObject(unknown);

    for (int i = 0; i < ForgeChoice::kRingPlaces; ++i) {
        const auto card = RZCardUserData::createWithIDC(Card::Unknown);
        Sprite* picture = RZTeamCardSprite::create(card.get(), 1, true);
        picture->setTag(Card::Unknown);
        ring_->addNewObject(picture, 0.3f, 0.1f)->setDataSource(card.get());
    }
}

void RingPlaces::show() {
    const auto& things = choice_.getThings();
    for (auto entry = shown_.begin(); entry != shown_.end();) {
        const bool stays = std::ranges::any_of(things, [&](const auto& thing) { return thing.key == entry->first; });
        if (!stays) ring_->removeObject(entry->second.get());
        entry = stays ? std::next(entry) : shown_.erase(entry);
    }
    for (const ForgeChoice::Thing& thing : things) {
        // A thing that stays keeps its picture and its place, so repeated calls add nothing twice.
        if (shown_.contains(thing.key)) continue;
        Sprite* picture = createPicture(thing);
        shown_[thing.key] = thing.isMain
                                ? ring_->addNewCenterObject(picture)
                                : ring_->addNewObject(picture, thing.card ? 0.3f : 0.4f, thing.card ? 0.1f : 0.3f);
    }
    // Comes last, because `showUsedUp()` needs an entry in `shown_` for each chosen key.
    if (isReincarnation()) showUsedUp(RZ::player().reincarnate);
}

/// Shows which cards the reincarnation has used up: each step uses up a chosen card or an unknown one.
void RingPlaces::showUsedUp(int steps) {
    steps_ = steps;
    // Counts the steps that no marked card accounts for yet. With 5 steps, 2 chosen cards used up
    // and 1 unknown card marked, 5 - 2 - 1 = 2 more unknown cards get selected below.
    int unknownLeft = steps;
    for (const ForgeChoice::Thing& thing : choice_.getThings()) {
        if (!thing.card->isReincarnateEnd) continue;
        --unknownLeft;
        if (auto* picture = dynamic_cast<RZTeamCardSprite*>(shown_[thing.key]->getChildSprite()))
            picture->setGrayColor();
    }
    for (int i = 0; const RZSelCard* card = ring_->getObject(i); ++i) {
        // An unknown card is recognized by its tag, and the flag in its data source tells whether
        // an earlier call has marked it.
        if (card->getTag() == Card::Unknown && card->getDataSource()->isReincarnateEnd) --unknownLeft;
    }
    // The player has given up the reincarnation, so the ring gets its unknown cards back.
    if (unknownLeft < 0 && choice_.getThings().empty()) ring_->resetUnknowCard();
    while (unknownLeft-- > 0) ring_->selectUnknowCard();
}

void RingPlaces::play(engine::ColorLayer*, RZCardUserData*, std::function<void()> onEnd) {
    if (isReincarnation()) {
        // After the last step, the server has already reset its count of steps to 0.
        const int steps = RZ::player().reincarnate;
        // If the ring showed 4 steps and the count is now 0, the ring shows 5.
        showUsedUp(steps > 0 ? steps : steps_ + 1);
        ring_->setCallFunc([this, onEnd = std::move(onEnd)] {
            if (RZ::player().reincarnate == 0) {
                ring_->resetUnknowCard();
                // Without this, `show()` would take the old keys for pictures that are still there
                // and skip them. It happens before `onEnd`, which may lead to `show()`.
                shown_.clear();
            }
            onEnd();
        });
        ring_->autoRolling(kRollQuarters);
        RZElementCache::sharedInstance()->playSkill("effect5006", ring_.get());
        return;
    }
    ring_->setCallFunc([this, onEnd = std::move(onEnd)] {
        // The animation has removed all pictures from the ring.
        shown_.clear();
        onEnd();
    });
    ring_->elfsFlying();
}
