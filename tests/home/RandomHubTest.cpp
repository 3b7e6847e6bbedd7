#include "UserData/RZRoleUserData.h"
#include "Views/home/Openers.h"
#include "sample/server/answers/Answers.h"
#include "tests/support/RandomPlay.h"

namespace {

using namespace std::chrono_literals;

class RandomHub : public RandomPlay {
protected:
    /// Leads the player back to the hub, wherever he is; false if that fails.
    bool comesHome() {
        return opens(LoadingMainData::create, [] { return shows("远征"); });
    }
    /// Makes the server fail at one more kind of request from now on.
    void disturb() {
        using namespace practice;
        hasServerFailed = true;
        static const std::vector<Answers> areas{awardAnswers(), bagAnswers(),    mailAnswers(),     shopAnswers(),
                                                teamAnswers(),  cardAnswers(),   trainingAnswers(), forgeAnswers(),
                                                eventAnswers(), outingAnswers(), codeAnswers(),     arenaAnswers(),
                                                bossAnswers(),  loadingAnswers()};
        const Answers& area = areas[below(std::size(areas))];
        constexpr Fault kFaults[]{Fault::Slow, Fault::Refuse, Fault::Twice, Fault::Silent};
        // 8 s is longer than the game waits for most answers, which is 5 s.
        constexpr std::chrono::seconds kDelays[]{2s, 8s};
        server().setFault(area[below(std::size(area))].name, kFaults[below(std::size(kFaults))],
                          kDelays[below(std::size(kDelays))]);
    }
    /// Whether the game shows the same amounts of money as the server has.
    static bool seesHisMoney() {
        bool isTrue = false;
        server().with(practice::World::readyAccount, [&](practice::Player& player) {
            isTrue = RZ::player().coin == player.stack(practice::item::coin).count &&
                     RZ::player().unionDoller == player.stack(practice::item::allianceCoin).count;
        });
        return isTrue;
    }
};

TEST_F(RandomHub, FuzzThePlayerCanAlwaysReturnToTheHub) {
    ASSERT_TRUE(enters());
    fuzz(1, [&](std::mt19937& numbers) {
        random = &numbers;
        for (int i = 1; i <= 1000; ++i) {
            touch();
            if (below(10) == 0) sendNews();
            if (i % 50 != 0 || shows("远征")) continue;
            ASSERT_TRUE(comesHome());
        }
        EXPECT_TRUE(comesHome());
        EXPECT_TRUE(server().complaints().empty());
    });
}

TEST_F(RandomHub, FuzzThePlayerCanReturnToTheHubWhenTheServerFails) {
    ASSERT_TRUE(enters());
    fuzz(1, [&](std::mt19937& numbers) {
        random = &numbers;
        for (int i = 1; i <= 1000; ++i) {
            touch();
            if (below(10) == 0) disturb();
            if (i % 100 != 0) continue;
            server().clearFaults();
            ASSERT_TRUE(comesHome());
            EXPECT_TRUE(goesOnUntil(seesHisMoney));
        }
        EXPECT_TRUE(server().complaints().empty());
    });
}

}  // namespace
