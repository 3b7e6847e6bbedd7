#pragma once

#include "Component/RZPropNumber.h"
#include "Fight/scene/HandOver.h"
#include "Fight/script/FightRecords.h"
#include "Utils/Numbers.h"
#include "engine/drawing/Sprite.h"

#include <string>
#include <utility>
#include <vector>

class FightAttack;
struct FightBlow;

/// A card on the battlefield, or among the fighters at the foot of the adventure map. It shows what it is told: what
/// happens, and when, is up to whoever put it there.
class RZFightUnit : public engine::Node {
public:
    /// All steps of an attack are measured by it, in seconds.
    static constexpr float kStep = 0.06f;

    static RZFightUnit* create(RZFightUnitData* data, float scale, bool hideStars);
    bool init(RZFightUnitData* data, float scale, bool hideStars);
    ~RZFightUnit() override;

    RZFightUnitData* getData() const { return data_.get(); }
    float getCardScale() const { return cardScale_; }
    engine::Sprite* getHeroCard() const { return heroCard_; }

    /// Takes where it stands now for its home, to which it returns after each attack.
    void setOldPosition() { oldPosition_ = getPosition(); }
    engine::Point getOldPosition() const { return oldPosition_; }
    /// Before and behind which others it stands at home.
    void setUnitZorder(int z) { unitZorder_ = z; }
    void resetUnitZorder() { setZOrder(unitZorder_); }

    /// Walks to its home.
    void beginFight();

    // --- Hit points.
    /// Shows the value alone.
    void changeHP(int hp);
    /// Shows a change, too; a flash tells that it is an unusual one.
    void changeHP(int delta, int newHp, bool withFlash);
    void addHP(int delta) {
        if (delta != 0) changeHP(delta, boundedNumber(std::int64_t{getHP()} + delta), false);
    }
    int getHP() const { return hpBar_->getValue(); }
    void changeExp(int exp);
    /// Shows by what factor a bonus makes it stronger.
    void multiple(float factor);

    // --- Buffs. `next` follows their effect, or comes at once when there is none.
    void addBuff(const RZBuffInfoData* buff, const HandOver& next = {});
    void removeBuff(const RZBuffInfoData* buff);
    void removeAllBuff();
    void addUnderBuffs(const std::vector<RZFightUnderBuffAttackData>& changes);

    /// Falls, with its last words. An attack of its own ends there. A second death is none.
    void diedUnit();
    bool isDead() const { return isDead_; }
    /// Shows after the battle whether it was captured.
    void capturable(bool isCaptured);

    /// Plays an effect of the effect table on the card. `next` follows, at once when there is no such effect.
    void playSkill(const std::string& effect, const HandOver& next = {}, int z = 20, int tag = 0, bool flip = false);

    // --- Attacks.
    /// Strikes the targets one after another, or all at once when the skill does; then `next` follows. An attack that
    /// still runs is over.
    void fight(AttackMode mode, std::vector<FightBlow> blows, const RZSkillInfoData* skill, const HandOver& next);
    /// Shows the effect of a hit, with its sound.
    void playAttackedEffect(const RZSkillInfoData* skill, bool isSoft);
    void shake(float strength);
    /// Shows that a skill or a blow had no effect.
    void skillFailing();
    /// Stops attacking.
    void onClearAllFunc();

private:
    void addCard();
    void addSigns(bool hideStars);
    void addHpBar();
    void showChange(int delta);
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
    std::vector<std::pair<const RZBuffInfoData*, engine::Sprite*>> buffIcons_;
};
