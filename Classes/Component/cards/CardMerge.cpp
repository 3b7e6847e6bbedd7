/*
 * Plays the merging of a ring of cards in three steps: `burn` shrinks each card's picture,
 * `throwFire` sends a ball of fire to the card in the middle, and `strike` plays the final effect
 * there. The steps are chained by callbacks at the end of action sequences, which share one
 * `Merge` that counts the arrivals. Where the middle card or its picture is lacking, the chain is
 * cut short and goes straight to `onEnd`.
 */
#include "Component/cards/CardMerge.h"

#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Utils/RZAction.h"
#include "Utils/Scales.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/TextureCache.h"

#include <algorithm>
#include <memory>
#include <utility>

using engine::CallFunc;
using engine::DelayTime;
using engine::Point;
using engine::Sequence;
using engine::Sprite;

namespace {

constexpr float kBurnTime = 0.6f;
constexpr float kFlightTime = 0.6f;
constexpr int kBeforeCardsZ = 999;
constexpr int kStrikeZ = 800;
constexpr float kDrawnTimeFactor = 0.08f;

// State of one merge, kept alive by the callbacks that hold its `MergePtr`. The weak reference
// doesn't keep the card in the middle alive, so each step has to check it again.
struct Merge {
    engine::WeakRef<RZSelCard> center;
    std::string effect;
    int viewType = 0;
    std::function<void()> onEnd;
    int awaited = 0;
};
using MergePtr = std::shared_ptr<Merge>;

// True for 0, 1, 2, 5, 6 and 7. These types are played with `playSkill`, the others frame by frame
// on the card's picture.
bool isInEffectTable(int viewType) {
    return viewType >= 0 && viewType <= 7 && viewType != 3 && viewType != 4;
}

void strike(const MergePtr& merge) {
    const auto end = [merge] {
        // `strike` can run more than once for a merge. Emptying `onEnd` before the call makes sure
        // that it runs only the first time.
        if (const auto onEnd = std::exchange(merge->onEnd, nullptr)) onEnd();
    };
    RZSelCard* center = merge->center.get();
    if (!center) return end();
    auto& effects = *RZElementCache::sharedInstance();
    if (isInEffectTable(merge->viewType)) return effects.playSkill(merge->effect, center, kStrikeZ, end);
    Sprite* picture = center->getChildSprite();
    // If the effect can't start, nothing would call `end` later, so it is called here.
    if (!picture || !effects.playEffect(merge->effect, kDrawnTimeFactor, picture, end, {.tag = 0})) end();
}

/// Throws a ball of fire from the card to the card in the middle.
void throwFire(const RZSelCard& card, const MergePtr& merge) {
    const RZSelCard* center = merge->center.get();
    if (!center) return strike(merge);
    // Both positions are used in the coordinates of the card's parent, where the fire is added.
    // The ring and the middle card therefore need the same parent, or parents with the same
    // coordinates.
    const Point from = card.getPosition() + Point{0, card.getContentSize().height * 0.2f};
    const Point to = center->getPosition() + Point{0, center->getContentSize().height * 0.6f};
    auto* fire = engine::ParticleSystem::create("particle/guanqiu.plist");
    fire->setTexture(engine::TextureCache::shared().addImage("particle/fire.png"));
    fire->setPosition(from);
    fire->setScale(0.8f * getResourceScale());
    const auto arrive = [merge] {
        // Balls that arrive after the count has reached 0 make it negative and strike again. With
        // six burning cards, `awaited` starts at 5, so the fifth and the sixth ball both strike.
        if (--merge->awaited <= 0) strike(merge);
    };
    // The arrival is counted a second after the flight ends, not when the ball lands.
    fire->runAction(Sequence::create(engine::BezierTo::create(kFlightTime, {{from.x, to.y}, {to.x, from.y}, to}),
                                     RZZorderTo::create(kBeforeCardsZ), DelayTime::create(1), CallFunc::create(arrive),
                                     RZRemove::create()));
    card.getParent()->addChild(fire, card.getZOrder());
}

void burn(const RZSelCard& card, int instance, const MergePtr& merge) {
    Sprite* picture = card.getChildSprite();
    Sprite* art = picture;
    if (auto* teamCard = dynamic_cast<RZTeamCardSprite*>(picture)) {
        teamCard->hideAllDisplaySprite();
        art = teamCard->getHeroCard();
    }
    RZElementCache::sharedInstance()->playEffect("effect0002", kDrawnTimeFactor, picture, {},
                                                 {.index = instance, .tag = 0, .scale = getResourceScale()});
    // The card's fire leaves after 0.75 s: a delay of 0.1, the burning of 0.6 and a delay of 0.05.
    art->runAction(Sequence::create(
        DelayTime::create(0.1f),
        engine::Spawn::create(engine::FadeOut::create(kBurnTime), engine::ScaleTo::create(kBurnTime, 0.1f)),
        DelayTime::create(0.05f), CallFunc::create([&card, merge] { throwFire(card, merge); }),
        engine::Hide::create()));
}

}  // namespace

void playCardMerge(const std::vector<engine::Ref<RZSelCard>>& cards, RZSelCard* center, const std::string& effect,
                   int viewType, std::function<void()> onEnd) {
    const auto merge = std::make_shared<Merge>(Merge{center, effect, viewType, std::move(onEnd)});
    const auto burns = [](const auto& card) { return card->getChildSprite() != nullptr; };
    const auto fires = static_cast<int>(std::ranges::count_if(cards, burns));
    // Without a burning card no ball would ever arrive, so the effect has to start at once.
    if (!center || fires == 0) return strike(merge);
    // The effect starts when this many balls of fire have arrived. Usually one base of the ring is empty and throws
    // none. If every base has a card, the effect starts one ball too early, and plays again when the last one arrives.
    merge->awaited = std::clamp(static_cast<int>(cards.size()) - 1, 1, fires);
    // Numbers only the cards that burn, so that each of their effects has its own index.
    int instance = 0;
    for (const auto& card : cards) {
        if (burns(card)) burn(*card, instance++, merge);
    }
}
