/*
 * Plays the appearance of one card as a single chain of actions on `body_`, which holds the back
 * and the face. `init` builds everything in its starting state, with the light invisible and the
 * face hidden; `play` then springs the card out, lights it, waits, turns it over, shows its names
 * and finally calls `atEnd`. The card's quality picks the colour, the wait and the strength of the
 * light through `lookOf`. The card must not be null, since both steps read it.
 */
#include "Views/cards/CardReveal.h"

#include "Component/RZLabelTTF.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Utils/Fonts.h"
#include "Utils/Random.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "Utils/Sounds.h"
#include "engine/actions/Actions.h"

#include <algorithm>

using engine::CallFunc;
using engine::DelayTime;
using engine::FiniteAction;
using engine::Node;
using engine::RotateTo;
using engine::ScaleTo;
using engine::Sequence;
using engine::Spawn;
using engine::Sprite;

namespace {

constexpr float kCardScale = 1.2f;
constexpr float kSpringTime = 0.5f;
constexpr float kQuarterTurn = 0.14f;
/// From this rarity on, a card is an event.
constexpr int kEpic = 4;

struct RarityLook {
    engine::Color color;
    float suspense;  ///< seconds
    std::uint8_t light;
};

const RarityLook& lookOf(const RZCardUserData& card) {
    static constexpr RarityLook looks[] = {{{205, 205, 205}, 0.1f, 60},
                                           {{150, 230, 130}, 0.1f, 110},
                                           {{120, 190, 255}, 0.3f, 170},
                                           {{215, 140, 255}, 0.9f, 220},
                                           {{255, 190, 80}, 1.3f, 255}};
    // Quality 1 is the first row. Values outside 1 to 5 take the nearest row, so 0 looks like 1
    // and 7 like 5, and the index stays inside the table.
    return looks[std::clamp(card.quality, 1, 5) - 1];
}

/// The effects of cards are made for smaller ones.
void playAround(Node* card, const char* effect, int z) {
    // The scale sits on a node of its own, so that the effect grows without changing the size of
    // the card.
    Node* holder = Node::create();
    holder->setScale(1.7f);
    card->addChild(holder, z);
    RZElementCache::sharedInstance()->playSkill(effect, holder);
}

}  // namespace

CardReveal* CardReveal::create(RZCardUserData* card) {
    return engine::createObject<CardReveal>(card);
}

bool CardReveal::init(RZCardUserData* card) {
    if (!Node::init()) return false;
    card_ = card;
    light_ = Sprite::createWithSpriteFrameName("sunshine.png");
    light_->setColor(lookOf(*card).color);
    light_->setOpacity(0);
    light_->setScale(4);
    light_->runAction(engine::RepeatForever::create(engine::RotateBy::create(9, 360)));
    addChild(light_.get());

    body_ = Node::create();
    back_ = Sprite::create(getDefaultCardPicture());
    back_->setScale(kCardScale);
    face_ = RZTeamCardSprite::create(card, kCardScale, true);
    face_->setVisible(false);
    body_->addChild(back_.get());
    body_->addChild(face_.get());
    addChild(body_.get());
    return true;
}

void CardReveal::play(float secondsOpen, std::function<void()> atEnd) {
    playEffect("audio/portal.mp3");
    playAround(this, "effect5011", 1);
    body_->setScale(0.1f);
    // The turn is faked in the plane: the width shrinks to 0, the sides swap while nothing can be
    // seen, and the width grows back. So `turnOver` must stay between the two scalings.
    body_->runAction(Sequence::create(springOut(), CallFunc::create([this] { shine(); }), keepWaiting(),
                                      ScaleTo::create(kQuarterTurn, 0, 1), CallFunc::create([this] { turnOver(); }),
                                      ScaleTo::create(kQuarterTurn, 1, 1), CallFunc::create([this] { showName(); }),
                                      DelayTime::create(secondsOpen), CallFunc::create(std::move(atEnd))));
}

/// Away from the light and back to its middle, growing on the way.
FiniteAction* CardReveal::springOut() const {
    const float width = getCurrentResource().contentSize.width;
    const engine::Point away{static_cast<float>(randomBetween(-0.2, 0.2)) * width,
                             static_cast<float>(randomBetween(-0.05, 0.1)) * width};
    // Both branches last 0.5 seconds: the two moves take a third and two thirds of the time in
    // which the card grows.
    return Spawn::create(ScaleTo::create(kSpringTime, 1),
                         Sequence::create(engine::MoveTo::create(kSpringTime / 3, away),
                                          engine::MoveTo::create(kSpringTime * 2 / 3, {})));
}

void CardReveal::shine() {
    const RarityLook& look = lookOf(*card_);
    light_->runAction(engine::FadeTo::create(look.suspense, look.light));
    // The light is at full strength about when the wait ends, and grows a little longer, while the
    // card turns to its edge. For quality 5 the scale ends at 4 + 255 / 60 = 8.25.
    light_->runAction(ScaleTo::create(look.suspense + kQuarterTurn, 4 + static_cast<float>(look.light) / 60));
}

/// The best cards can hardly wait themselves.
FiniteAction* CardReveal::keepWaiting() const {
    const float suspense = lookOf(*card_).suspense;
    if (card_->quality < kEpic) return DelayTime::create(suspense);
    constexpr float kShiver = 0.06f;
    auto* shiver = Sequence::create(RotateTo::create(kShiver / 2, 2), RotateTo::create(kShiver / 2, -2));
    // A third of the time passes quietly, the rest in shivers of 0.06 seconds. For 1.3 seconds
    // that makes 14.4, cut to 14 shivers. The last one leaves the card tilted by -2 degrees, so
    // the final rotation sets it straight.
    return Sequence::create(DelayTime::create(suspense / 3),
                            engine::Repeat::create(shiver, static_cast<unsigned>(suspense * 2 / 3 / kShiver)),
                            RotateTo::create(0, 0));
}

void CardReveal::turnOver() {
    back_->setVisible(false);
    face_->setVisible(true);
    const bool isEpic = card_->quality >= kEpic;
    playEffect(isEpic ? "audio/card_epic.mp3" : "audio/card_open.mp3");
    if (isEpic) playAround(this, "effect5002", 2);
}

void CardReveal::showName() {
    const float below = -face_->getContentSize().height / 2;
    const auto add = [&](const std::string& text, int size, engine::Color color, float gap) {
        auto* label =
            RZLabelTTF::createWithStrokeSize(text, kTitleFont, scaledFontSize(size), color, engine::kBlack, 2);
        label->setPosition(0, below - gap * getResourceScale());
        label->setScale(1.8f);
        label->runAction(Spawn::create(ScaleTo::create(0.15f, 1), engine::FadeIn::create(0.15f)));
        addChild(label, 3);
    };
    add(card_->getName(), 52, lookOf(*card_).color, 44);
    add(card_->getEName(), 28, engine::kWhite, 92);
}
