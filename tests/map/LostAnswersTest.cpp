#include "Data/Tips.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/StartToFightRequest.h"
#include "Socket/SentRequests.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Views/shop/Openers.h"
#include "engine/sound/Sound.h"
#include "sample/server/answers/Records.h"
#include "tests/map/MapTest.h"
#include "tests/support/Nodes.h"

namespace {

using practice::Fault;

constexpr int kStage = 22010101;
constexpr auto kNoAnswer = "没有回音", kLost = "连接断开了";

/// A map whose server fails at one request.
class LostMapAnswers : public MapTest {
protected:
    void askToEnter(int stage = kStage) {
        LoadingLayer::replaceScene(
            RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(stage)));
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
        map()->leaveZone(RZGameBattleMap::kGiveUp, LoadingAreaData::create());
        settle();
    }
};

TEST_F(LostMapAnswers, AMissingAnswerIsReportedAndThePlayerCanWalkOn) {
    const struct {
        const char* request;
        Fault fault;
        const char* reason;  ///< in the dialog, or in the notice of a refusal, after which the map opens no dialog
    } cases[] = {
        {"StartToPVE", Fault::Refuse, "灯塔那边没有回音"},
        {"StartToPVE", Fault::Silent, kNoAnswerText},
        {"UploadMapInfo", Fault::Silent, kNoAnswerText},
        {"GoForward", Fault::Refuse, "灯塔那边没有回音"},
        {"GoForward", Fault::Silent, kNoAnswerText},
        {"ArrivedAtTheLocation", Fault::Silent, kNoAnswerText},
        {"ArrivedAtTheLocation", Fault::Refuse, "灯塔那边没有回音"},
        {"StartToFight", Fault::Refuse, kNoAnswerText},
        {"StartToFight", Fault::Silent, kNoAnswerText},
    };
    for (const auto& [request, fault, reason] : cases) {
        SCOPED_TRACE(std::string(request) + " " + std::to_string(static_cast<int>(fault)));
        onServer([](practice::Player& player) { player.stamina = RZ::player().act = 100; });
        server().setFault(request, fault);
        askToEnter();
        ASSERT_TRUE(walksUntil(reason));
        server().clearFaults();
        if (shows("确定")) tap("确定");
        settle();
        if (!map()) askToEnter();
        EXPECT_TRUE(walksOn());
        giveUp();
    }
}

TEST_F(LostMapAnswers, AStageOpensEvenIfTheServerNeedsHalfAMinute) {
    for (const char* request : {"StartToPVE", "UploadMapInfo"}) {
        server().setFault(request, Fault::Slow, std::chrono::seconds(25));
    }
    askToEnter();
    ASSERT_TRUE(comes([] { return map() && shows(kNoAnswerText); }, 60));
    tap("确定");
    EXPECT_TRUE(comes([] { return map() && map()->getRole(); }, 20));
}

/// If the stage with the damaged map weren't given up, the player couldn't enter any other stage.
TEST_F(LostMapAnswers, AStageWithADamagedMapIsGivenUp) {
    files.write("data/iphone/tilemaps/birch1.tmx", "");
    askToEnter();
    ASSERT_TRUE(comes("打不开"));
    settle();
    ASSERT_TRUE(popup());
    popup()->doLeave(1);
    settle();
    onServer([](practice::Player& player) { EXPECT_FALSE(player.journey); });
    enterMap(22010102);
    EXPECT_TRUE(walksOn());
    giveUp();
}

/// The server may already have stages of a newer version, which this game's tables don't contain.
TEST_F(LostMapAnswers, AStageMissingInTheTablesIsGivenUp) {
    enterMap(kStage);
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    settle();
    RZ::player().mapInfoID = 1;
    LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create());
    ASSERT_TRUE(comes([] { return shows("打不开"); }, 10));
    settle();
    popup()->doLeave(1);
    settle();
    onServer([](practice::Player& player) { EXPECT_FALSE(player.journey); });
    enterMap(kStage);
}

TEST_F(LostMapAnswers, TheFirstMapOpensEvenIfTheAwardsDontArrive) {
    RZ::player().exp = 0;
    server().setFault("LoginAwardView", Fault::Silent);
    enterMap(kStage);
}

/// When the player opens a map, the game tells the server the stage and its road. New player data that arrive while the
/// map is open must not make the game do this again.
TEST_F(LostMapAnswers, NewPlayerDataDontMakeTheGameEnterTheMapAgain) {
    enterMap(kStage);
    int entries = 0;
    server().choose("StartToPVE", [&entries](practice::Session&, practice::Messages&) { ++entries; });
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    run(120);
    server().choose("StartToPVE", {});
    EXPECT_EQ(entries, 0);
}

TEST_F(LostMapAnswers, ASlowServerCausesNoErrorMessage) {
    for (const char* request : {"StartToPVE", "UploadMapInfo", "GoForward", "ArrivedAtTheLocation", "StartToFight"})
        server().setFault(request, Fault::Slow);
    enterMap(kStage);
    EXPECT_TRUE(walkToTheEnd());
    EXPECT_FALSE(shows(kNoAnswer));
}

TEST_F(LostMapAnswers, ABrokenConnectionLeadsToTheStartPage) {
    for (const char* request : {"StartToPVE", "UploadMapInfo", "GoForward", "ArrivedAtTheLocation", "GutFinish",
                                "StartToFight", "EndFight", "LeaveZoneScene"}) {
        SCOPED_TRACE(request);
        // Resets the stage, so that all its enemies and items are on the road again.
        onServer([](practice::Player& player) { player.journey.reset(); });
        RZ::player().setIsAtWar(false);
        server().setFault(request, Fault::Cut);
        askToEnter();
        const bool leaves = std::string(request) == "LeaveZoneScene";
        if (leaves) {
            ASSERT_TRUE(comes([] { return map() && map()->getRole(); }));
            map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
        }
        ASSERT_TRUE(leaves ? comes(kLost) : walksUntil(kLost));
        EXPECT_TRUE(engine::Sound::shared().isMusicPlaying());
        server().clearFaults();
        tap("重试");
        ASSERT_TRUE(enters());
        settle();
    }
}

/// After a lost fight, the answer to EndFight puts the player back on the road. Here he walks on before it arrives.
TEST_F(LostMapAnswers, WalkingOnAfterALostFightKeepsTheConnection) {
    server().setFault("EndFight", Fault::Slow);
    enterMap(kStage);
    onServer([](practice::Player& player) {
        for (practice::Card& each : player.cards) each.hp = each.hpMax = each.attack = 1;
    });
    int rest = 0;
    ASSERT_TRUE(comes([&] {
        if (RZBaseLayer* open = popup()) open->doLeave(1);
        // Waits 10 frames after each step, because the server needs a moment to announce an enemy at the new place.
        const bool canWalk = map()->isCtrlLayerEnabled() && !map()->getRole()->isMoving();
        rest = canWalk ? rest + 1 : 0;
        if (rest == 10) map()->readyToGoForward();
        return !map()->isRunning();
    }));
    const RZ::RZFootPoint* lost = &map()->getRole()->getCurrentFootPoint();
    ASSERT_TRUE(walksUntil([] { return map()->getRole()->isMoving(); }));
    EXPECT_TRUE(comes([&] { return map() && &map()->getRole()->getCurrentFootPoint() != lost; }));
    EXPECT_FALSE(map()->getRole()->isMoving());
    run(120);
    EXPECT_FALSE(shows(kLost));
}

// --- Actions on the map other than walking

struct Deed {
    const char* request;
    /// the text that shows when the deed has become possible; empty: the deed is always possible
    const char* textWhenPossible;
    const char* script;
    bool changesTeam = false;  ///< without an answer, the game knows the team only after a new login
    bool isOnFighter = false;  ///< the deed begins with a tap on the first fighter's card
};
constexpr Deed kSwap{"ChangeFightCardPosition", "", "wait 0.7\ntap \"上场\"", true, true};
constexpr Deed kHeal{"UseItem", "", "tap \"menu_menu.png\"\nwait 0.5\ntap \"热汤\"\nwait 0.7\ntap \"使用\"", true};
constexpr Deed kCapture{"CaptureCards", "离开", "wait 0.7\ntap \"使用\" 1"};
constexpr Deed kFight{"ChoosePVPTarget", "", "server rivals player\nuntil \"对战 1/3\"\nwait 0.7\ntap \"挑战\""};

/// Performs a Deed on the map, and compares the map with the data of the server.
class LostMapActions : public LostMapAnswers {
protected:
    void perform(const Deed& deed) {
        onServer([](practice::Player& player) { player.stamina = RZ::player().act = 100; });
        RZ::player().getMainCard()->currentHP = 1;
        if (*deed.textWhenPossible) {
            ASSERT_TRUE(walksUntil(deed.textWhenPossible));
        } else {
            playOn(60);
        }
        if (deed.isOnFighter) tap(middleOf(*getControls().getFighters().getCardAt(1)));
        play(deed.script);
    }
    /// Whether the map shows the same fighters and hit points as the server has.
    static bool showsHisTeam() {
        bool isSo = true;
        onServer([&](practice::Player& player) {
            for (const practice::Card& each : player.cards) {
                const auto& cards = player.mainTeam().cards;
                const auto place = std::ranges::find(cards, each.guid);
                if (place == cards.end()) continue;
                const RZFightUnit* shown =
                    getControls().getFighters().getCardAt(static_cast<int>(place - cards.begin()) + 1);
                isSo = isSo && shown && shown->getData()->guid == each.guid && shown->getHP() == each.hp;
            }
        });
        return isSo;
    }
    static int countSoup() { return RZ::bag().getItemUserDataById(30013101)->count; }
};

TEST_F(LostMapActions, AMissingAnswerIsReportedAndThePlayerCanWalkOn) {
    for (const Deed& deed : {kSwap, kHeal, kCapture, kFight}) {
        for (const Fault fault : {Fault::Refuse, Fault::Silent}) {
            SCOPED_TRACE(std::string(deed.request) + " " + std::to_string(static_cast<int>(fault)));
            server().setFault(deed.request, fault);
            enterMap(kStage);
            perform(deed);
            ASSERT_TRUE(comes(kNoAnswer));
            if (deed.changesTeam && fault == Fault::Silent) {
                EXPECT_TRUE(map()->isCtrlLayerEnabled());
                connectAgain();
                enterMap(kStage);
            }
            server().clearFaults();
            if (shows("确定")) tap("确定");
            ASSERT_TRUE(comes([] { return !shows(kNoAnswer); }));
            settle();
            EXPECT_TRUE(comes(showsHisTeam, 5));
            EXPECT_TRUE(walksOn());
            giveUp();
        }
    }
}

TEST_F(LostMapActions, AFightBeginsThoughTheAnswerToAnEarlierSwapIsLost) {
    enterMap(kStage);
    server().setFault(kSwap.request, Fault::Silent);
    perform(kSwap);
    ASSERT_TRUE(walksUntil([] { return !map()->isRunning(); }));
    const int begun = RZ::countSent(RZ::StartToFightRequest::code);
    EXPECT_TRUE(comes([&] { return RZ::countSent(RZ::StartToFightRequest::code) > begun; }, 15));
}

TEST_F(LostMapActions, ABrokenConnectionLeadsToTheStartPage) {
    for (const Deed& deed : {kSwap, kHeal, kCapture, kFight}) {
        SCOPED_TRACE(deed.request);
        enterMap(kStage);
        server().setFault(deed.request, Fault::Cut);
        perform(deed);
        ASSERT_TRUE(comes(kLost));
        server().clearFaults();
        tap("重试");
        ASSERT_TRUE(enters());
        settle();
    }
}

TEST_F(LostMapActions, LateOrRepeatedAnswersCountOnce) {
    for (const Fault fault : {Fault::Slow, Fault::Twice}) {
        SCOPED_TRACE(static_cast<int>(fault));
        for (const Deed& deed : {kSwap, kHeal, kCapture, kFight}) server().setFault(deed.request, fault);
        enterMap(kStage);
        const int soup = countSoup();
        perform(kHeal);
        EXPECT_TRUE(comes([&] { return countSoup() < soup; }));

        const auto fighters = getControls().getFighters().getChildren().size();
        const std::string first = getControls().getFighters().getCardAt(1)->getData()->guid;
        perform(kSwap);
        EXPECT_TRUE(comes([&] { return getControls().getFighters().getCardAt(1)->getData()->guid != first; }));

        const std::size_t cards = RZ::player().cardUserDatas.size();
        perform(kCapture);
        EXPECT_TRUE(comes([&] { return RZ::player().cardUserDatas.size() > cards; }));
        perform(kFight);
        EXPECT_TRUE(comes([] { return map() && !map()->isRunning(); }));
        playOn(60);
        EXPECT_EQ(countSoup(), soup - 1);
        EXPECT_EQ(getControls().getFighters().getChildren().size(), fighters);
        onServer([](practice::Player& player) { EXPECT_EQ(RZ::player().cardUserDatas.size(), player.cards.size()); });
        giveUp();
    }
}

TEST_F(LostMapActions, ARevivalIsOfferedWhenAllFightersAreDefeated) {
    constexpr int kAllHaveFallen = 130001;
    server().setFault("UseItem", Fault::Silent);
    enterMap(kStage);
    perform(kHeal);
    server().push("player", message::UseItem,
                  practice::Fields().text("").flag(false).block(kAllHaveFallen, practice::reason));
    EXPECT_TRUE(comes("叫醒一名倒下的同伴"));
}

TEST_F(LostMapActions, WithoutSoupTheHealingMenuLeadsToTheShop) {
    enterMap(kStage);
    RZ::bag().getItemUserDataById(30013101)->count = 0;
    play("tap \"menu_menu.png\"\nwait 0.5\ntap \"热汤\"\nwait 0.7\ntap \"购买\"");
    EXPECT_TRUE(comes("今日还可购买"));
}

/// Without the answer to the player's last step, the game doesn't know that he has finished the stage. It can't return
/// to the stage's map either, because the server has closed the stage.
TEST_F(LostMapAnswers, AStagesRewardsArriveEvenIfTheLastAnswerIsLost) {
    constexpr int kLastOfArea = 22010403, kNextArea = 21010005;
    enterMap(kLastOfArea);
    onServer([](practice::Player& player) { player.journey->waiting.clear(); });
    ASSERT_TRUE(comes([&] {
        if (RZBaseLayer* open = popup()) open->doLeave(1);
        if (!map() || !map()->isRunning() || !map()->isCtrlLayerEnabled()) return shows(kNoAnswer);
        RZ::player().act = 1;
        const auto& next = map()->getRole()->getNextFootPointList();
        if (!next.empty() && next.front()->links.empty()) server().setFault("ArrivedAtTheLocation", Fault::Silent);
        map()->readyToGoForward();
        return shows(kNoAnswer);
    }));
    server().clearFaults();
    tap("确定");
    ASSERT_TRUE(comes("已经走完"));
    EXPECT_TRUE(RZZoneUserData::sharedInstance()->getZoneByResID(kNextArea)->isUnLock);
    onServer([](practice::Player& player) { EXPECT_EQ(RZ::player().coin, player.stack(practice::item::coin).count); });
    settle();
    enterMap(kStage);
    EXPECT_TRUE(map());
}

/// Entering a stage costs stamina. If the answer gets lost, the player must not pay a second time.
TEST_F(LostMapAnswers, EnteringAStageIsPaidOnceDespiteALostAnswer) {
    server().setFault("StartToPVE", Fault::Silent);
    askToEnter();
    ASSERT_TRUE(comes(kNoAnswer));
    server().clearFaults();
    settle();
    popup()->doLeave(1);
    EXPECT_TRUE(RZ::player().getIsAtWar());
    const int stamina = RZ::player().act;
    enterMap(22010102);
    onServer([&](const practice::Player& player) {
        EXPECT_EQ(player.stamina, stamina);
        EXPECT_EQ(RZ::player().mapInfoID, player.journey->stage);
    });
}

}  // namespace
