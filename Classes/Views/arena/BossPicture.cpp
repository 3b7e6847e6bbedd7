/*
 * Draws the boss from one head sprite, with a fire behind it and its eyelid and breath fixed to
 * the head so that they follow its movements. `init` starts the endless breathing and blinking and
 * schedules `roar`, which turns the head and switches the breath on for a while. `takeHit` moves
 * the whole node instead of the head, so a flinch can run in the middle of a roar.
 */
#include "Views/arena/BossPicture.h"

#include "Component/Layout.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/actions/Actions.h"

using namespace engine;

namespace {
constexpr Point kEye{0.517f, 0.735f}, kMouth{0.2f, 0.555f};
constexpr float kBetweenRoars = 7;
constexpr int kHit = 1;  // tag of what it does then
}  // namespace

bool BossPicture::init() {
    head_ = Sprite::create(getResourcePath("card/w001i.png"));
    const Size size = head_->getContentSize();
    setContentSize(size);
    // It moves as its neck does, which comes in from the right.
    head_->setAnchorPoint(1, 0.2f);
    // This is the same point as the anchor, so at rest the head exactly covers the node's area.
    head_->setPosition(size.width, size.height * 0.2f);

    auto* fire = ParticleSystem::create("particle/dragonfire.plist");
    fire->setPosition(size.width / 2, size.height * 0.2f);
    fire->setScale(getResourceScale() * 1.4f);
    addChild(fire);
    addChild(head_.get());
    addBlinking();

    breath_ = ParticleSystem::create("particle/dragonbreath.plist");
    breath_->setPosition(size.width * kMouth.x, size.height * kMouth.y);
    breath_->setScale(getResourceScale());
    // Keeps the breath off until `roar` restarts it.
    breath_->stopSystem();
    head_->addChild(breath_.get());

    head_->runAction(
        RepeatForever::create(Sequence::create(ScaleTo::create(1.9f, 1.025f), ScaleTo::create(2.3f, 1.0f))));
    schedule(
        "roar", [this](float) { roar(); }, kBetweenRoars, kForever, 2);
    return true;
}

void BossPicture::addBlinking() {
    Sprite* lid = Layout(head_.get()).add(Sprite::create(getResourcePath("card/w001i_shut.png")), kEye);
    lid->setVisible(false);
    lid->runAction(RepeatForever::create(
        Sequence::create(DelayTime::create(3.4f), Show::create(), DelayTime::create(0.14f), Hide::create())));
}

/// It draws back, and thrusts its head forward with its fire.
void BossPicture::roar() {
    // The breath lasts 0.45 + 0.16 + 10 * 0.1 = 1.61 seconds, and the head is back at 0 after
    // 2.41, well before the next roar. Each shake turns by 1.2 and back, so the shaking adds no
    // rotation.
    breath_->resetSystem();
    head_->runAction(Sequence::create(
        RotateTo::create(0.45f, 2.6f), RotateTo::create(0.16f, -3),
        Repeat::create(Sequence::create(RotateBy::create(0.05f, 1.2f), RotateBy::create(0.05f, -1.2f)), 10),
        CallFunc::create([this] { breath_->stopSystem(); }), RotateTo::create(0.8f, 0)));
}

void BossPicture::takeHit() {
    // A new hit replaces a running flinch, whose last step would otherwise turn the head white too
    // early.
    stopActionByTag(kHit);
    setPosition(getPosition());
    head_->setColor({255, 120, 110});
    auto* flinch = Sequence::create(JumpBy::create(0.3f, {}, getContentSize().height * 0.012f, 2),
                                    CallFunc::create([this] { head_->setColor(kWhite); }));
    flinch->setTag(kHit);
    runAction(flinch);
}
