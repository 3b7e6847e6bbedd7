#pragma once

#include "Component/RZPropNumber.h"
#include "Fight/scene/HandOver.h"
#include "Fight/script/FightRecords.h"
#include "engine/drawing/Sprite.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

class FightAttack;
struct FightBlow;

/// A card on the battlefield, or at the bottom of the adventure map. It only plays the animations that its owner asks
/// for.
class RZFightUnit : public engine::Node {
public:
    /// Unit of time for the steps of an attack, in seconds. Most steps take a multiple of it.
    static constexpr float kStepSeconds = 0.06f;

    static RZFightUnit* create(RZFightUnitData* data, float scale, bool hideStars);
    bool init(RZFightUnitData* data, float scale, bool hideStars);
    ~RZFightUnit() override;

    RZFightUnitData* getData() const { return data_.get(); }
    float getCardScale() const { return cardScale_; }
    engine::Sprite* getHeroCard() const { return heroCard_; }

    /// Makes the current position the unit's home, to which it returns after each attack.
    void setOldPosition() { oldPosition_ = getPosition(); }
    engine::Point getOldPosition() const { return oldPosition_; }
    /// z-order at the home position.
    void setUnitZorder(int z) { unitZorder_ = z; }
    void resetUnitZorder() { setZOrder(unitZorder_); }

    /// Moves the card to its home position, from which it will fight, and then runs `beginFunc`. Starts no attack.
    void beginFight();
    /// Makes the card jump to its home position from below. Nothing calls this yet: the cards of a battle are in their
    /// places when the page opens.
    void comeOnUnit();

    // No screen sets these two yet: `FightPlayback` knows from the script what happens. A unit forgets both when it
    // dies.
    std::function<void(RZFightUnit* unit)> beginFunc;  // runs after `beginFight`
    std::function<void(RZFightUnit* unit)> diedFunc;   // runs when the fighter dies

    // --- Hit points.
    /// Shows the new hit points, without an animation.
    void changeHP(int hp);
    /// Shows the new hit points and the difference; with a flash if the hit was unusually effective.
    void changeHP(int delta, int newHp, bool withFlash);
    /// Adds `delta` to the visible hit points. 0 changes and shows nothing.
    void changeHP(int delta, bool withFlash);
    int getHP() const { return hpBar_->getValue(); }
    void changeExp(int exp);
    /// Shows the factor by which a bonus makes the fighter stronger.
    void multiple(float factor);

    // --- Buffs. `next` runs after the buff's effect, or at once if the buff has no effect.
    void addBuff(const RZBuffInfoData* buff, const HandOver& next = {});
    void removeBuff(const RZBuffInfoData* buff);
    void removeAllBuff();
    void applyBuffChanges(const std::vector<RZFightUnderBuffAttackData>& changes);

    /// The fighter dies, says his last words and ends his attack. Further calls do nothing.
    void diedUnit();
    bool isDead() const { return isDead_; }
    /// Mind the name: shows after the battle whether the fighter was captured, not whether he can be.
    void capturable(bool isCaptured);

    /// Plays an effect of the effects' table on the card. `next` runs afterwards, or at once if the effect doesn't
    /// exist.
    void playSkill(const std::string& effect, const HandOver& next = {}, int z = 20, int tag = 0, bool flip = false);

    // --- Attacks.
    /// Stops the unit's current attack. Then attacks the targets one after another, or all at once if the skill does
    /// so, and runs `next` at the end.
    void fight(AttackMode mode, std::vector<FightBlow> blows, const RZSkillInfoData* skill, const HandOver& next);
    /// Shows the effect of a hit, with its sound.
    void playAttackedEffect(const RZSkillInfoData* skill, bool isSoft);
    void shake(float strength);
    /// Shows that a skill or hit had no effect.
    void skillFailing();
    /// Stops the current attack, and forgets `beginFunc` and `diedFunc`.
    void onClearAllFunc();

private:
    struct BuffIcon {
        const RZBuffInfoData* buff;
        engine::Sprite* picture;
        int place;  ///< in the row, from 1
    };

    void addCard();
    void addSigns(bool hideStars);
    void addHpBar();
    void showHpChange(int delta);
    void sayLastWords();
    void addBuffIcon(const RZBuffInfoData* buff);

    engine::Ref<RZFightUnitData> data_;
    float cardScale_ = 1;
    engine::Point oldPosition_;
    int unitZorder_ = 0;
    bool isDead_ = false;
    engine::Ref<FightAttack> attack_;

    // Children.
    engine::Sprite* heroCard_ = nullptr;
    engine::Sprite* rarity_ = nullptr;
    RZPropNumber* hpBar_ = nullptr;
    std::vector<BuffIcon> buffIcons_;
};
