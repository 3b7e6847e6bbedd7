/*
 * Plays one attack as a chain of timed steps: the card grows, hits its targets one after the other
 * or all at once, returns, and hands the battle on. The plain path runs through strike(), the
 * skill path through castSkill(), showCast() and showSkill(). Motions call the following step
 * through later(), so a step that arrives after the end does nothing. While targets are taken in
 * turn, `index_` names the current one, and goOn() lets it strike back before strikeNext() moves
 * on. finish() is the regular way out and giveUp() the forced one.
 */
#include "Fight/scene/FightAttack.h"

#include "Fight/scene/SkillCutIn.h"
#include "Utils/Sounds.h"
#include "engine/actions/Actions.h"

using namespace engine;

namespace {

constexpr float kStepSeconds = RZFightUnit::kStepSeconds;
constexpr int kMotionTag = 900;
// A plain attacker stays at 900 until finish() resets him. With a skill he drops to 15 when the
// effect starts; a guard uses 15 too.
constexpr int kStriking = 900, kActing = 15;  ///< z-orders
constexpr float kLarge = 1.4f;

/// Whether the target's card stays still when it is hit. A hit shakes the card if the attack uses no skill, or a skill
/// that causes damage.
bool isSoft(const RZSkillInfoData* skill) {
    constexpr int kHarms = 1;
    return skill && skill->getStuntFunction() != kHarms;
}

}  // namespace

// The attacker, the skill and the records in `blows` are held as plain pointers, so they must
// outlive the attack.
FightAttack::FightAttack(RZFightUnit* attacker, AttackMode mode, std::vector<FightBlow> blows,
                         const RZSkillInfoData* skill, const HandOver& next)
    : attacker_(attacker), mode_(mode), blows_(std::move(blows)), skill_(skill), next_(next) {}

void FightAttack::start() {
    // Without a skill and without blows, strike() finishes at once, and the next step may replace
    // this attack while start() is still running. The reference keeps it alive until then.
    const Ref<FightAttack> keeper(this);
    attacker_->setZOrder(kStriking);
    if (skill_) {
        castSkill();
    } else {
        strike();
    }
}

void FightAttack::giveUp() {
    isOver_ = true;
    // Dropping the hand-over is enough to continue the battle: when its last copy goes uncalled,
    // the step runs in the next frame.
    next_ = {};
    attacker_->stopActionByTag(kMotionTag);
    attacker_->setScale(1);
}

void FightAttack::endByDeath() {
    // While a counterattack is playing, it first goes on to its end, so that both fighters return to their places.
    if (mode_ < AttackMode::StrikeBack && !isOver_ && !isBeingAnswered_) finish();
}

void FightAttack::finish() {
    isOver_ = true;
    attacker_->resetUnitZorder();
    // `next` can start the unit's next attack, which deletes this one.
    const HandOver next = std::exchange(next_, {});
    next();
}

std::function<void()> FightAttack::later(Step step) {
    return whileAlive(this, [this, step] {
        if (!isOver_) (this->*step)();
    });
}

void FightAttack::run(const std::vector<FiniteAction*>& steps) {
    Sequence* motion = Sequence::create(steps);
    // giveUp() finds the motion by this tag.
    motion->setTag(kMotionTag);
    attacker_->runAction(motion);
}

// --- A plain blow.

void FightAttack::strike() {
    if (index_ == blows_.size()) return finish();
    callGuard();
    constexpr float kDash = 0.03f;
    // The blow lands 2 steps after the dash, and goOn() follows 8 steps later. That makes 10 steps
    // and 0.03 s, just longer than the 10 steps a guard needs to come and return.
    run({EaseIn::create(MoveTo::create(kDash, blow().target->getPosition()), 1.2f),
         ScaleTo::create(kStepSeconds, kLarge), DelayTime::create(kStepSeconds), call(&FightAttack::landBlow),
         EaseOut::create(MoveTo::create(3 * kStepSeconds, attacker_->getOldPosition()), 1.8f),
         ScaleTo::create(kStepSeconds, 1), DelayTime::create(4 * kStepSeconds), call(&FightAttack::goOn)});
}

void FightAttack::goOn() {
    if (blow().isAnswered) {
        beStruckBack();
    } else {
        strikeNext();
    }
}

void FightAttack::strikeNext() {
    ++index_;
    if (skill_) {
        strikeWithSkill();
    } else {
        strike();
    }
}

// --- A skill.

void FightAttack::castSkill() {
    run({ScaleTo::create(kStepSeconds, kLarge), call(&FightAttack::showCast)});
}

void FightAttack::showCast() {
    attacker_->setZOrder(kActing);
    attacker_->playSkill(skill_->getResName(), HandOver(later(&FightAttack::showSkill)));
}

void FightAttack::showSkill() {
    attacker_->resetUnitZorder();
    showSkillCutIn(*attacker_->getData(), skill_->getName());
    // Range type 0 goes from target to target; any other value hits all of them at once.
    run({DelayTime::create(20 * kStepSeconds),
         call(skill_->getRangeType() ? &FightAttack::strikeAll : &FightAttack::strikeWithSkill)});
}

// Nobody walks in front of a target or strikes back here, but landHit() still gives the hit to a
// blow's guard.
void FightAttack::strikeAll() {
    // The hits come last: they may kill the attacker himself, and he must shrink all the same.
    run({ScaleTo::create(kStepSeconds, 1), DelayTime::create(5 * kStepSeconds), call(&FightAttack::finish)});
    for (const FightBlow& each : blows_) land(each);
}

void FightAttack::strikeWithSkill() {
    if (index_ == blows_.size()) return finish();
    callGuard();
    enum AttackType { Approaches = 0, StaysBack = 1 };
    const int type = skill_->getAttackType();
    // Type 0 only approaches and type 1 only plays this effect. Any other value, such as 2, does
    // both. The delay that replaces the approach is as long as the move, so the hit lands after 2
    // steps in each case.
    if (type != Approaches) attacker_->playSkill("effect5020", {}, 100, 0, !attacker_->getData()->isAlly());
    FiniteAction* approach = DelayTime::create(kStepSeconds);
    if (type != StaysBack) approach = MoveTo::create(kStepSeconds, blow().target->getPosition() - Point{0, 10});
    run({Spawn::create(ScaleTo::create(kStepSeconds, 1), approach), ScaleTo::create(kStepSeconds, kLarge),
         call(&FightAttack::landBlow), DelayTime::create(kStepSeconds),
         Spawn::create(ScaleTo::create(kStepSeconds, 1), JumpTo::create(4 * kStepSeconds, attacker_->getOldPosition(),
                                                                        0.1f * attacker_->getContentSize().height, 1)),
         DelayTime::create(6 * kStepSeconds), call(&FightAttack::goOn)});
}

// --- What happens to the targets.

void FightAttack::callGuard() {
    RZFightUnit* guard = blow().guard;
    if (!guard) return;
    if (const RZSkillInfoData* skill = blow().hit->beforeData->skill) guard->playSkill(skill->getResName2());
    // An allied guard stops half a card's height above the target's y, an enemy one as far below
    // it: with a height of 200, that is +100 or -100.
    const float beforeTarget = attacker_->getContentSize().height * (guard->getData()->isAlly() ? 0.5f : -0.5f);
    const auto stepBack = whileAlive(guard, [guard] { guard->resetUnitZorder(); });
    guard->setZOrder(kActing);
    // The guard returns to his place before the next attack begins.
    guard->runAction(
        Sequence::create(MoveTo::create(kStepSeconds, blow().target->getPosition() + Point{0, beforeTarget}),
                         DelayTime::create(6 * kStepSeconds), MoveTo::create(3 * kStepSeconds, guard->getOldPosition()),
                         CallFunc::create(stepBack)));
}

// A blow needs at least one of its three records; the passive one is read when the other two are
// null.
void FightAttack::land(const FightBlow& blow) {
    if (blow.answer) return landAnswer(blow);
    if (blow.hit) return landHit(blow);
    blow.target->applyBuffChanges(blow.passive->buffDatas);
    blow.target->playAttackedEffect(skill_, true);
}

void FightAttack::landHit(const FightBlow& blow) {
    RZFightUnit& victim = blow.guard ? *blow.guard : *blow.target;
    const RZFightUnderAttackingData& hit = blow.hit->underAttackingData;
    // HP and death are applied even if the attack's skill fails. Only the impact is then replaced
    // by skillFailing().
    if (hit.isHPChange) victim.changeHP(hit.hp, hit.totalHP, hit.isRestraint);
    if (hit.isDead) victim.diedUnit();
    if (!hit.isAttackSkillEnabled) return victim.skillFailing();
    showImpact(victim, hit.buffDatas, hit.isRestraint ? 1.2f : 1);
}

void FightAttack::showImpact(RZFightUnit& victim, const std::vector<RZFightUnderBuffAttackData>& buffs,
                             float strength) const {
    if (!buffs.empty()) {
        victim.applyBuffChanges(buffs);
        return playEffect("audio/hitbuff.mp3");
    }
    victim.playAttackedEffect(skill_, isSoft(skill_));
    if (!isSoft(skill_)) victim.shake(strength);
}

void FightAttack::landAnswer(const FightBlow& blow) {
    RZFightUnit& victim = *blow.target;
    const RZFightAfterUnderAttackData& answer = *blow.answer;
    for (const int change : answer.hpChanges) victim.changeHP(change, false);
    if (answer.isStrikeBack && answer.hpByStrikeBack != 0) {
        victim.changeHP(answer.hpByStrikeBack, answer.totalHPByStrikeBack, false);
    }
    if (answer.isDeadByStrikeBack) victim.diedUnit();
    showImpact(victim, answer.buffDatas, 1);
}

void FightAttack::beStruckBack() {
    RZFightUnit* target = blow().target;
    const RZFightAfterUnderAttackData& answer = *blow().hit->afterData;
    for (const int change : answer.hpChanges) target->changeHP(change, false);
    // Set before the counterattack starts: if it kills the attacker, endByDeath() leaves this
    // attack open, and goOnAfterAnswer() ends it.
    isBeingAnswered_ = true;
    target->fight(AttackMode::StrikeBack, {{.target = attacker_, .answer = &answer}}, answer.skill,
                  HandOver(later(&FightAttack::goOnAfterAnswer)));
}

// The current blow has landed already, so the loop advances first. If the first of three targets
// kills the attacker, `index_` goes from 0 to 1 and 2, both blows land, and at 3 the attack
// finishes.
void FightAttack::goOnAfterAnswer() {
    isBeingAnswered_ = false;
    if (!attacker_->isDead()) return strikeNext();
    // The counterattack has killed the attacker before he reached the remaining targets. The server has counted his
    // hits on them all the same, so they are applied now.
    while (++index_ < blows_.size()) land(blow());
    finish();
}
