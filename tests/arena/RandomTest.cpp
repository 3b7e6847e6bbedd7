/*
 * Opens three arena pages in turn and touches them at random, while the server sends news and
 * changes the season and the clock. The test fails if a page no longer opens or the server has
 * complained.
 */
#include "Views/arena/Openers.h"
#include "sample/server/answers/Fights.h"
#include "tests/support/RandomPlay.h"

namespace {

/// Taps at random while the ranking changes, rivals challenge the player, and the boss comes and goes.
class RandomRivals : public RandomPlay {
protected:
    void somethingHappens() {
        const int what = below(7);
        if (what == 0) server().runCommand("season player");
        if (what == 1) server().runCommand("rivals player");
        if (what == 2) server().runCommand("clock 900");
        if (what == 3) server().runCommand("clock 1230");
        if (what == 4)
            server().push("player", message::WorldBossView,
                          practice::Fields().int32(12).flag(false).int32(below(4)).text("").flag(false));
        if (what == 5)
            server().push("player", message::WorldBossFailView, practice::Fields().int32(0).int32(below(4)).int32(0));
        if (what == 6) sendNews();
    }
};

TEST_F(RandomRivals, FuzzEachPageStillOpens) {
    ASSERT_TRUE(enters());
    const std::pair<LoadingData* (*)(), const char*> pages[] = {{LoadingRankListData::create, "竞技场"},
                                                                {LoadingPatrolData::create, "今日还可"},
                                                                {LoadingWorldBossData::create, "LV"}};
    fuzz(1, [&](std::mt19937& numbers) {
        // The random choices must come from the generator of this run. The pointer is valid only
        // while this function runs.
        random = &numbers;
        for (int i = 0; i < 600; ++i) {
            // A page is opened every 40 steps, so 15 times in 600, and each page five times. At
            // step 120, 120 / 40 % 3 is 0, which is the first page again.
            if (i % 40 == 0) {
                const auto& [page, sign] = pages[i / 40 % 3];
                ASSERT_TRUE(opens(page, [&sign] { return shows(sign); })) << sign;
            }
            touch();
            if (below(8) == 0) somethingHappens();
        }
        EXPECT_TRUE(server().complaints().empty()) << server().complaints().back();
    });
}

}  // namespace
