#pragma once

#include "UserData/RZCardUserData.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// What a card's picture shows of a fighter.
struct FighterLook {
    std::string resName;  ///< the picture's file
    std::string rarityFrame;
    int hp = 0;
    int hpMax = 0;
};

/// What stands on the picture of a fighter.
enum class FighterSigns { Rarity, RarityAndHitPoints, HitPoints };

/// The picture of a hero's card, as large as its art at the given scale. Lists, teams and fights are made of these. A
/// touch on one is its owner's matter.
class RZTeamCardSprite : public engine::Sprite {
public:
    /// With its rarity, stars and level, and a ribbon on the hero's own card and on perfect ones. Without a card, it is
    /// a blank one.
    static RZTeamCardSprite* create(RZCardUserData* card, float scale, bool withoutLevel = false);
    static RZTeamCardSprite* createWithUnit(const FighterLook& fighter, float scale, FighterSigns signs);

    engine::Sprite* getHeroCard() const { return art_.get(); }
    /// Null for a blank card, and for a fighter.
    RZCardUserData* getDataSource() const { return card_.get(); }

    void setGrayColor() { art_->setColor({100, 100, 100}); }
    void setNoneColor() { art_->setColor(engine::kWhite); }
    /// Darkens the card under a large tick.
    void setIsSeleced(bool selected);
    bool getIsSeleced() const;
    /// Only the art stays.
    void hideAllDisplaySprite();

    // --- Its place in a formation, which the card's record learns too. Replacers are smaller.
    void setCardPosition(int index, bool isReplace);
    int getPositionIndex() const { return positionIndex_; }
    bool getPositionIsReplace() const { return isReplace_; }
    /// Gives the card the size of its place again.
    void rePlace() { setScale(isReplace_ ? 0.9f : 1); }

private:
    /// `below` is room for a bar under the art.
    void addArt(const std::string& file, float scale, float below);
    void addSigns(bool withoutLevel);
    void addLevel();

    engine::Ref<RZCardUserData> card_;
    engine::Ref<engine::Sprite> art_;
    int positionIndex_ = 0;
    bool isReplace_ = false;
};
