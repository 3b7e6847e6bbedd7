#pragma once

#include "Fight/scene/RZFightUnit.h"
#include "engine/actions/Calls.h"

#include <functional>
#include <vector>

/// What an attack does to one of its targets: `answer` tells it, or else `hit`, or else `passive`. All who take part
/// stand on the same field, which keeps them.
struct FightBlow {
    RZFightUnit* target;
    RZFightUnit* guard = nullptr;  ///< steps in and takes it; null for nobody
    const RZFightUnderAttackData* hit = nullptr;
    const RZFightPassiveSkillReceiverData* passive = nullptr;
    const RZFightAfterUnderAttackData* answer = nullptr;  ///< the target gets what was meant for an attacker
    bool isAnswered = false;                              ///< the target strikes back, unless all are hit at once
};

/// One attack of a unit, from its first step to its return. The unit owns it. It ends once, also when its unit falls;
/// steps that are still to come do nothing then.
class FightAttack : public engine::Object {
public:
    FightAttack(RZFightUnit* attacker, AttackMode mode, std::vector<FightBlow> blows, const RZSkillInfoData* skill,
                const HandOver& next);

    void start();
    /// Breaks off. Whoever waits for its end goes on all the same.
    void giveUp();
    /// The attacker has fallen. When that was by an answer, the attack ends with that.
    void endByDeath();

private:
    using Step = void (FightAttack::*)();

    /// For the end of a sequence, and for whoever calls back.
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
    /// Buffs, or else the blow itself.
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
