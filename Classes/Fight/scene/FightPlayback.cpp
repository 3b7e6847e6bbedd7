/*
 * Turns a fight script into a chain of animations: bonuses, card buffs, passive skills, then the
 * attacks within each turn of each round, and at last the banner. Most lists are walked without a
 * loop: a method plays one record, and the hand-over brings control back for the next. When a list
 * is used up, the method calls the step of the level above. next() wraps the steps, so that they
 * do nothing once `isOver_` is set. The records are read in place, and the blows given to the
 * units point into the script.
 */
#include "Fight/scene/FightPlayback.h"

#include "Component/effects/RZElementCache.h"
#include "Fight/scene/FightAttack.h"
#include "Fight/scene/RZStreamerSprite.h"
#include "engine/actions/Actions.h"

#include <algorithm>

using engine::CallFunc;
using engine::DelayTime;
using engine::Sequence;

// One playback plays its script once, since the indexes of bonuses, passive skills and rounds are
// never set back.
void FightPlayback::battleBegan() {
    field_->beginFight();
    prepareEffects();
    playAdding();
}

void FightPlayback::stop() {
    // Must be set before the attacks are stopped: their hand-overs still run, and would otherwise
    // start the next attack. `onEnd_` isn't called after a stop.
    isOver_ = true;
    field_->onClearAllFunc();
}

HandOver FightPlayback::next(Step step) {
    return HandOver(whileAlive(this, [this, step] {
        if (!isOver_) (this->*step)();
    }));
}

void FightPlayback::waitFor(float seconds, Step step) {
    field_->runAction(Sequence::create(DelayTime::create(seconds), CallFunc::create(next(step))));
}

// --- Before the first round.

void FightPlayback::prepareEffects() {
    // Holds each name once, in the order of first use, so that the effects needed first are loaded
    // first.
    std::vector<std::string> effects;
    const auto add = [&effects](const std::string& effect) {
        if (!effect.empty() && std::ranges::find(effects, effect) == effects.end()) effects.push_back(effect);
    };
    for (const RZFightRoundData& round : script_->fightRoundDataUnits) {
        for (const RZFightUnitAttackData& turn : round.unitAttackDatas) {
            for (const RZFightAttackingData& attack : turn.attackDatas) {
                if (!attack.skill) continue;
                add(attack.skill->getResName());
                add(attack.skill->getResName2());
            }
        }
    }
    if (effects.empty()) return;
    // Counted before the list is moved into the callback. With three effects it is 2: one call and
    // two repeats use the indexes 0, 1 and 2.
    const int last = static_cast<int>(effects.size()) - 1;
    field_->schedule(
        "effects",
        [effects = std::move(effects), next = std::size_t{0}](float) mutable {
            RZElementCache::sharedInstance()->prepareSkill(effects[next++]);
        },
        0, last);
}

void FightPlayback::playAdding() {
    if (bonus_ == script_->addingDataUnits.size()) return waitFor(0.01f, &FightPlayback::playCardUnitBuff);
    const RZFightAddingData& bonus = script_->addingDataUnits[bonus_++];

    constexpr int kTitle = 2;
    auto* banner = RZStreamerSprite::createWithNone("streamer_red_bar.png",
                                                    bonus.addSource == kTitle ? "string_chjc.png" : "string_flyj.png");
    banner->actionFunc = next(&FightPlayback::playAdding);
    banner->showOn(field_.get());
    banner->comeOn();

    if (!bonus.isForTeam) {
        if (RZFightUnit* unit = unitOf(bonus.fightUnit)) unit->multiple(bonus.value);
        return;
    }
    // Team 1 is the player's side, and any other number the enemy's. Fighters without a card and
    // hidden cards get no bonus.
    for (const auto& fighter : bonus.teamNumber == 1 ? script_->allyFightUnits : script_->enemyFightUnits) {
        RZFightUnit* unit = unitOf(fighter.get());
        if (unit && unit->isVisible()) unit->multiple(bonus.value);
    }
}

void FightPlayback::playCardUnitBuff() {
    // All effects play at once; the end of the last one continues the battle.
    const HandOver goOn = next(&FightPlayback::playPassiveSkill);
    for (const RZCardUnitBuffData& record : script_->cardUnitBuffs) {
        // Compares addresses, so an equal record earlier in the list isn't taken for the last one.
        const bool isLast = &record == &script_->cardUnitBuffs.back();
        if (RZFightUnit* unit = unitOf(record.receiver)) unit->addBuff(record.buff, isLast ? goOn : HandOver());
    }
    if (script_->cardUnitBuffs.empty()) goOn();
}

void FightPlayback::playPassiveSkill() {
    if (passive_ == script_->passiveSkillDataUnits.size()) return playRound();
    const RZFightPassiveSkillData& passive = script_->passiveSkillDataUnits[passive_++];
    std::vector<FightBlow> blows;
    for (const RZFightPassiveSkillReceiverData& receiver : passive.receiverDatas) {
        if (RZFightUnit* unit = unitOf(receiver.receiver)) blows.push_back({.target = unit, .passive = &receiver});
    }
    const HandOver goOn = next(&FightPlayback::playPassiveSkill);
    RZFightUnit* owner = unitOf(passive.owner);
    if (owner) {
        owner->fight(AttackMode::Passive, std::move(blows), passive.skill, goOn);
    } else {
        // The owner has no card, so the skill is skipped with all its effects. Many skips in a row
        // don't nest, since a hand-over called within another one waits for it to return.
        goOn();
    }
}

// --- A round.

void FightPlayback::playRound() {
    if (round_ == script_->fightRoundDataUnits.size()) return onPlayAllRoundEnd();
    turn_ = 0;
    // Replacements come first, so that the attacks of this round find the cards of the new
    // fighters.
    for (const RZFightReplaceData& record : round().replaceDatas) {
        field_->onReplaceUnit(unitOf(record.oldUnit), record.newUnit);
    }
    playRoundAttack();
}

void FightPlayback::playRoundAttack() {
    if (turn_ == round().unitAttackDatas.size()) return onPlayRoundAttackEnd();
    attack_ = 0;
    playAttacking();
}

void FightPlayback::playAttacking() {
    if (attack_ == turn().attackDatas.size()) return onPlayAttackingEnd();
    // `attack_` moves on before the attack plays, but `turn_` and `round_` only after their
    // closing steps, which still read the current record through turn() and round().
    const RZFightAttackingData& attack = turn().attackDatas[attack_++];
    std::vector<FightBlow> blows;
    for (const RZFightUnderAttackData& hit : attack.targetDatas) {
        if (RZFightUnit* target = unitOf(hit.target)) blows.push_back(blowOf(attack, hit, target));
    }
    const HandOver goOn = next(&FightPlayback::playAttacking);
    RZFightUnit* attacker = unitOf(attack.attacker);
    if (attacker) {
        attacker->fight(attack.attackMode, std::move(blows), attack.skill, goOn);
    } else {
        goOn();
    }
}

FightBlow FightPlayback::blowOf(const RZFightAttackingData& attack, const RZFightUnderAttackData& hit,
                                RZFightUnit* target) const {
    FightBlow blow{.target = target, .hit = &hit};
    if (hit.beforeData) blow.guard = unitOf(hit.beforeData->skillOwner);
    // A target whose own skill acts before the hit needs no guard: he takes the hit where he
    // stands.
    if (blow.guard == target) blow.guard = nullptr;
    if (!hit.afterData) return blow;
    blow.isAnswered = unitOf(hit.afterData->skillOwner) != nullptr;
    const bool isAnswer = attack.attackMode == AttackMode::Answer || attack.attackMode == AttackMode::StrikeBack;
    // In these two modes the answer is what lands, because FightAttack prefers it to `hit`.
    if (isAnswer) blow.answer = &*hit.afterData;
    return blow;
}

void FightPlayback::onPlayAttackingEnd() {
    if (RZFightUnit* attacker = unitOf(turn().attacker)) {
        for (const RZBuffInfoData* buff : turn().delBuffs) attacker->removeBuff(buff);
        if (turn().isAttackerDead) attacker->diedUnit();
    }
    ++turn_;
    playRoundAttack();
}

void FightPlayback::onPlayRoundAttackEnd() {
    bool hasChanged = false;
    for (const RZFightUnitAttackData& each : round().unitAttackDatas) {
        RZFightUnit* unit = unitOf(each.attacker);
        if (!unit || !each.isHPChange) continue;
        unit->changeHP(each.hp, each.totalHP, false);
        // Here death follows from the new total, not from a flag: a total of 0 kills the card, 1
        // doesn't.
        if (each.totalHP <= 0) unit->diedUnit();
        hasChanged = true;
    }
    for (const RZFightRoundEndData& each : round().wornOffBuffs) {
        if (RZFightUnit* unit = unitOf(each.unit)) unit->removeBuff(each.buff);
    }
    ++round_;
    // The longer pause leaves time to see the changed HP; a round without changes goes on almost
    // at once.
    waitFor(hasChanged ? 0.75f : 0.05f, &FightPlayback::playRound);
}

// --- The end.

void FightPlayback::onPlayAllRoundEnd() {
    for (const auto& fighter : script_->allyFightUnits) {
        if (RZFightUnit* unit = unitOf(fighter.get())) unit->removeAllBuff();
    }
    auto* banner = script_->isLost() ? RZStreamerSprite::createWithNone("streamer_bar.png", "string_lost.png")
                                     : RZStreamerSprite::createWithNone("streamer_red_bar.png");
    // Both results lead to end(); only the picture and the banner's movement differ.
    banner->actionFunc = next(&FightPlayback::end);
    banner->delay = 0.5f;
    banner->showOn(field_.get());
    if (script_->isLost()) {
        banner->lost();
    } else {
        banner->win();
    }
}

void FightPlayback::end() {
    // Set before the callback, so that steps still on their way do nothing.
    isOver_ = true;
    onEnd_();
}
