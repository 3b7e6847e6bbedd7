/*
 * Shows a card's art with signs on it, made either from a card record or from the look of a
 * fighter. Both ways call `addArt` first, because it sets `art_` and the size on which the rest is
 * laid out. Signs from a record become children of the art and are scaled with it, while those of
 * a fighter are added to the sprite itself. The selection is stored only as a tick on the art, not
 * in a field.
 */
#include "Component/cards/RZTeamCardSprite.h"

#include "Component/Layout.h"
#include "Component/RZPropNumber.h"
#include "Component/RZStarSprite.h"
#include "Utils/Resources.h"
#include "engine/text/BitmapLabel.h"

using engine::BitmapLabel;
using engine::Size;
using engine::Sprite;

namespace {
constexpr int kTickTag = 11;
}

void RZTeamCardSprite::addArt(const std::string& file, float scale, float below) {
    art_ = Sprite::create(file);
    const Size size = art_->getContentSize() * scale;
    // Art of 200 by 300 at a scale of 0.5 with 20 `below` gives a size of 100 by 170.
    setContentSize({size.width, size.height + below});
    art_->setScale(scale);
    Layout(this).add(art_.get(), {0.5f, 0.5f});
}

RZTeamCardSprite* RZTeamCardSprite::create(RZCardUserData* card, float scale, bool withoutLevel) {
    auto* made = engine::createObject<RZTeamCardSprite>();
    made->card_ = card;
    made->addArt(card ? card->getResName() : RZCardUserData::getBlankCardResName(), scale, 0);
    // `addSigns` reads the record without a check, so a blank card must skip it.
    if (card) made->addSigns(withoutLevel);
    return made;
}

void RZTeamCardSprite::addSigns(bool withoutLevel) {
    const float width = art_->getContentSize().width;
    Sprite* rarity = Sprite::createWithSpriteFrameName(card_->getCardRarityName());
    const float middle = rarity->getContentSize().height / 2;
    rarity->setAnchorPoint(0.5f, 0);
    rarity->setPosition(width * 0.18f, middle);
    art_->addChild(rarity);

    auto* stars = RZStarSprite::create("star_normal.png", card_->rank, card_->rankMax);
    // Reads the bounding box after the rarity has been placed, so the stars begin at its right
    // edge.
    stars->setPosition(rarity->getBoundingBox().maxX(), middle);
    art_->addChild(stars);
    // Leaves out the ribbon as well as the level.
    if (withoutLevel) return;

    if (card_->level > 0) addLevel();
    if (!card_->isMainCard && !card_->isPerfect) return;
    // A main card that is also perfect shows only the main card's ribbon.
    Sprite* ribbon =
        Sprite::createWithSpriteFrameName(card_->isMainCard ? "card_hero_bar.png" : "card_perfect_bar.png");
    ribbon->setAnchorPoint(0.5f, 0);
    ribbon->setScale(1.5f);
    ribbon->setPosition(width / 2, 2 * middle);
    art_->addChild(ribbon);
}

void RZTeamCardSprite::addLevel() {
    float x = getContentSize().width * 0.05f;
    for (const auto& [text, scale] : {std::pair<std::string, float>("LV", 0.85f), {std::to_string(card_->level), 1}}) {
        auto* label = BitmapLabel::create(text, getResourcePath("fonts/banglanumber.fnt"));
        label->setAnchorPoint(0, 0);
        label->setScale(scale);
        label->setPosition(x, 0);
        art_->addChild(label);
        x += label->getContentSize().width * 0.9f;
    }
}

RZTeamCardSprite* RZTeamCardSprite::createWithUnit(const FighterLook& fighter, float scale, FighterSigns signs) {
    auto* made = engine::createObject<RZTeamCardSprite>();
    auto* hitPoints = RZPropNumber::create("hp_bg.png", "hp_bar2.png", "", kPropNumberBar, fighter.hpMax);
    // The bar is created even if it isn't shown, because its height sets the extra room. Cards
    // with and without it thus have the same size. The factor 0.9 matches the bar's scale below.
    made->addArt(fighter.resName, scale, hitPoints->getContentSize().height * 0.9f);
    const Layout card(made);
    // Each of the two tests leaves out one sign, so a value other than `HitPoints` and `Rarity`
    // shows both.
    if (signs != FighterSigns::HitPoints) card.picture(fighter.rarityFrame, {0.1f, 0.1f}, {0, 0})->setScale(0.38f);
    if (signs != FighterSigns::Rarity) {
        hitPoints->setLabelType(kPropNumberValue);
        hitPoints->setValue(fighter.hp);
        hitPoints->setScale(0.9f);
        card.add(hitPoints, {0.5f, 0}, {0.5f, 0});
    }
    return made;
}

bool RZTeamCardSprite::getIsSeleced() const {
    return art_->getChildByTag(kTickTag) != nullptr;
}

void RZTeamCardSprite::setIsSeleced(bool selected) {
    // Removing the old tick first keeps a card that is selected twice from getting two ticks, of
    // which a later call might remove only one.
    art_->removeChildByTag(kTickTag);
    art_->setColor(selected ? engine::Color{166, 166, 166} : engine::kWhite);
    if (!selected) return;
    Sprite* tick = Layout(art_.get()).picture("ico_seletced.png", {0.5f, 0.5f});
    tick->setScale(3);
    tick->setTag(kTickTag);
}

// Hides the tick too, but doesn't remove it, so `getIsSeleced` still returns true for a selected
// card.
void RZTeamCardSprite::hideAllDisplaySprite() {
    for (const auto& sign : getChildren()) sign->setVisible(sign == art_.get());
    for (const auto& sign : art_->getChildren()) sign->setVisible(false);
}

void RZTeamCardSprite::setCardPosition(int index, bool isReplace) {
    positionIndex_ = index;
    isReplace_ = isReplace;
    if (card_) {
        // The record gets the position too, so that other holders of the same record see it. A
        // blank card keeps it only in the sprite.
        card_->positionIndex = index;
        card_->positionIsReplace = isReplace;
    }
    // Comes last so that it runs with the new position already stored.
    rePlace();
}
