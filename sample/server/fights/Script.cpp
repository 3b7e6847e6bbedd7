/*
 * Writes a fight's script as a sequence of fields, from the outside in: `writeScript` goes through
 * the script's lists and hands each element to the function for its type, which may write lists of
 * its own. The order of the calls is the layout of the message, so the reader must expect the same
 * order. Optional parts come after a flag or a byte that tells whether they follow.
 */
#include "sample/server/fights/Script.h"

namespace practice {

namespace {

void gainedBuff(Fields& out, int buff) {
    constexpr int kGained = 1;
    out.int32(buff).byte(kGained).flag(false);
}

void strikeBack(Fields& out, const StrikeBack& answer) {
    constexpr int kNoProperties = 0;
    out.int32(answer.fighter).int32(answer.skill).byte(kNoProperties).each8(answer.buffs, gainedBuff);
    out.flag(answer.hp != 0);
    if (answer.hp != 0) out.int32(answer.hp).int32(answer.hpLeft).flag(answer.hpLeft <= 0);
}

void hit(Fields& out, const Hit& hit) {
    // With a guard, the blow lands on him: target 3 with guard 5 gives 3, true, 5, the guard's
    // skill, and then 5 again as the one struck.
    const int struck = hit.guard ? hit.guard->fighter : hit.target;
    out.int32(hit.target).flag(hit.guard.has_value());
    if (hit.guard) out.int32(hit.guard->fighter).int32(hit.guard->skill);
    out.int32(struck).flag(!hit.misses).flag(hit.hp != 0);
    if (hit.hp != 0) out.int32(hit.hp).flag(hit.isCritical);
    out.each8(hit.buffs, gainedBuff).int32(hit.hpLeft).flag(hit.hpLeft <= 0);
    out.flag(hit.strikeBack.has_value());
    if (hit.strikeBack) strikeBack(out, *hit.strikeBack);
}

void attack(Fields& out, const Attack& attack) {
    constexpr int kOwnAttack = 1;
    out.int32(attack.attacker).byte(kOwnAttack).flag(attack.skill > 0);
    if (attack.skill > 0) out.int32(attack.skill);
    out.each8(attack.hits, hit);
}

void turn(Fields& out, const Turn& turn) {
    out.int32(turn.fighter).each8(turn.attacks, attack).flag(turn.hp != 0);
    // Unlike in `hit`, the last flag is not derived from `hpLeft`: the turn itself says whether
    // the death shows at once.
    if (turn.hp != 0) out.int32(turn.hp).int32(turn.hpLeft).flag(turn.diesAtOnce);
    out.each8(turn.lostBuffs, [](Fields& out, int buff) { out.int32(buff); });
}

void bonus(Fields& out, const Bonus& bonus) {
    enum { OneFighter = 1, WholeTeam = 2 };
    out.byte(bonus.team).byte(bonus.fighter > 0 ? OneFighter : WholeTeam);
    if (bonus.fighter > 0) out.int32(bonus.fighter);
    out.byte(bonus.source).int32(bonus.percent);
}

void passive(Fields& out, const Attack& passive) {
    // Of each hit, only the target and his buffs are written here; hit points, guard and answer
    // are left out.
    out.int32(passive.attacker).int32(passive.skill).each8(passive.hits, [](Fields& out, const Hit& hit) {
        out.int32(hit.target).each8(hit.buffs, gainedBuff);
    });
}

void round(Fields& out, const Round& round) {
    out.each8(round.replacements, [](Fields& out, const auto& pair) { out.int32(pair.first).int32(pair.second); });
    out.each8(round.turns, turn);
    out.each8(round.wornOff, [](Fields& out, const auto& pair) { out.int32(pair.first); });
    // The buffs follow all the fighters instead of standing beside them, so both loops must keep
    // the same order: (3, 70) and (5, 71) give 3, 5, 70, 71.
    for (const auto& [fighter, buff] : round.wornOff) out.int32(buff);
}

}  // namespace

void writeScript(Fields& out, const Script& script) {
    out.each8(script.bonuses, bonus).each8(script.passives, passive).each16(script.rounds, round);
    out.each8(script.expGains, [](Fields& out, const auto& pair) { out.int32(pair.first).int16(pair.second); });
    out.each8(script.initialBuffs, [](Fields& out, const auto& pair) { out.int32(pair.first).int32(pair.second); });
}

}  // namespace practice
