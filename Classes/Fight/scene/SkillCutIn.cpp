/*
 * Builds a band with a skill's name, the fighter's portrait and flying streaks, and lets it cross
 * the running scene once. Positions that differ between the two sides go through `Way::at`, so one
 * layout, written for the player's side, serves both. The fighter is read only during the call,
 * and the band removes itself.
 */
#include "Fight/scene/SkillCutIn.h"

#include "Component/DrawingOrders.h"
#include "Fight/scene/RZFightUnit.h"
#include "Utils/Fonts.h"
#include "Utils/RZAction.h"
#include "Utils/Random.h"
#include "Utils/Resources.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

constexpr float kStepSeconds = RZFightUnit::kStepSeconds;

/// The direction of the animation: to the right for the player's side, to the left for the enemy's.
struct Way {
    // If true, 0.7 becomes 0.3 and -0.5 becomes 1.5: a start beyond the left edge turns into one
    // beyond the right edge.
    bool isLeftward;
    /// Converts a horizontal position: `fraction` is given for the player's side, and is mirrored for the enemy's.
    float at(float fraction) const { return isLeftward ? 1 - fraction : fraction; }
};

void addStreaks(Sprite* band, Way way) {
    constexpr int kStreaks = 100;
    const Size size = band->getContentSize();
    const float goal = Director::shared().getWinSize().width * way.at(1.4f);
    Dice dice(0);
    for (int i = 0; i < kStreaks; ++i) {
        const float y = size.height * static_cast<float>(dice.between(0.1, 0.9));
        Sprite* streak = Sprite::createWithSpriteFrameName("flytime.png");
        // The front end of the streak lies on the band's rear edge, so it starts wholly behind the
        // band.
        streak->setAnchorPoint(way.at(1), 0.5f);
        streak->setPosition(size.width * way.at(0), y);
        streak->setScale(static_cast<float>(dice.between(0.2, 1)));
        streak->setVisible(false);
        // A streak starts after 15 steps at the latest and flies for 3. These 18 steps are also
        // the band's whole life, so no streak is cut short.
        const auto delay = static_cast<float>(dice.between(0, 15)) * kStepSeconds;
        streak->runAction(Sequence::create(DelayTime::create(delay), Show::create(),
                                           MoveTo::create(3 * kStepSeconds, {goal, y}), RZRemove::create()));
        band->addChild(streak);
    }
}

void addPortrait(Sprite* band, const RZFightUnitData& fighter, Way way) {
    Sprite* portrait = Sprite::create(fighter.getResName());
    // Read before the cut, because the scale below refers to the whole picture. With a half length
    // of 30, 70% of the height remains.
    const Size whole = portrait->getContentSize();
    const auto leftOff = static_cast<float>(fighter.getCfgdata()->getHalfLength()) / 100;
    portrait->setTextureRect({0, 0, whole.width, whole.height * (1 - leftOff)});
    // Card pictures differ in height: this one is scaled to the height of the default card.
    portrait->setScaleY(Sprite::create(getDefaultCardPicture())->getContentSize().height / whole.height);
    portrait->setAnchorPoint(way.at(0), 0);
    portrait->setPosition(band->getContentSize().width * way.at(-0.2f), 0);
    band->addChild(portrait, 1);
}

}  // namespace

void showSkillCutIn(const RZFightUnitData& fighter, const std::string& skillName) {
    const Way way{!fighter.isAlly()};
    const Size window = Director::shared().getWinSize();
    Sprite* band = Sprite::createWithSpriteFrameName("streamer_s_bar.png");
    const Size size = band->getContentSize();
    band->setPosition(window.width * way.at(-0.5f), window.height / 2);

    auto* name = Label::create(skillName, kTitleFont, 1.5f * static_cast<float>(scaledFontSize(40)));
    name->setColor({255, 255, 0});
    name->setPosition(size.width * way.at(0.7f), size.height / 2);
    band->addChild(name, 10);
    addStreaks(band, way);
    addPortrait(band, fighter, way);

    const float y = window.height / 2;
    // One step to the middle, 15 steps of rest and two steps out make 18 steps, or 1.08 s.
    band->runAction(
        Sequence::create(MoveTo::create(kStepSeconds, {window.width / 2, y}), DelayTime::create(15 * kStepSeconds),
                         MoveTo::create(2 * kStepSeconds, {window.width * way.at(1), y}), RZRemove::create()));
    Director::shared().getRunningScene()->addChild(band, kTopPopupOrder - 1);
}
