#pragma once

#include "Fight/scene/RZFightUnit.h"
#include "engine/actions/Calls.h"

#include <functional>
#include <vector>

/// What an attack does to one of its targets. Of `answer`, `hit` and `passive`, the first that isn't null is applied.
/// All units belong to the same battlefield, which keeps them alive.
struct FightBlow {
    RZFightUnit* target;
    RZFightUnit* guard = nullptr;  ///< takes the hit for the target; or null
    const RZFightUnderAttackData* hit = nullptr;
    const RZFightPassiveSkillReceiverData* passive = nullptr;
    /// set if this attack is itself a counterattack: its effects on `target`
    const RZFightAfterUnderAttackData* answer = nullptr;
    bool isAnswered = false;  ///< the target strikes back, unless the attack hits all targets at once
};

/// One attack of a unit, from its first step to its return. Owned by the unit. It ends exactly once, even if the unit
/// dies; steps that come after the end do nothing.
class FightAttack : public engine::Object {
public:
    FightAttack(RZFightUnit* attacker, AttackMode mode, std::vector<FightBlow> blows, const RZSkillInfoData* skill,
                const HandOver& next);

    void start();
    /// Stops the attack before its end. `next` still runs, so that the battle goes on.
    void giveUp();
    /// Ends the attack because the attacker has died. If he died by a counterattack, the counterattack first plays to
    /// its end.
    void endByDeath();

private:
    using Step = void (FightAttack::*)();

    /// A callback that runs the step unless the attack is over.
    std::function<void()> later(Step step);
    engine::CallFunc* call(Step step) { return engine::CallFunc::create(later(step)); }
    void run(const std::vector<engine::FiniteAction*>& steps);
    void finish();

    void strike();
    void castSkill();
    void showCast();
    void showSkill();
    void strikeWithSkill();
    void strikeAll();
    void goOn();
    void strikeNext();

    const FightBlow& blow() const { return blows_[index_]; }
    void callGuard();
    void landBlow() { land(blow()); }
    void land(const FightBlow& blow);
    void landHit(const FightBlow& blow);
    void landAnswer(const FightBlow& blow);
    /// Plays the effects of the buffs, or the effect of the hit if there are no buffs.
    void showImpact(RZFightUnit& victim, const std::vector<RZFightUnderBuffAttackData>& buffs, float strength) const;
    void beStruckBack();
    void goOnAfterAnswer();

    RZFightUnit* attacker_;
    AttackMode mode_;
    std::vector<FightBlow> blows_;
    const RZSkillInfoData* skill_;
    HandOver next_;
    std::size_t index_ = 0;
    bool isBeingAnswered_ = false;  ///< a target is striking back
    bool isOver_ = false;
};
