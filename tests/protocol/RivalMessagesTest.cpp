/*
 * Parses hand-built responses about fights against players, the arena, looting and patrols, and
 * checks the fields that come out. One opponent block, with a team inside it, is built once and
 * reused by the fight and patrol tests. Several of these messages have parts that are present only
 * after a certain flag value, and they are read both with and without them.
 */
#include "Protocol/AllPatrolViewResponse.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ChoosePatrolResponse.h"
#include "Protocol/EndLootResultResponse.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadPVPRankingListResponse.h"
#include "Protocol/LoadPVPStateDataResponse.h"
#include "Protocol/PVPFightResultResponse.h"
#include "Protocol/PatrolViewResponse.h"
#include "Protocol/RankAwardOnceResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/StartLootDataResponse.h"
#include "Protocol/WatchTeamResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

// A one-byte count and one card. Its level of 300 needs both bytes of the 16-bit field.
const std::string team = u8(1) + unit(i32(1001) + i16(300));
// Has to stay below team: constants of one file are initialized in the order of their definitions,
// and this one copies team's bytes.
const std::string rival =
    unit(str("g") + i32(1002) + str("Ana") + i32(8) + i16(2) + i32(70) + i32(5000) + str("x") + team + str("a"));

}  // namespace

TEST(RivalMessages, ResponsesAboutFightsAgainstPlayersAreParsed) {
    const auto offer = read<ReadyToPVPResponse>(u8(2) + u8(1) + rival + i32(90) + u8(1));
    EXPECT_EQ(std::tie(offer.pvpType, offer.remainingTime, offer.isNext), std::tuple(2, 90, true));
    const FightAgainstUnit& ana = offer.fightAgainstUnits[0];
    EXPECT_EQ(std::tie(ana.guid, ana.resourceID, ana.name, ana.level, ana.rank, ana.score, ana.combatpower,
                       ana.thirdText, ana.avengeId),
              std::tuple("g", 1002, "Ana", 8, 2, 70, 5000, "x", "a"));
    EXPECT_EQ(std::tie(ana.cards[0].cardId, ana.cards[0].level), std::tuple(1001, 300));
    EXPECT_TRUE(read<ChoosePVPTargetResponse>(u8(1)).isSuccess);

    // Everything up to the flag that says whether avengeId, winAssessment and fightMapId follow.
    const std::string result = u8(1) + rival + u8(1) + u8(4) + u8(5) + u8(1) + itemAward(30, 6);
    const auto plain = read<PVPFightResultResponse>(result + u8(0));
    // The empty avengeId is the message's own. The opponent block inside carries a separate one,
    // "a", in both forms.
    EXPECT_EQ(std::tie(plain.pvpType, plain.fightAgainstUnit.guid, plain.isWin, plain.number, plain.diffToTakeAward,
                       plain.awardUnits[0].count, plain.avengeId),
              std::tuple(1, "g", true, 4, 5, 6, ""));
    const auto revenge = read<PVPFightResultResponse>(result + u8(1) + str("a") + i32(7) + i32(9));
    EXPECT_EQ(std::tie(revenge.avengeId, revenge.winAssessment, revenge.fightMapId), std::tuple("a", 7, 9));
}

TEST(RivalMessages, ListResponsesThatNoScreenShowsAreParsed) {
    const std::string attacker = str("1") + str("2") + str("3") + i32(4);
    // The bytes after the optional secondFlag: thirdFlag is 1, fourthFlag is 0, and a list holds
    // the single value 9.
    const std::string rest = u8(1) + u8(0) + u8(1) + i32(9);
    // The byte after each attacker's number tells whether secondFlag is sent. For the first
    // attacker it is 0, so secondFlag stays false and the next byte is already thirdFlag.
    // Attackers aren't wrapped in blocks, so a flag too many or too few in the first one would
    // garble the second as well.
    const auto state =
        read<LoadPVPStateDataResponse>(u8(5) + u8(2) + attacker + u8(0) + rest + attacker + u8(1) + u8(1) + rest);
    const auto& [without, with] = std::tie(state.attackers[0], state.attackers[1]);
    EXPECT_EQ(std::tie(without.thirdText, without.firstValue, without.secondFlag, without.thirdFlag, without.values[0]),
              std::tuple("3", 4, false, true, 9));
    EXPECT_EQ(std::tie(with.secondFlag, with.thirdFlag, with.fourthFlag), std::tuple(true, true, false));

    const auto ranking =
        read<LoadPVPRankingListResponse>(u8(5) + u8(1) + u8(1) + i32(1) + i32(2) + i32(3) + str("x") + i32(4));
    EXPECT_EQ(std::tie(ranking.elements[0].firstText, ranking.elements[0].fourthValue), std::tuple("x", 4));
}

TEST(RivalMessages, ArenaResponsesAreParsed) {
    // The negative number checks that times keeps its sign.
    const auto ranking = read<LoadAllianceRankResponse>(i32(-101) + i32(70) + u8(1) +
                                                        unit(str("Ana") + str("r") + i32(2) + i32(60) + team + u8(3)));
    EXPECT_EQ(std::tie(ranking.times, ranking.score), std::tuple(-101, 70));
    const AllianceRankUnit& ana = ranking.allianceRanks[0];
    EXPECT_EQ(std::tie(ana.playerName, ana.roleId, ana.rank, ana.score, ana.cards[0].level, ana.status),
              std::tuple("Ana", "r", 2, 60, 300, 3));

    const auto rewards = read<RankAwardOnceResponse>(i32(70) + i32(90) + u8(1) + unit(i32(5) + i32(1)));
    EXPECT_EQ(
        std::tie(rewards.score, rewards.remainTime, rewards.allianceRanks[0].awardId, rewards.allianceRanks[0].status),
        std::tuple(70, 90, 5, 1));
    // Checking the second card is enough to show that the first took exactly its two 32-bit
    // numbers.
    const auto watched = read<WatchTeamResponse>(u8(2) + i32(1001) + i32(8) + i32(1002) + i32(9)).cardDatass;
    EXPECT_EQ(std::tie(watched[1].cardId, watched[1].lvl), std::tuple(1002, 9));
}

TEST(RivalMessages, LootingAndPatrolResponsesAreParsed) {
    EXPECT_EQ(read<StartLootDataResponse>(i32(90)).cdTime, 90);
    // A flag of 1 ends this message, whereas 0 is followed by cdTime and an error block.
    EXPECT_TRUE(read<EndLootResultResponse>(i32(2) + u8(1)).isSuccess);
    const auto looting = read<EndLootResultResponse>(i32(2) + u8(0) + i32(90) + error(42));
    EXPECT_EQ(std::tie(looting.timeIdx, looting.cdTime, looting.errorUnit.errorID), std::tuple(2, 90, 42));

    // Here the flag works the other way round: 0 ends the message and 1 announces cdTime.
    EXPECT_EQ(read<PatrolViewResponse>(i32(2) + u8(0)).timeIdx, 2);
    EXPECT_EQ(read<PatrolViewResponse>(i32(2) + u8(1) + i32(90)).cdTime, 90);
    // The opponents are counted in 32 bits here, but in a single byte in ReadyToPVPResponse.
    const auto rivals = read<AllPatrolViewResponse>(i32(3) + i32(1) + rival);
    EXPECT_EQ(std::tie(rivals.remainPatrolTimes, rivals.fightAgainstUnits[0].guid), std::tuple(3, "g"));
    const auto chosen = read<ChoosePatrolResponse>(u8(1) + i32(2) + str("x"));
    EXPECT_EQ(std::tie(chosen.remainPatrolTimes, chosen.firstText), std::tuple(2, "x"));
}
