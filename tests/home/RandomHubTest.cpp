#include "UserData/RZRoleUserData.h"
#include "Views/home/Openers.h"
#include "host/driver/Targets.h"
#include "sample/server/answers/Answers.h"
#include "tests/support/RandomPlay.h"

namespace {

using namespace std::chrono_literals;

class RandomHub : public RandomPlay {
protected:
    /// Who strays too far into the world is called back.
    bool comesHome() {
        LoadingLayer::replaceScene(LoadingMainData::create());
        return comes([this] {
            // He also closes what lies over his page, which waits for him to read it.
            for (const char* way : {"重试", "btn_close.png", "否", "确定"}) {
                if (!host::findTarget(way)) continue;
                tap(way);
                // A second tap would wait until the place has rested, and meet what shows there by then.
                run(60);
                break;
            }
            return shows("远征");
        });
    }
    /// From now on the server goes wrong at one more request.
    void disturb() {
        using namespace practice;
        static const std::vector<Answers> areas{awardAnswers(), bagAnswers(),    mailAnswers(),     shopAnswers(),
                                                teamAnswers(),  cardAnswers(),   trainingAnswers(), forgeAnswers(),
                                                eventAnswers(), outingAnswers(), codeAnswers(),     arenaAnswers(),
                                                bossAnswers(),  loadingAnswers()};
        const Answers& area = areas[below(std::size(areas))];
        constexpr Fault kFaults[]{Fault::Slow, Fault::Refuse, Fault::Twice, Fault::Silent};
        // Some answers come later than the game's patience lasts.
        constexpr std::chrono::seconds kDelays[]{2s, 8s};
        server().misbehave(area[below(std::size(area))].name, kFaults[below(std::size(kFaults))],
                           kDelays[below(std::size(kDelays))]);
    }
    /// What he has paid is what he sees, without another login.
    static bool seesHisMoney() {
        bool isTrue = false;
        server().with(practice::World::readyAccount, [&](practice::Player& player) {
            isTrue = RZ::player().coin == player.stack(practice::item::coin).count &&
                     RZ::player().unionDoller == player.stack(practice::item::allianceCoin).count;
        });
        return isTrue;
    }
};

TEST_F(RandomHub, FuzzAlwaysFindsItAgain) {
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

TEST_F(RandomHub, FuzzFindsItAgainOnABadLine) {
    ASSERT_TRUE(enters());
    fuzz(1, [&](std::mt19937& numbers) {
        random = &numbers;
        for (int i = 1; i <= 1000; ++i) {
            touch();
            if (below(10) == 0) disturb();
            if (i % 100 != 0) continue;
            server().behave();
            ASSERT_TRUE(comesHome());
            EXPECT_TRUE(comes(seesHisMoney, 20));
        }
        EXPECT_TRUE(server().complaints().empty());
    });
}

}  // namespace
