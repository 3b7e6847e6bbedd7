/*
 * Chooses how the chosen things stand, by the mode of the choice, and makes their pictures:
 * evolving and selling use `StandingPlaces`, the other modes `RingPlaces`.
 */
#include "Views/forge/ForgePlaces.h"

#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Views/forge/RingPlaces.h"
#include "Views/forge/StandingPlaces.h"

using engine::Sprite;

ForgePlaces* ForgePlaces::create(engine::Size size, engine::Point stage, const ForgeChoice& choice, OnTapped onTapped) {
    const bool isStanding = choice.getMode() == kCardMakeEvolve || choice.getMode() == kCardMakeSell;
    ForgePlaces* places = nullptr;
    if (isStanding) {
        places = new StandingPlaces(size, stage, choice, std::move(onTapped));
    } else {
        places = new RingPlaces(size, stage, choice, std::move(onTapped));
    }
    return engine::autoreleased(places);
}

Sprite* ForgePlaces::createPicture(const ForgeChoice::Thing& thing) {
    if (thing.card) {
        Sprite* card = RZTeamCardSprite::create(thing.card.get(), 1, true);
        card->setTag(thing.card->getResIDC());
        return card;
    }
    Sprite* base = Sprite::createWithSpriteFrameName("card_base.png");
    // The number in the picture's name is one higher than the gem's: gem 0 shows "item1101.png",
    // gem 2 "item1301.png".
    Layout(base).picture("item1" + std::to_string(thing.gem + 1) + "01.png", {0.5f, 0.5f}, {0.5f, 0})->setScale(1.3f);
    base->setTag(1);
    return base;
}
