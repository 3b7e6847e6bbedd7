/*
 * Cuts the connection at one request after another and checks that the player gets back to the
 * start screen. Each case opens a page, arms the fault and plays the script that leads to the
 * request.
 */
#include "tests/arena/ArenaTest.h"

namespace {

/// A request that makes the server close the connection, and how the player triggers that request.
struct Loss {
    // Also serves as the name of the test, so it must be unique and a valid identifier.
    const char* request;
    LoadingData* (*page)();
    const char* way;  ///< script that leads to the request

    friend void PrintTo(const Loss& loss, std::ostream* out) { *out << loss.request; }
};

class LostConnections : public ArenaTest, public testing::WithParamInterface<Loss> {
protected:
    LostConnections() { server().runCommand("clock 1230"); }
};

TEST_P(LostConnections, ABrokenConnectionLeadsBackToTheStartScreen) {
    open(GetParam().page());
    // Armed after the page has opened, so that loading the page itself isn't cut off.
    server().setFault(GetParam().request, practice::Fault::Cut);
    play(GetParam().way);
    EXPECT_TRUE(comes("连接断开了"));
    // The message alone isn't enough: the page with its buttons must be gone as well.
    play("wait 2");
    EXPECT_FALSE(shows("挑战"));
}

// ChoosePVPTarget and StartToFight follow from the same taps, so they differ just in the request
// that is cut.
INSTANTIATE_TEST_SUITE_P(
    Pages, LostConnections,
    testing::Values(
        Loss{"ReadyAllianceRank", LoadingRankListData::create, "tap \"挑战\" 2"},
        Loss{"ChoosePVPTarget", LoadingRankListData::create, "tap \"挑战\" 2\nuntil \"迎战\"\nwait 1\ntap \"挑战\""},
        Loss{"StartToFight", LoadingRankListData::create, "tap \"挑战\" 2\nuntil \"迎战\"\nwait 1\ntap \"挑战\""},
        Loss{"LoadRankAwardOnce", LoadingRankListData::create, "tap \"奖励\""},
        Loss{"ChoosePatrol", LoadingPatrolData::create, "tap \"挑战\" 1"},
        Loss{"WorldBossLastFightView", LoadingWorldBossData::create, "tap \"上次战况\""},
        Loss{"WorldBossFightStart", LoadingWorldBossData::create, "tap \"参战\"\nuntil \"离开\"\nwait 1\ntap \"战斗\""},
        Loss{"WorldBossJoinView", LoadingWorldBossData::create, "tap \"参战\""}),
    [](const auto& loss) { return loss.param.request; });

}  // namespace
