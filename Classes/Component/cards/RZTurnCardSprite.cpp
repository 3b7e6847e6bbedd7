/*
 * Shows a turn in two halves, by narrowing the back to nothing and then widening the face in the
 * same place. The factory stacks light, back and face on the node, puts the reward's picture, its
 * count and the shade on the face, and hides light and face. openCard() then chooses between light
 * and shade and starts the actions of both sides at once.
 */
#include "Component/cards/RZTurnCardSprite.h"

#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZLabelTTF.h"
#include "engine/actions/Actions.h"

#include <cmath>
#include <numbers>

using engine::DelayTime;
using engine::Sprite;

namespace {

// Seconds for one half of the turn. The face also waits this long, so both uses must stay equal or
// the two sides overlap or leave a gap.
constexpr float kHalfTurn = 0.4f;

/// Turns a picture by a quarter turn around its vertical axis, away from the player or towards him.
class QuarterTurn : public engine::FiniteAction {
public:
    explicit QuarterTurn(bool away) : FiniteAction(kHalfTurn), away_(away) {}
    static QuarterTurn* create(bool away) { return engine::autoreleased(new QuarterTurn(away)); }
    QuarterTurn* clone() const override { return create(away_); }
    void update(float fraction) override {
        const float turned = away_ ? fraction : 1 - fraction;
        // The width follows the cosine of the angle: turning away, fraction 0 gives 1, 0.5 gives
        // about 0.71 and 1 gives 0. Towards the player the same values run backwards.
        target_->setScaleX(std::cos(turned * std::numbers::pi_v<float> / 2));
    }

private:
    bool away_;
};

}  // namespace

RZTurnCardSprite* RZTurnCardSprite::createWithSpriteFileName(const std::string& backFrame,
                                                             const RZWareUserData& reward) {
    auto* made = engine::createObject<RZTurnCardSprite>();
    const engine::Size size = Sprite::createWithSpriteFrameName("unknow_item_bg.png")->getContentSize();
    made->setContentSize(size);
    const Layout card(made);
    made->light_ = card.picture("sunshine.png", {0.5f, 0.5f});
    made->light_->runAction(engine::RepeatForever::create(engine::Spawn::create(
        engine::RotateBy::create(2, 180),
        engine::Sequence::create(engine::ScaleTo::create(1, 0.5f), engine::ScaleTo::create(1, 3)))));
    made->back_ = card.picture(backFrame, {0.5f, 0.5f});
    made->face_ = card.picture("know_item_bg.png", {0.5f, 0.5f});

    const Layout face(made->face_.get());
    face.add(createPicture(reward), {0.5f, 0.5f});
    // The outline makes the yellow text readable on a bright card.
    face.add(RZLabelTTF::createWithStrokeSize("X" + std::to_string(reward.count), kTextFont, scaledFontSize(25),
                                              {255, 255, 0}, engine::kBlack, 1),
             {0.95f, 0.05f}, {1, 0});
    // The shade is a child of the face, so it stays hidden with it until the turn is half done.
    made->shade_ = face.add(createColorRect(size * 0.9f, engine::kBlack, 100), {0.5f, 0.5f});
    made->light_->setVisible(false);
    made->face_->setVisible(false);
    return made;
}

void RZTurnCardSprite::openCard(bool highlight) {
    // A second call returns here, so it can't change the highlight or restart the turn.
    if (std::exchange(isOpen_, true)) return;
    shade_->setVisible(!highlight);
    light_->setVisible(highlight);
    back_->runAction(engine::Sequence::create(QuarterTurn::create(true), engine::Hide::create()));
    face_->runAction(
        engine::Sequence::create(DelayTime::create(kHalfTurn), engine::Show::create(), QuarterTurn::create(false)));
}
