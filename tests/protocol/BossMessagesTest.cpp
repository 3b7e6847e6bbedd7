/*
 * Builds the fields of world boss messages by hand, reads each set into its response class and
 * compares the parsed members with the numbers put in. The layouts hinge on a flag byte: a kill
 * time and a killer's name are present only after a 1. Lists start with an int32 count, and the
 * same ranking bytes are reused behind different headers, so each response must consume exactly
 * its own header first.
 */
#include "Protocol/WorldBossAwardRecResponse.h"
#include "Protocol/WorldBossEndAwardResponse.h"
#include "Protocol/WorldBossFailViewResponse.h"
#include "Protocol/WorldBossFightStartResponse.h"
#include "Protocol/WorldBossHurtResponse.h"
#include "Protocol/WorldBossJoinViewResponse.h"
#include "Protocol/WorldBossLastFightViewResponse.h"
#include "Protocol/WorldBossViewResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(BossMessages, TheKillersNameComesOnlyAfterAKill) {
    const auto coming = read<WorldBossViewResponse>(i32(8) + u8(0) + i32(90) + str("top") + u8(0));
    // The message ends with the zero flag, so killName keeps its empty default.
    EXPECT_EQ(std::tie(coming.level, coming.isBossIng, coming.remainTime, coming.topThree, coming.killName),
              std::tuple(8, false, 90, "top", ""));
    const auto killed =
        read<WorldBossViewResponse>(i32(8) + u8(1) + i32(0) + str("top") + u8(1) + i32(70) + str("Ana"));
    EXPECT_EQ(std::tie(killed.isBossIng, killed.killTime, killed.killName), std::tuple(true, 70, "Ana"));

    // One entry: role id "r", rank 2, name "Ana", 900 hp, status 1. The leading int32 is the
    // number of entries.
    const std::string ranking = i32(1) + unit(str("r") + i32(2) + str("Ana") + i32(900) + i32(1));
    const auto last = read<WorldBossLastFightViewResponse>(i32(8) + u8(1) + i32(70) + str("Ana") + ranking);
    EXPECT_EQ(std::tie(last.killTime, last.killName), std::tuple(70, "Ana"));
    const WorldBossUnit& place = last.worldBossUnitLoops[0];
    EXPECT_EQ(std::tie(place.roleId, place.rank, place.name, place.hp, place.status),
              std::tuple("r", 2, "Ana", 900, 1));
    // With a zero flag the ranking's count follows at once. A reader that still took a time and a
    // name here would swallow that count.
    EXPECT_EQ(read<WorldBossLastFightViewResponse>(i32(8) + u8(0) + ranking).worldBossUnitLoops.size(), 1u);

    EXPECT_EQ(read<WorldBossJoinViewResponse>(i32(1) + ranking).worldBossUnitLoops[0].roleId, "r");
    const auto lost = read<WorldBossFailViewResponse>(i32(1) + i32(30) + ranking);
    EXPECT_EQ(std::tie(lost.remainTime, lost.worldBossUnitLoops[0].roleId), std::tuple(30, "r"));
}

TEST(BossMessages, BossFightResponsesAreParsed) {
    EXPECT_TRUE(read<WorldBossFightStartResponse>(u8(1)).isSuccess);
    const auto blows =
        read<WorldBossHurtResponse>(i32(1) + unit(str("r") + i32(1001) + str("Ana") + i32(90))).worldBossHurtLoops;
    EXPECT_EQ(std::tie(blows[0].roleId, blows[0].resourceId, blows[0].name, blows[0].hp),
              std::tuple("r", 1001, "Ana", 90));

    // Both award messages end in this list. The first puts a rank between the hp and the list, the
    // second doesn't.
    const std::string items = i32(1) + unit(u8(2) + i32(30) + i32(4));
    const auto received = read<WorldBossAwardRecResponse>(i32(900) + i32(2) + items);
    EXPECT_EQ(std::tie(received.hp, received.rank, received.items[0].itemID), std::tuple(900, 2, 30));
    const auto end = read<WorldBossEndAwardResponse>(i32(900) + items);
    EXPECT_EQ(std::tie(end.hp, end.items[0].itemID), std::tuple(900, 30));
}
