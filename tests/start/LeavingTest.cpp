/*
 * Leaves the game from five different situations, in three ways each, and checks that it restarts
 * exactly once and can be entered again. The restarts are counted by their lines in the log, as
 * the difference before and after leaving. Each round begins at home and ends with a new login, so
 * the rounds don't depend on each other.
 */
#include "engine/scene/Director.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Wait.h"

namespace {

struct Exit {
    const char* name;
    std::function<void()> leave;
    const char* line;  ///< what the log says of each restart for this reason
    const char* next;  ///< the button that the player sees then
};

class LeavingTest : public PlayerTest {};

TEST_F(LeavingTest, TheGameStartsAnewOnceFromAnyMoment) {
    constexpr auto kLogout = "完成刷新场景", kLoss = "disconnect from socket host";
    const std::pair<const char*, const char*> moments[] = {
        {"battle", "tap \"menu_new.png\"\nuntil \"我的排名\"\nwait 1\nserver fight player 22010102 1\nwait 5"},
        {"popup", "tap \"远征\"\nuntil \"掠夺\""},
        {"loading", "server fault LoadAllianceRank slow 3\ntap \"menu_new.png\"\nwait 1"},
        {"fade", "tap \"menu_new.png\"\nuntil \"我的排名\""},
        {"held finger", "press \"招募\""},
    };
    const Exit exits[] = {
        {"logout", [this] { play("logout"); }, kLogout, "开始"},
        {"lost connection", RZ::hangUp, kLoss, "重试"},
        {"both in the same frame",
         [] {
             RZ::hangUp();
             // Waits without running a frame, so the loss is still unreported when the scheduled
             // logout is due.
             ASSERT_TRUE(waitUntil([] { return RZ::ComService::getInstance().isLost(); }));
             engine::Director::shared().getRunningScene()->scheduleOnce(
                 "leave", [](float) { returnToStart(); }, 0);
         },
         kLogout, "开始"},
    };
    for (const auto& [moment, way] : moments) {
        for (const Exit& exit : exits) {
            SCOPED_TRACE(std::string(moment) + ", " + exit.name);
            goHome();
            play(way);
            const int logouts = log.count(kLogout), losses = log.count(kLoss);
            exit.leave();
            ASSERT_TRUE(comes(exit.next));
            // Gives a second restart the time to show itself in the log.
            play("wait 3");
            stage.release();
            // Exactly one line of the expected kind and none of the other. The pointers can be
            // compared, since `line` was set from these same constants. When both reasons
            // coincide, the logout wins.
            EXPECT_EQ(log.count(kLogout) - logouts, exit.line == kLogout);
            EXPECT_EQ(log.count(kLoss) - losses, exit.line == kLoss);
            server().clearFaults();
            tap(exit.next);
            ASSERT_TRUE(enters());
            settle();
        }
    }
}

}  // namespace
