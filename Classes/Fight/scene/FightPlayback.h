#pragma once

#include "Fight/scene/Battlefield.h"
#include "Fight/script/RZFightUserData.h"

/// Plays a fight script on a battlefield: bonuses, the buffs and passive skills from before the fight, all rounds, and
/// the banner with the result.
///
/// The only state is the position in the script. Each step starts an animation and passes the next step to it, as a
/// HandOver, which runs that step exactly once. Records about fighters who aren't on the field are skipped.
class FightPlayback : public engine::Object {
public:
    FightPlayback(Battlefield* field, RZFightUserData* script, std::function<void()> onEnd)
        : field_(field), script_(script), onEnd_(std::move(onEnd)) {}

    void battleBegan();
    void stop();

private:
    using Step = void (FightPlayback::*)();
    HandOver next(Step step);
    void waitFor(float seconds, Step step);

    /// Loads the effects of the skills in advance, one in each frame.
    void prepareEffects();

    void playAdding();
    void playCardUnitBuff();
    void playPassiveSkill();

    void playRound();
    void playRoundAttack();
    void playAttacking();
    FightBlow blowOf(const RZFightAttackingData& attack, const RZFightUnderAttackData& hit, RZFightUnit* target) const;
    void onPlayAttackingEnd();
    void onPlayRoundAttackEnd();

    void onPlayAllRoundEnd();
    void end();

    RZFightUnit* unitOf(const RZFightUnitData* fighter) const { return field_->getFightUnit(fighter); }
    const RZFightRoundData& round() const { return script_->fightRoundDataUnits[round_]; }
    const RZFightUnitAttackData& turn() const { return round().unitAttackDatas[turn_]; }

    engine::Ref<Battlefield> field_;
    engine::Ref<RZFightUserData> script_;
    std::function<void()> onEnd_;
    bool isOver_ = false;

    // The next index in each list of the script.
    std::size_t bonus_ = 0;
    std::size_t passive_ = 0;
    std::size_t round_ = 0;
    std::size_t turn_ = 0;
    std::size_t attack_ = 0;
};
