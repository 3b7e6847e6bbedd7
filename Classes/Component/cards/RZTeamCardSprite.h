#pragma once

#include "UserData/RZCardUserData.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// What the picture of a fighter shows.
struct FighterLook {
    std::string resName;  ///< the picture's file
    std::string rarityFrame;
    int hp = 0;
    int hpMax = 0;
};

/// The information that is drawn on a fighter's picture.
enum class FighterSigns { Rarity, RarityAndHitPoints, HitPoints };

/// The picture of a hero's card, as large as its art times `scale`. Lists, teams and fights use these. Its owner
/// handles the touches.
class RZTeamCardSprite : public engine::Sprite {
public:
    /// Shows the card's rarity, stars and level, and a ribbon on the hero's own card and on perfect cards.
    /// `withoutLevel` leaves out the level and the ribbon. A null `card` gives a blank card.
    static RZTeamCardSprite* create(RZCardUserData* card, float scale, bool withoutLevel = false);
    static RZTeamCardSprite* createWithUnit(const FighterLook& fighter, float scale, FighterSigns signs);

    engine::Sprite* getHeroCard() const { return art_.get(); }
    /// Null for a blank card and for a fighter.
    RZCardUserData* getDataSource() const { return card_.get(); }

    void setGrayColor() { art_->setColor({100, 100, 100}); }
    void setNoneColor() { art_->setColor(engine::kWhite); }
    /// Darkens the card and shows a large tick on it.
    void setIsSeleced(bool selected);
    bool getIsSeleced() const;
    /// Hides everything except the art.
    void hideAllDisplaySprite();

    // --- The card's place in a formation, which is also stored in the card's record. Substitutes are shown smaller.
    void setCardPosition(int index, bool isReplace);
    int getPositionIndex() const { return positionIndex_; }
    bool getPositionIsReplace() const { return isReplace_; }
    /// Restores the scale that belongs to the card's place.
    void rePlace() { setScale(isReplace_ ? 0.9f : 1); }

private:
    /// Adds the card's picture and sets the node's size. `below` makes the node higher than the picture, for a bar at
    /// the lower edge. The picture stays in the middle, so only half of `below` is free under it.
    void addArt(const std::string& file, float scale, float below);
    void addSigns(bool withoutLevel);
    void addLevel();

    engine::Ref<RZCardUserData> card_;
    engine::Ref<engine::Sprite> art_;
    int positionIndex_ = 0;
    bool isReplace_ = false;
};
