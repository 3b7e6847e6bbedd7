/*
 * Plays one of three animations on a layer of its own, chosen by `type_` in `build`, and ends each
 * with `doLeave`. The banner calls it through `actionFunc`, and the chest through the last step of
 * its action sequence. The gift loops until a touch starts the opening effect, whose end closes
 * the layer. `giftBox_` links the two halves of that last path: `showGiftBox` sets it, and
 * `onTouchBegan` tests it.
 */
#include "Component/Animations.h"
#include "Component/effects/RZElementCache.h"
#include "Fight/scene/RZStreamerSprite.h"
#include "Utils/RZAction.h"
#include "Utils/Scales.h"
#include "Views/awards/Openers.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/Animation.h"

using engine::CallFunc;
using engine::DelayTime;
using engine::FadeIn;
using engine::FadeOut;
using engine::MoveBy;
using engine::Point;
using engine::RotateBy;
using engine::ScaleTo;
using engine::Sequence;
using engine::Spawn;
using engine::Sprite;

namespace {

/// The chest and the gift move in steps of this many seconds.
constexpr float kBeat = 0.04f;
constexpr engine::Color kDark{20, 20, 20};

/// An animation before a reward is shown: a banner, a chest or a gift. The banner and the chest close by themselves,
/// the gift after the player has touched it.
class RZStreamerLayer : public RZBaseLayer {
public:
    explicit RZStreamerLayer(StreamerShowTypeEnum type) : type_(type) {}
    bool init() override {
        leaveAnimation_ = Leaving::AtOnce;
        return initnone();
    }

    void build() override {
        // The banner returns before the dark colour and the fade are set up, so it appears without
        // them.
        if (type_ == kStreamerMission) return showMission();
        setColor(kDark);
        // Must be set before the fade starts, or the dark background would show at full strength
        // first.
        setOpacity(0);
        runAction(FadeIn::create(0.5f));
        if (type_ == kStreamerChest) {
            showChest();
        } else {
            showGiftBox();
        }
    }

    bool onTouchBegan(engine::Touch&) override {
        // `giftBox_` is null during the banner and the chest, so touches don't cut those short.
        if (giftBox_) onOpenGiftBox(whileAlive(this, [this] { doLeave(Closing::Cancelled); }));
        return true;
    }

private:
    void showMission() {
        // The callback and the delay are set before `comeOn` starts the banner. The callback is
        // what closes this layer.
        auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png", "string_rwwc.png");
        banner->actionFunc = whileAlive(this, [this] { doLeave(Closing::Cancelled); });
        banner->delay = 0.5f;
        banner->showOn(background_.get());
        banner->comeOn();
    }

    // Centres the picture horizontally and places it at a fraction of the background's height: on
    // 600 by 800, a `height` of 0.6 gives (300, 480).
    Sprite* add(Sprite* picture, int z, float scale = 1, float height = 0.5f) {
        const auto [width, rise] = background_->getContentSize();
        picture->setScale(scale * getContentScale());
        picture->setPosition(width / 2, rise * height);
        background_->addChild(picture, z);
        return picture;
    }
    /// A short move down to the left and back.
    static engine::FiniteAction* jolt(Point way) {
        // The two moves cancel out, so jolts can follow each other without the picture drifting.
        // One jolt takes two beats, 0.08 seconds.
        return Sequence::create(MoveBy::create(kBeat, way * -1), MoveBy::create(kBeat, way));
    }

    // --- The chest shakes, bursts open, and fades.
    void showChest() {
        Sprite* rays = add(Sprite::create("effect/chest/chest2-1.png"), 9, 1.5f);
        // The rays turn for 1.8 seconds and fade for 0.2. They outlast the closed chest, which is
        // replaced after 0.8 seconds.
        rays->runAction(Sequence::create(RotateBy::create(45 * kBeat, 320), FadeOut::create(5 * kBeat)));

        // The open chest is created first but stays hidden, since its size sets the length of the
        // jolts and the closed chest's last steps need it.
        Sprite* open = add(Sprite::create("effect/chest/chest-gold.png"), 11);
        open->setVisible(false);
        const auto [width, height] = open->getContentSize();
        const Point way{width * 0.05f, height * 0.05f};
        Sprite* shut = add(Sprite::create("effect/chest/chest-close.png"), 10);
        shut->setOpacity(0);
        // 12 + 2 + 2 + 4 beats pass before the burst, 0.8 seconds. The open chest is shown before
        // the closed one is removed, so there is no moment without a chest.
        shut->runAction(Sequence::create(FadeIn::create(12 * kBeat), jolt(way), jolt(way), DelayTime::create(4 * kBeat),
                                         CallFunc::create([this, open] { burst(open); }), RZRemove::create()));
    }

    void burst(Sprite* open) {
        open->setVisible(true);
        const float way = open->getContentSize().height * 0.1f;
        // This sequence decides when the layer closes: 2 + 37 + 10 beats, 1.96 seconds after the
        // burst. Any longer effect added to the burst would be cut off.
        open->runAction(Sequence::create(jolt({way, way}), DelayTime::create(37 * kBeat), FadeOut::create(10 * kBeat),
                                         CallFunc::create([this] { doLeave(Closing::Cancelled); })));

        auto* flash = createFileAnimation({.pattern = "effect/chest/chest1-%d.png", .last = 16, .delay = kBeat});
        Sprite* light = add(Sprite::create("effect/chest/chest1-1.png"), 13, 1.5f, 0.6f);
        // The light plays its pictures once, then sinks and fades at the same time during 12
        // beats.
        light->runAction(
            Sequence::create(engine::Animate::create(flash),
                             Spawn::create(FadeOut::create(12 * kBeat), MoveBy::create(12 * kBeat, {0, -way}))));
    }

    // --- The gift jumps in front of the sun until the player touches it.
    void showGiftBox() {
        Sprite* sun = add(Sprite::createWithSpriteFrameName("sunshine.png"), 10);
        // `ScaleTo` sets an absolute scale, so the content scale that `add` applied has to be
        // multiplied in again. The full turn ends at the angle where it began, which keeps the
        // loop smooth.
        const auto swell = [](float scale) {
            return Spawn::create(ScaleTo::create(2, scale * getContentScale()), RotateBy::create(2, 360));
        };
        sun->runAction(engine::RepeatForever::create(Sequence::create(swell(12), swell(5))));

        giftBox_ = add(Sprite::createWithSpriteFrameName("giftbox.png"), 11);
        const float hop = giftBox_->getContentSize().height * 0.05f;
        // Down and up cancel out, so the gift keeps its place however long the loop runs. One
        // round takes 39 beats, 1.56 seconds, and most of it is rest.
        giftBox_->runAction(engine::RepeatForever::create(Sequence::create(
            MoveBy::create(kBeat, {0, -hop}), MoveBy::create(kBeat, {0, hop}), DelayTime::create(37 * kBeat))));
    }

    /// Without `end`, the popup stays open. Nothing opens the gift in this way yet.
    void onOpenGiftBox(const EffectEnd& end = {}) {
        RZElementCache::sharedInstance()->playSkill("effect5014", giftBox_.get(), 1, end);
    }

    const StreamerShowTypeEnum type_;
    // Null until `showGiftBox` has run, which makes it the sign that a touch may open the gift.
    engine::Ref<Sprite> giftBox_;
};

}  // namespace

LoadingData* LoadingStreamerData::create(StreamerShowTypeEnum type) {
    // The sun and the gift are looked up by frame name, so their sheet must be loaded before
    // `build` runs. The chest's pictures are named by file path instead.
    return LoadingData::create({.name = "LoadingStreamerData",
                                .units = {spriteSheet("ui-effect"), spriteSheet("ui-main"), spriteSheet("ui-common"),
                                          spriteSheet("ui-infoeffect")},
                                .view = makeScreen<RZStreamerLayer>(type)});
}
