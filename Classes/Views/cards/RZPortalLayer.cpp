#include "Views/cards/RZPortalLayer.h"

#include "Component/Layout.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "Views/cards/CardReveal.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/ParticleSystem.h"

using engine::DelayTime;
using engine::Ref;
using engine::RepeatForever;
using engine::ScaleTo;
using engine::Sequence;
using engine::Sprite;

namespace {

constexpr engine::Point kPortal{0.5f, 0.58f};
constexpr int kCardOrder = 50;
constexpr float kSecondsOpen = 0.8f, kSecondsOfLast = 2;

}  // namespace

LoadingData* LoadingPortalData::create(RZ::Records<RZCardUserData> cards) {
    return LoadingData::create({.name = "LoadingPortalData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-rankpay")},
                                .view = makeScreen<RZPortalLayer>(cards)});
}

bool RZPortalLayer::init() {
    leaveAnimation_ = Leaving::AtOnce;
    if (cards_.empty() || !initnone()) return false;
    setColor(engine::kBlack);
    setOpacity(255);
    return true;
}

void RZPortalLayer::build() {
    // Larger than the content, so that it fills the window.
    Layout(background_.get()).add(Sprite::create(getResourcePath("uipng/theportal.png")), {0.5f, 1}, {0.5f, 1});
    addPortal();
    background_->runAction(Sequence::create(DelayTime::create(1), engine::CallFunc::create([this] { showNext(); })));
}

void RZPortalLayer::addPortal() {
    const Layout page(background_.get());
    Sprite* ring = page.picture("huan_recurit.png", kPortal);
    ring->setScale(1.5f);
    ring->runAction(RepeatForever::create(engine::RotateBy::create(1.5f, 180)));
    ring->runAction(RepeatForever::create(
        Sequence::create(ScaleTo::create(2, 1.9f), ScaleTo::create(2, 1.5f), DelayTime::create(2))));

    auto* sparks = engine::ParticleSystem::create("particle/effect5011.plist");
    sparks->setScale(getResourceScale());
    page.add(sparks, kPortal);
}

void RZPortalLayer::showNext() {
    const bool isLast = next_ + 1 == cards_.size();
    CardReveal* card = CardReveal::create(cards_[next_++].get());
    Layout(background_.get()).add(card, kPortal)->setZOrder(kCardOrder);
    card->play(isLast ? kSecondsOfLast : kSecondsOpen, [this, card, isLast] {
        card->removeFromParent();
        if (isLast) {
            showAll();
        } else {
            showNext();
        }
    });
}

void RZPortalLayer::showAll() {
    LoadingData* list = LoadingCardData::create(cards_);
    list->closeFunc = whileAlive(this, [this](int) { doLeave(Closing::Cancelled); });
    LoadingLayer::showLayer(list, this);
}
