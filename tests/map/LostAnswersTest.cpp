#include "RZApplication.h"
#include "UserData/RZRoleUserData.h"
#include "tests/map/MapTest.h"

namespace {

using practice::Fault;

constexpr int kStage = 22010101;
constexpr auto kNoAnswer = "没有回音", kLost = "lost";

/// A map on which the server goes wrong at one step.
class LostAnswers : public MapTest {
protected:
    LostAnswers() {
        RZ::setConnectionLostHandler([] { RZApplication::loseServer(kLost); });
    }
    void askToEnter(int stage = kStage) {
        LoadingLayer::replaceScene(
            RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(stage)));
    }
    /// Throws the die as soon as he can, and waits for what comes of it.
    bool walksUntil(const std::string& text) {
        return comes([&] {
            if (RZBaseLayer* open = popup(); open && !shows(text)) open->doLeave(1);
            if (map() && map()->isRunning() && map()->isCtrlLayerEnabled()) map()->readyToGoForward();
            return shows(text);
        });
    }
    bool walksOn() {
        const RZ::RZFootPoint* before = nullptr;
        return comes([&] {
            if (RZBaseLayer* open = popup()) open->doLeave(1);
            if (!map() || !map()->isRunning() || !map()->isCtrlLayerEnabled()) return false;
            const RZ::RZFootPoint* now = &map()->getRole()->getCurrentFootPoint();
            if (!before) before = now;
            map()->readyToGoForward();
            return now != before;
        });
    }
    void giveUp() {
        RZ::player().setIsAtWar(false);
        map()->leaveZone(RZGameBattleMap::kGiveUp, LoadingAreaData::create());
        settle();
    }
};

TEST_F(LostAnswers, AreToldAndTheWayGoesOn) {
    const struct {
        const char* request;
        Fault fault;
        const char* reason;
    } cases[] = {
        {"StartToPVE", Fault::Refuse, kNoAnswer},    {"StartToPVE", Fault::Silent, kNoAnswer},
        {"UploadMapInfo", Fault::Silent, kNoAnswer}, {"GoForward", Fault::Refuse, kNoAnswer},
        {"GoForward", Fault::Silent, kNoAnswer},     {"ArrivedAtTheLocation", Fault::Silent, kNoAnswer},
        {"StartToFight", Fault::Silent, kNoAnswer},
    };
    for (const auto& [request, fault, reason] : cases) {
        SCOPED_TRACE(std::string(request) + " " + std::to_string(static_cast<int>(fault)));
        onServer([](practice::Player& player) { player.stamina = RZ::player().act = 100; });
        server().misbehave(request, fault);
        askToEnter();
        ASSERT_TRUE(walksUntil(reason));
        server().behave();
        if (shows("确定")) tap("确定");
        settle();
        if (!map()) askToEnter();
        EXPECT_TRUE(walksOn());
        giveUp();
    }
}

TEST_F(LostAnswers, OfASlowServerAreWaitedFor) {
    for (const char* request : {"StartToPVE", "UploadMapInfo", "GoForward", "ArrivedAtTheLocation", "StartToFight"})
        server().misbehave(request, Fault::Slow);
    enterMap(kStage);
    EXPECT_TRUE(walkToTheEnd());
    EXPECT_FALSE(shows(kNoAnswer));
}

TEST_F(LostAnswers, LeadBackToTheStartWhenTheConnectionBreaks) {
    for (const char* request : {"StartToPVE", "UploadMapInfo", "GoForward", "ArrivedAtTheLocation", "StartToFight",
                                "EndFight", "LeaveZoneScene"}) {
        SCOPED_TRACE(request);
        server().misbehave(request, Fault::Cut);
        askToEnter();
        const bool leaves = std::string(request) == "LeaveZoneScene";
        if (leaves) {
            ASSERT_TRUE(comes([] { return map() && map()->getRole(); }));
            map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
        }
        ASSERT_TRUE(leaves ? comes(kLost) : walksUntil(kLost));
        server().behave();
        tap("重试");
        ASSERT_TRUE(enters());
        settle();
    }
}

/// The end of the stage was lost, and with it the way back to its map.
TEST_F(LostAnswers, LeaveHimFreeToBeginAnew) {
    RZ::player().setIsAtWar(true);
    askToEnter();
    ASSERT_TRUE(comes("注意"));
    settle();
    enterMap(kStage);
    EXPECT_TRUE(map());
}

}  // namespace
