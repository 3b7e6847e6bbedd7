/*
 * Checks what changes as time passes: the frames that an Animate gives to its sprite, and the
 * birth, movement and end of particles. No clock is involved, because each test hands the seconds
 * to step or update itself, so the outcome depends on those numbers alone. The particle tests
 * share a small plist, to which each adds its own keys.
 */
#include "engine/actions/Composed.h"
#include "engine/drawing/Animation.h"
#include "engine/drawing/ParticleSystem.h"
#include "tests/support/Canvas.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"

using namespace engine;

namespace {

/// Runs an action for some seconds as the engine does. The first step of an action takes no time.
void play(FiniteAction* action, Node* target, float seconds) {
    action->startWithTarget(target);
    action->step(0);
    action->step(seconds);
}

TEST(Animate, ShowsItsFramesInTurn) {
    std::vector<Ref<SpriteFrame>> frames;
    for (int i = 0; i < 3; ++i) {
        frames.emplace_back(SpriteFrame::create(Texture::create(paintQuarters(2, 2)), {0, 0, 2, 2}));
    }
    auto* animation = Animation::create(frames, 0.5f);
    auto* sprite = Sprite::createWithTexture(Texture::create(paintQuarters(2, 2)));
    // Held by a Ref, so that the frame stays alive while the sprite shows others and can be
    // compared at the end.
    const Ref<SpriteFrame> own = sprite->getSpriteFrame();

    auto* action = Animate::create(animation);
    EXPECT_FLOAT_EQ(action->getDuration(), 1.5f);
    // Each frame lasts 0.5 seconds, so 0.6 falls into the second one. In reverse, 1.4 falls into
    // the last half second, which shows the first frame.
    play(action, sprite, 0.6f);
    EXPECT_EQ(sprite->getSpriteFrame(), frames[1].get());
    play(action->reverse(), sprite, 1.4f);
    EXPECT_EQ(sprite->getSpriteFrame(), frames[0].get());

    // The reversed action has left frames[0] in the sprite. Its own frame must be back before the
    // next start, because stop is expected to restore what the sprite showed then.
    sprite->setSpriteFrame(own.get());
    animation->setRestoreOriginalFrame(true);
    play(action, sprite, 2);
    EXPECT_EQ(sprite->getSpriteFrame(), frames[2].get());
    action->stop();
    EXPECT_EQ(sprite->getSpriteFrame(), own.get());

    auto* forever = RepeatForever::create(action);
    forever->startWithTarget(sprite);
    // The five steps pass the 1.5 seconds of one round, so the action starts again while an
    // animation frame is showing. That frame must not be taken for the sprite's own.
    for (int i = 0; i < 5; ++i) forever->step(0.4f);
    EXPECT_NE(sprite->getSpriteFrame(), own.get());
    forever->stop();
    EXPECT_EQ(sprite->getSpriteFrame(), own.get()) << "the sprite didn't get its own picture back after several rounds";
}

class Particles : public testing::Test {
protected:
    ParticleSystem* make(const std::string& more) {
        files_.write("particles.plist",
                     "<plist><dict><key>maxParticles</key><integer>10</integer>"
                     "<key>particleLifespan</key><real>1</real><key>startParticleSize</key><real>4</real>"
                     "<key>finishParticleSize</key><real>-1</real><key>startColorRed</key><real>1</real>"
                     "<key>startColorAlpha</key><real>1</real><key>finishColorAlpha</key><real>1</real>"
                     "<key>finishColorRed</key><real>1</real>" +
                         more + "</dict></plist>");
        auto* system = ParticleSystem::create("particles.plist");
        // A white picture, so that a particle shows exactly the red from the plist.
        system->setTexture(Texture::create(paint(2, 2, [](int, int) { return kWhite; })));
        return system;
    }

    const TemporaryFiles files_;
};

TEST_F(Particles, TheParticleSystemIsRemovedAfterItsLastParticle) {
    auto* parent = Node::create();
    auto* system = make("<key>duration</key><real>0.5</real>");
    system->setAutoRemoveOnFinish(true);
    parent->addChild(system);
    // After 0.6 seconds the duration of 0.5 is over, but the particles live for one second and so
    // some remain. The 1.2 seconds below outlast them all.
    for (int i = 0; i < 6; ++i) system->update(0.1f);
    EXPECT_FALSE(system->isActive());
    EXPECT_GT(system->getParticleCount(), 0);
    EXPECT_EQ(system->getParent(), parent);
    for (int i = 0; i < 12; ++i) system->update(0.1f);
    EXPECT_EQ(system->getParent(), nullptr);
}

TEST_F(Particles, StayInPlaceOrMoveWithTheirSystem) {
    const struct {
        ParticleSystem::PositionType type;
        bool isMoved;
    } cases[] = {{ParticleSystem::PositionType::Free, false}, {ParticleSystem::PositionType::Grouped, true}};
    for (const auto& [type, isMoved] : cases) {
        auto* parent = Node::create();
        auto* system = make("<key>duration</key><real>-1</real>");
        system->setPositionType(type);
        system->setPosition({10, 10});
        system->setScale(2);
        parent->addChild(system);
        // Ten particles with a lifespan of one second make one birth every 0.1 seconds, so one
        // particle exists after 0.15.
        system->update(0.15f);
        ASSERT_EQ(system->getParticleCount(), 1);
        Canvas canvas({40, 40});
        canvas.show(parent);
        // Size 4 at scale 2 covers 8 pixels, from 6 to 14 around the position. So 7,7 is inside
        // and 5,10 is outside.
        EXPECT_EQ(canvas.at(7, 7), kRed);
        EXPECT_EQ(canvas.at(5, 10), kBlack);

        system->setPosition({30, 10});
        canvas.show(parent);
        EXPECT_EQ(canvas.at(isMoved ? 30 : 10, 10), kRed);
        system->setPosition({10, 10});
        // Moves the parent instead of the system. A free particle has to stay in place here too.
        // No time passes between the pictures, so the particle is the same one.
        parent->setPosition({0, 20});
        canvas.show(parent);
        EXPECT_EQ(canvas.at(10, isMoved ? 30 : 10), kRed);
    }
}

TEST_F(Particles, AMissingFileIsLoggedAndDrawsNothing) {
    LogLines log;
    // A system is returned even without its file, so callers can go on using it.
    auto* system = ParticleSystem::create("particle/none.plist");
    system->update(1);
    EXPECT_EQ(system->getParticleCount(), 0);
    EXPECT_TRUE(log.mention("particle/none.plist"));
}

}  // namespace
