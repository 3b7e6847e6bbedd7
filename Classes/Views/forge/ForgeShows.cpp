/*
 * Plays the forge's animations as timed actions that run side by side on the veil and its
 * pictures. Nothing signals from one to the next: they meet because their durations, counted in
 * `kStep`, add up to the same moments, so a changed duration must be matched in the others.
 * `playEvolution` adds the old cards, the flash, the rays and the portal, and leaves the new card
 * and the call of `onEnd` to `playArrival`.
 */
#include "Views/forge/ForgeShows.h"

#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Utils/RZAction.h"
#include "Utils/Resources.h"
#include "engine/actions/Actions.h"

using engine::CallFunc;
using engine::DelayTime;
using engine::FadeTo;
using engine::MoveBy;
using engine::MoveTo;
using engine::Node;
using engine::Point;
using engine::Sequence;
using engine::Sprite;

namespace {

constexpr float kStep = 0.03f;
constexpr float kSwing = 15 * kStep;
constexpr float kFade = 10 * kStep;
// As long as the four moves in `swingIntoOne`, 15 + 12 + 8 + 8 steps, and as the flash until it
// begins to fade, 38 + 5 steps. The new picture therefore appears while the veil is fully white.
constexpr float kMeeting = 43 * kStep;
constexpr int kSwings = 3;
enum { kRaysOrder = 301, kPortalOrder, kCardOrder };

Point stageOf(const Node* veil) {
    const auto [width, height] = veil->getContentSize();
    return {width / 2, height * 0.6f};
}

void hide(Sprite* picture) {
    auto* card = dynamic_cast<RZTeamCardSprite*>(picture);
    // The ground of an item's cell is transparent already. `FadeOut` would first make it opaque.
    if (!card) return void(picture->runAction(FadeTo::create(kFade, 0)));
    card->hideAllDisplaySprite();
    card->getHeroCard()->runAction(engine::FadeOut::create(kFade));
}

/// Shows the picture after a pause, repeats the moves `there` and `back`, and fades the picture out.
void appear(Node* veil, Sprite* picture, int z, engine::FiniteAction* there, engine::FiniteAction* back) {
    picture->setAnchorPoint(0.5f, 0.5f);
    picture->setPosition(stageOf(veil));
    picture->setVisible(false);
    veil->addChild(picture, z);
    // The callback may hold a plain pointer, because the picture itself runs this sequence. The
    // last pause gives `hide` time to fade the picture before it is removed.
    picture->runAction(Sequence::create(DelayTime::create(kMeeting), engine::Show::create(),
                                        engine::Repeat::create(Sequence::create(there, back), kSwings),
                                        CallFunc::create([picture] { hide(picture); }), DelayTime::create(kFade),
                                        RZRemove::create()));
}

void swingIntoOne(Node* veil, Sprite* picture) {
    // Must be calculated while the picture still has its parent, whose coordinates are converted
    // to the veil's.
    const Point position = veil->convertToNodeSpace(picture->getParent()->convertToWorldSpace(picture->getPosition()));
    // Keeps the picture alive between its two parents.
    const engine::Ref<Sprite> keeper(picture);
    picture->stopAllActions();
    picture->removeFromParent();
    picture->setPosition(position);
    veil->addChild(picture, kRaysOrder - 1);
    // Negative for a picture right of the middle, so the two cards move in opposite directions.
    // With the middle at 320, a card at 200 goes to 440, 200, 368 and 320.
    const float way = stageOf(veil).x - position.x;
    if (auto* card = dynamic_cast<RZTeamCardSprite*>(picture)) {
        card->getHeroCard()->runAction(engine::TintTo::create(kMeeting, engine::kBlack));
    }
    picture->runAction(
        Sequence::create(MoveBy::create(15 * kStep, {2 * way, 0}), MoveBy::create(12 * kStep, {-2 * way, 0}),
                         MoveBy::create(8 * kStep, {1.4f * way, 0}),
                         MoveTo::create(8 * kStep, {stageOf(veil).x, position.y}), engine::Hide::create()));
}

}  // namespace

void playArrival(Node* veil, Sprite* picture, const std::string& effect, std::function<void()> onEnd) {
    const float way = picture->getBoundingBox().size.height * 0.05f;
    appear(veil, picture, kCardOrder, MoveBy::create(kSwing, {0, -way}), MoveBy::create(kSwing, {0, way}));
    // The effect begins while the picture is still hidden, so it can't be a child of the picture.
    auto* place = Node::create();
    place->setContentSize(picture->getContentSize());
    place->setAnchorPoint(0.5f, 0.5f);
    // `appear` has set this position, so it must run first.
    place->setPosition(picture->getPosition());
    veil->addChild(place, kCardOrder);
    RZElementCache::sharedInstance()->playSkill(effect, place);
    // The end is 1.29 + 2.7 + 0.3 = 4.29 seconds after the start. The veil runs this, since the
    // picture removes itself at that time.
    veil->runAction(Sequence::create(DelayTime::create(kMeeting + 2 * kSwings * kSwing + kFade),
                                     CallFunc::create(std::move(onEnd))));
}

void playEvolution(engine::ColorLayer* veil, Sprite* card, Sprite* material, Sprite* evolved,
                   std::function<void()> onEnd) {
    for (Sprite* picture : {card, material}) {
        if (picture) swingIntoOne(veil, picture);
    }
    veil->setColor(engine::kWhite);
    veil->runAction(
        Sequence::create(FadeTo::create(38 * kStep, 255), DelayTime::create(5 * kStep), FadeTo::create(17 * kStep, 0)));

    auto* rays = Sprite::create(getResourcePath("uipng/evolve02.png"));
    rays->setScale(3);
    appear(veil, rays, kRaysOrder, engine::RotateBy::create(kSwing, 360), engine::RotateBy::create(kSwing, -360));
    auto* portal = Sprite::create(getResourcePath("uipng/evolve01.png"));
    portal->setScale(4);
    // The same distance as in `playArrival`, so that the portal and the card tremble together.
    const float way = evolved->getBoundingBox().size.height * 0.05f;
    appear(veil, portal, kPortalOrder, MoveBy::create(kSwing, {0, -way}), MoveBy::create(kSwing, {0, way}));
    playArrival(veil, evolved, "effect5002", std::move(onEnd));
}
