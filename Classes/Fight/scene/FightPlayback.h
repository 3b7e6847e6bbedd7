#pragma once

#include "Fight/scene/Battlefield.h"
#include "Fight/script/RZFightUserData.h"

/// Plays a fight script on a battlefield: bonuses, the buffs and passive skills from before the fight, round after
/// round, and the banner that tells who has won.
///
/// There is no state but the place in the script. Each step starts something that moves, and hands over the next step;
/// HandOver sees to it that this one comes exactly once. What the script says about somebody who isn't on the field is
/// left out.
class FightPlayback : public engine::Object {
public:
    FightPlayback(Battlefield* field, RZFightUserData* script, std::function<void()> onEnd)
        : field_(field), script_(script), onEnd_(std::move(onEnd)) {}

    void battleBegan();
    /// Nothing more is played.
    void stop();

private:
    using Step = void (FightPlayback::*)();
    HandOver next(Step step);
    void waitFor(float seconds, Step step);

    /// The effects of the skills, one a frame, before they are played.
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

    // What comes next of each list.
    std::size_t bonus_ = 0;
    std::size_t passive_ = 0;
    std::size_t round_ = 0;
    std::size_t turn_ = 0;
    std::size_t attack_ = 0;
};
