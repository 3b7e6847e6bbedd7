/*
 * Reveals new cards through a chain of timed actions. build() starts it after a second; showNext()
 * puts one card on the background and, when its time is up, calls itself for the next card, or
 * showAll() after the last. showAll() hands the same cards to a popup, whose closing makes this
 * layer leave. The chain must be started only once, since each link moves next_ on.
 */
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "UserData/RZCardUserData.h"
#include "Utils/RZAction.h"
#include "Utils/Random.h"
#include "Utils/Scales.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/ParticleSystem.h"

using engine::DelayTime;
using engine::Ref;
using engine::RepeatForever;
using engine::ScaleTo;
using engine::Sequence;
using engine::Sprite;

namespace {

constexpr engine::Point kPortal{0.5f, 0.7f};
constexpr int kCardOrder = 50;
// Three cards take 1 + 2 * (0.5 + 0.8) + (0.5 + 2) = 6.1 seconds from build() to the popup.
constexpr float kSpringTime = 0.5f, kSecondsOpen = 0.8f, kSecondsOfLast = 2;

/// Shows new cards coming out of a portal, one after the other. Then opens a popup in which the player can look at
/// them, and closes after that.
class RZPortalLayer : public RZBaseLayer {
public:
    explicit RZPortalLayer(RZ::Records<RZCardUserData> cards) : cards_(std::move(cards)) {}
    bool init() override;
    void build() override;

private:
    void addPortal();
    void showNext();
    engine::FiniteAction* springOut() const;
    void showAll();

    RZ::Records<RZCardUserData> cards_;
    std::size_t next_ = 0;
};

}  // namespace

LoadingData* LoadingPortalData::create(RZ::Records<RZCardUserData> cards) {
    return LoadingData::create({.name = "LoadingPortalData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-rankpay")},
                                .view = makeScreen<RZPortalLayer>(cards)});
}

// Fails without cards, because showNext() reads cards_[next_] without checking the range.
bool RZPortalLayer::init() {
    leaveAnimation_ = Leaving::AtOnce;
    return !cards_.empty() && RZBaseLayer::init("uipng/theportal.png", "", false);
}

void RZPortalLayer::build() {
    addPortal();
    background_->runAction(Sequence::create(DelayTime::create(1), engine::CallFunc::create([this] { showNext(); })));
}

/// Adds the portal, which pulses in a dark area.
void RZPortalLayer::addPortal() {
    Sprite* dusk = createColorRect(getContentSize(), {50, 50, 50}, 180);
    Layout(background_.get()).add(dusk, kPortal)->setScale(2);
    dusk->runAction(
        RepeatForever::create(Sequence::create(ScaleTo::create(2, 2.5f), ScaleTo::create(2, 2), DelayTime::create(2))));

    // The ring and the particles are children of the dark area, so they pulse with it: the ring's
    // scale of 2 becomes 4 to 5 in all. The cards are added to the background instead and keep
    // their own size.
    const Layout portal(dusk);
    Sprite* ring = portal.picture("huan_recurit.png", {0.5f, 0.5f});
    ring->setScale(2);
    ring->runAction(RepeatForever::create(engine::RotateBy::create(1.5f, 180)));
    portal.add(engine::ParticleSystem::create("particle/effect5011.plist"), {0.5f, 0.5f})->setScale(getResourceScale());
}

void RZPortalLayer::showNext() {
    // Must be read before next_ moves on below. The callback keeps this copy to choose between the
    // popup and the next card.
    const bool isLast = next_ + 1 == cards_.size();
    Sprite* card = RZTeamCardSprite::create(cards_[next_++].get(), 1.3f, true);
    Layout(background_.get()).add(card, kPortal)->setZOrder(kCardOrder);
    RZElementCache::sharedInstance()->playSkill("effect5011", card, -1);
    card->setScale(0.1f);
    // The callback runs before the removal, so the next card is already there when this one goes.
    card->runAction(Sequence::create(springOut(), DelayTime::create(isLast ? kSecondsOfLast : kSecondsOpen),
                                     engine::CallFunc::create([this, isLast] {
                                         if (isLast) return showAll();
                                         showNext();
                                     }),
                                     RZRemove::create()));
}

/// The card moves away from the portal and back, and grows meanwhile.
engine::FiniteAction* RZPortalLayer::springOut() const {
    // Both axes use the width: at 640, a card moves up to 128 sideways, and up to 32 down or 64
    // up. The two moves cancel out, so it ends where it started, just as it reaches full size.
    const float width = background_->getContentSize().width;
    const engine::Point away{static_cast<float>(randomBetween(-0.2, 0.2)) * width,
                             static_cast<float>(randomBetween(-0.05, 0.1)) * width};
    return engine::Spawn::create(ScaleTo::create(kSpringTime, 1),
                                 Sequence::create(engine::MoveBy::create(kSpringTime / 3, away),
                                                  engine::MoveBy::create(kSpringTime * 2 / 3, away * -1)));
}

void RZPortalLayer::showAll() {
    // closeFunc is set before the popup is shown. It ignores the popup's result: the portal leaves
    // in the same way after each.
    LoadingData* list = LoadingCardData::create(cards_);
    // Waits until the popup with the cards has shrunk and disappeared, and then closes the portal behind it.
    list->closeFunc = whileAlive(this, [this](int) {
        scheduleOnce(
            "leave", [this](float) { doLeave(Closing::Cancelled); }, kShrinkSeconds);
    });
    LoadingLayer::showLayer(list, this);
}
