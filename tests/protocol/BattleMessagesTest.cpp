/*
 * Battle messages are built from small byte strings, parsed and compared. The largest is a whole
 * fight script, which `script` nests from hits, attacks, turns and a round, and which
 * `expectScript` takes apart again in the same structure. It is read once as a live message and
 * once out of a stored one, then with wrong lengths and cut off at each point. A change to the
 * bytes in `script` needs the matching change in `expectScript`.
 */
#include "Protocol/AddCardExpResponse.h"
#include "Protocol/CapturableCardsResponse.h"
#include "Protocol/CaptureResultResponse.h"
#include "Protocol/CardBagFullResponse.h"
#include "Protocol/ChangeFightCardPositionResponse.h"
#include "Protocol/FightScriptResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/UpdateFightUnitPropsResponse.h"
#include "Protocol/ZLoadFightScriptResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

// Level, exp and expMax are present only for team 1. For the other team the bytes go straight on
// with the formation flag, so a parser that ignores the team would misread everything after it.
std::string fighter(const std::string& guid, int team) {
    const std::string growth = team == 1 ? i32(10) + i32(11) + i32(12) : "";
    return unit(str(guid) + i32(1001) + u8(3) + u8(team) + growth + u8(1) + u8(4) + u8(5) + i32(90) + i32(80) +
                i32(70) + u8(0) + u8(1));
}

// The last byte says whether a property change follows. Here it is 0, while `changedBuff` in
// `script` has a 1 and the property.
std::string buff(int id) {
    return i32(id) + u8(1) + u8(0);
}

/// The script of a fight. It contains each kind of record at least once.
std::string script() {
    const std::string changedBuff = i32(61) + u8(1) + u8(1) + property("attack", 9);
    // This hit has each optional part: a loss of 30 hp and one buff. `plainHit` has zeros in their
    // place and goes on with the remaining 50 hp and the death flag.
    const std::string hit = i32(2) + u8(1) + u8(1) + i32(-30) + u8(1) + u8(1) + buff(62) + i32(50) + u8(0);
    const std::string plainHit = i32(2) + u8(0) + u8(0) + u8(0) + i32(50) + u8(1);
    const std::string after =
        i32(2) + i32(71) + u8(1) + property("hp", 8) + u8(1) + changedBuff + u8(1) + i32(-5) + i32(45) + u8(1);
    // The target has a skill before the hit and another after it, each announced by a 1. In
    // `plain` both flags are 0 and nothing stands in their place.
    const std::string answered = i32(2) + u8(1) + i32(2) + i32(70) + hit + u8(1) + after;
    const std::string plain = i32(2) + u8(0) + plainHit + u8(0);
    // two attacks, the first one with a skill
    const std::string attacks =
        u8(2) + i32(1) + u8(2) + u8(1) + i32(72) + u8(1) + answered + i32(1) + u8(3) + u8(0) + u8(1) + plain;
    // Two turns. The first has attacks, a change of -7 hp with 33 left, a death and buff 63. The
    // second names only its attacker and has a 0 for each of the three parts.
    const std::string turns =
        u8(2) + i32(1) + attacks + u8(1) + i32(-7) + i32(33) + u8(1) + u8(1) + i32(63) + i32(2) + u8(0) + u8(0) + u8(0);
    // One count of 2 at the end serves two lists: first both unit ids, 1 and 2, then both buff
    // ids, 64 and 65. They don't alternate.
    const std::string round = u8(1) + i32(4) + i32(3) + turns + u8(2) + i32(1) + i32(2) + i32(64) + i32(65);

    const std::string header = i32(20) + i32(21) + i32(22) + u8(23) + u8(1) + i32(24) + i32(25);
    const std::string bonuses = u8(2) + u8(1) + u8(1) + i32(1) + u8(26) + i32(2700) +  // this bonus is for one fighter
                                u8(2) + u8(2) + u8(28) + i32(2900);
    const std::string passive = i32(1) + i32(73) + u8(1) + i32(2) + u8(1) + buff(66);
    // The experience is a signed two-byte number, which the -1 checks.
    const std::string exp = i32(1) + i16(-1);
    const std::string startBuff = i32(1) + i32(67);
    // The number of rounds takes two bytes, unlike the one-byte counts of the other lists here.
    return header + u8(1) + fighter("f", 2) + bonuses + u8(1) + passive + i16(1) + round + u8(1) + exp + u8(1) +
           startBuff;
}

// Compares a parsed script with the values from `script`. The ids and amounts mostly differ from
// each other, so a swapped or shifted field is noticed.
void expectScript(const FightScriptResponse& fight) {
    EXPECT_EQ(
        std::tie(fight.fightMapId, fight.enemyFormationID, fight.myFormationID, fight.fightType, fight.victoryTeam),
        std::tuple(20, 21, 22, 23, 1));
    EXPECT_EQ(std::tie(fight.pvpAwardData.exp, fight.pvpAwardData.cash), std::tuple(24, 25));
    EXPECT_EQ(fight.unitDatas[0].guid, "f");
    const auto& [single, team] = std::tie(fight.addingDatas[0], fight.addingDatas[1]);
    EXPECT_EQ(std::tie(single.teamNumber, single.unitID, single.addSource, single.value), std::tuple(1, 1, 26, 2700));
    // The bonus for a team carries no unit in its bytes, so `unitID` has to be 0.
    EXPECT_EQ(std::tie(team.teamNumber, team.unitID, team.addSource, team.value), std::tuple(2, 0, 28, 2900));
    const FightPassiveSkillData& passive = fight.passiveSkillDatas[0];
    EXPECT_EQ(std::tie(passive.owner, passive.skillID, passive.receiverDatas[0].receiver), std::tuple(1, 73, 2));
    EXPECT_EQ(passive.receiverDatas[0].buffDatas[0].buffID, 66);
    EXPECT_EQ(std::tie(fight.expDatas[0].cardID, fight.expDatas[0].exp), std::tuple(1, -1));
    EXPECT_EQ(std::tie(fight.buffs[0].fighterIdx, fight.buffs[0].buffId), std::tuple(1, 67));

    const FightRoundData& round = fight.roundDatas[0];
    EXPECT_EQ(std::tie(round.replaceDatas[0].newUnit, round.replaceDatas[0].oldUnit), std::tuple(4, 3));
    EXPECT_EQ(round.roundEndData.unitIDs, (std::vector<std::int32_t>{1, 2}));
    EXPECT_EQ(round.roundEndData.buffIDs, (std::vector<std::int32_t>{64, 65}));
    const FightUnitAttackData& turn = round.unitAttackDatas[0];
    EXPECT_EQ(std::tie(turn.attacker, turn.hp, turn.totalHP, turn.isAttackerDead, turn.buffIDs[0]),
              std::tuple(1, -7, 33, true, 63));
    // The second turn is found only if each optional part of the first was read with its right
    // length.
    EXPECT_EQ(round.unitAttackDatas[1].attacker, 2);

    const FightAttackingData& attack = turn.attackDatas[0];
    EXPECT_EQ(std::tie(attack.attacker, attack.attackMode, attack.skillID), std::tuple(1, 2, 72));
    const FightUnderAttackData& target = attack.targetDatas[0];
    EXPECT_EQ(std::tie(target.targetID, target.beforeData.skillOwner, target.beforeData.skillID), std::tuple(2, 2, 70));
    const FightUnderAttackingData& hit = target.underAttackingData;
    EXPECT_EQ(std::tie(hit.defender, hit.isAttackSkillEnabled, hit.hp, hit.isRestraint, hit.totalHP, hit.isDead),
              std::tuple(2, true, -30, true, 50, false));
    EXPECT_EQ(hit.buffDatas[0].buffID, 62);
    const FightAfterUnderAttackData& after = target.afterData;
    EXPECT_EQ(std::tie(after.skillOwner, after.skillID, after.propChanges[0].name), std::tuple(2, 71, "hp"));
    EXPECT_EQ(std::tie(after.hpByStrikeBack, after.totalHPByStrikeBack, after.isDeadByStrikeBack),
              std::tuple(-5, 45, true));
    EXPECT_EQ(std::tie(after.buffDatas[0].addRemove, after.buffDatas[0].propChange.value), std::tuple(1, 9));
    // The death flag is the last byte of the plain hit, so this also checks that the absent parts
    // before it were skipped correctly.
    EXPECT_TRUE(turn.attackDatas[1].targetDatas[0].underAttackingData.isDead);
}

}  // namespace

TEST(BattleMessages, OnlyThePlayersFightersHaveExperience) {
    const auto ready = read<ReadyToFightResponse>(i32(1) + i32(2) + i32(3) + u8(2) + fighter("a", 1) + fighter("b", 2) +
                                                  str("Foe") + i32(4) + i32(5));
    EXPECT_EQ(std::tie(ready.fightMapId, ready.enemyFormationID, ready.myFormationID, ready.enemyName,
                       ready.myCardPower, ready.enemyCardPower),
              std::tuple(1, 2, 3, "Foe", 4, 5));
    const auto& [own, foe] = std::tie(ready.unitDatas[0], ready.unitDatas[1]);
    EXPECT_EQ(std::tie(own.guid, own.resourceID, own.fid, own.teamNumber, own.level, own.exp, own.expMax),
              std::tuple("a", 1001, 3, 1, 10, 11, 12));
    // The foe's bytes have no level, so it stays 0, and the fields after it must still be in
    // place.
    EXPECT_EQ(std::tie(foe.level, foe.isIntoFormation, foe.index, foe.position, foe.hpMax, foe.hp, foe.combatPower,
                       foe.isDead, foe.isReplace),
              std::tuple(0, true, 4, 5, 90, 80, 70, false, true));
}

TEST(BattleMessages, BattleResponsesAreParsed) {
    // Two lists, each with its own count: one card in the first and two in the second.
    const auto left = read<CapturableCardsResponse>(u8(1) + str("a") + u8(2) + str("b") + str("c"));
    EXPECT_EQ(std::tie(left.cardUIDs[0], left.dropCardUIDs[1]), std::tuple("a", "c"));
    EXPECT_EQ(read<CaptureResultResponse>(u8(1) + u8(1) + str("a")).cardUIDs[0], "a");

    const auto swap = read<ChangeFightCardPositionResponse>(u8(1) + u8(1) + str("in") + str("out"));
    EXPECT_EQ(std::tie(swap.fightType, swap.cardIn, swap.cardOut), std::tuple(1, "in", "out"));
    // After a 0 the error takes the place of the two cards.
    EXPECT_EQ(read<ChangeFightCardPositionResponse>(u8(1) + u8(0) + error(42)).errorUnit.errorID, 42);

    const auto exp = read<AddCardExpResponse>(str("a") + i32(5));
    EXPECT_EQ(std::tie(exp.cardUID, exp.exp), std::tuple("a", 5));
    EXPECT_EQ(read<UpdateFightUnitPropsResponse>(fighter("a", 1)).fightUnit.guid, "a");
    read<CardBagFullResponse>("");
}

TEST(BattleMessages, LiveAndStoredFightScriptsAreParsedAlike) {
    expectScript(read<FightScriptResponse>(script()));

    // The stored script is a complete frame, with length and message code, inside a string. The
    // bytes behind the frame's end must not disturb the parser.
    const auto stored = read<ZLoadFightScriptResponse>(str(frame(11302, script()) + "left over"));
    ASSERT_TRUE(stored.fightScript);
    EXPECT_EQ(stored.fightScript->msgCode(), 11302);
    expectScript(*stored.fightScript);
}

TEST(BattleMessages, AStoredScriptWithAWrongLengthIsRefused) {
    // Eight letters and the two-byte length make 10 bytes. A length of 11 points past the end, -1
    // is negative, and "x" is too short to hold a length at all.
    for (const std::string& frame :
         {i16(5) + "abcdefgh", i16(-1) + "abcdefgh", i16(11) + "abcdefgh", std::string("x")}) {
        EXPECT_FALSE(read<ZLoadFightScriptResponse>(str(frame)).fightScript);
    }
}

TEST(BattleMessages, AScriptThatIsCutOffAnywhereCountsAsDamaged) {
    const std::string body = i32(11302) + script();
    // Starts with the full length, the only one that must not count as damaged, and takes off one
    // byte at a time. It stops while there is still one byte behind the four of the message code.
    for (std::size_t length = body.size(); length > 4; --length) {
        FightScriptResponse fight;
        // The buffer stays complete and only the given length shrinks. A parser that read past
        // that length would still find sensible bytes, so the damage shows only if each read
        // respects the length.
        fight.readMessage(body.data(), static_cast<std::uint32_t>(length));
        EXPECT_EQ(fight.isDamaged(), length < body.size()) << length;
    }
}
