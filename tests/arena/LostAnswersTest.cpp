/*
 * Checks that lost, late, refused and doubled answers neither cost the player twice nor leave him
 * stuck. The table of deeds runs through one common test, which compares a value on the server
 * before and after a tap under several faults. The other tests follow single stories: two quick
 * taps, revivals at the boss, knight's orders and a replay. They set the server's state first,
 * then open a page, arm a fault and act; faults stay until clearFaults(), so a test lifts them
 * before it expects normal answers.
 */
#include "Data/Ids.h"
#include "Protocol/WorldBossFightStartRequest.h"
#include "Protocol/WorldBossJoinViewResponse.h"
#include "Socket/SentRequests.h"
#include "UserData/Arena.h"
#include "UserData/Bag.h"
#include "UserData/Patrols.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/WorldBoss.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/Questions.h"
#include "sample/server/answers/Fights.h"
#include "tests/arena/ArenaTest.h"

namespace {

using practice::Fault, practice::Player;

// Texts on the screen: the first reports a missing answer, the second belongs to the dialog that
// offers a knight's order.
constexpr auto kNoAnswer = "没有回音", kOrderIsOffered = "今天的挑战次数用完了";

/// Something that the player does once, and that must cost or bring him something only once.
struct Deed {
    const char* request;
    LoadingData* (*page)();
    const char* way;  ///< script that leads to the button
    const char* button;
    int which;  ///< which button with this text, counted as in scripts
    /// Reads the value that changes on the server.
    int (*count)(Player& player);
    bool costs = false;  ///< whether the player can't repeat the deed before its answer has come
    // If false, the common test leaves out the part with the refused request.
    bool canBeRefused = true;
    const char* view = "";  ///< a request whose answer also ends the deed

    friend void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.request; }
};

// Taps the third challenge button, as buttons are counted from 0, and waits for the chosen rival.
constexpr auto kToRival = "tap \"挑战\" 2\nuntil \"迎战\"\nwait 0.7";
constexpr auto kToRewards = "tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5";
// Drags the list three times to bring the awards into view before their button is looked for.
constexpr auto kToAwards =
    "tap \"奖励\"\nuntil \"所需积分\"\nwait 0.5\ndrag 200 150 200 750 0.2\nwait 1\ndrag 200 150 200 750 0.2\nwait 1\n"
    "drag 200 150 200 750 0.2\nwait 1";

// There is at most one offer, so the count is 0 or 1, and a second answer can't be seen as 2.
int offers(Player& player) {
    return player.offer ? 1 : 0;
}
int battles(Player& player) {
    return player.battle ? 1 : 0;
}

// Two deeds share a tap: ChoosePVPTarget counts as soon as there is a battle, StartToFight only
// once that battle has a script. An exchange lowers its value, the score, while the other values
// rise.
const Deed kDeeds[] = {
    {"ReadyAllianceRank", LoadingRankListData::create, "wait 0.5", "挑战", 2, offers},
    {"ChoosePVPTarget", LoadingRankListData::create, kToRival, "挑战", 0, battles},
    {"StartToFight", LoadingRankListData::create, kToRival, "挑战", 0,
     [](Player& player) { return player.battle && player.battle->script ? 1 : 0; }},
    {"ExchangeItem", LoadingRankListData::create, kToRewards, "兑换", 1,
     [](Player& player) { return player.season.score; }, true, true, "LoadRankAwardOnce"},
    {"ReciveAward", LoadingRankListData::create, kToAwards, "领取", 1,
     [](Player& player) { return static_cast<int>(player.season.takenAwards.size()); }, true, true,
     "LoadRankAwardOnce"},
    {"ChoosePatrol", LoadingPatrolData::create, "wait 0.5", "挑战", 1, offers, true},
    {"WorldBossFightStart", LoadingWorldBossData::create, "tap \"参战\"\nuntil \"离开\"\nwait 1", "战斗", 0, battles,
     true},
    {"WorldBossAwardRec", LoadingWorldBossData::create, "tap \"上次战况\"\nuntil \"坚持了\"\nwait 1", "领取", 0,
     [](Player& player) { return player.stack(practice::item::coin).count; }, true, false},
};

class ArenaRequests : public ArenaTest, public testing::WithParamInterface<Deed> {
protected:
    ArenaRequests() { server().runCommand("clock 1230"); }

    // Reads the value on the server and not in the game, which may not have heard of a change yet.
    static int count() {
        int found = 0;
        onServer([&](Player& player) { found = GetParam().count(player); });
        return found;
    }
    void tryWith(Fault fault) {
        resetBoss();
        // Removes what an earlier try has left. Otherwise a battle or an offer that still exists
        // would hide the next one, since the count would stay at 1.
        onServer([](Player& player) {
            player.battle = nullptr;
            player.offer = nullptr;
            player.bossRest = {};
            player.isAtBoss = false;
            player.season.takenAwards = {};
        });
        server().runCommand("clock 1230");
        open(GetParam().page());
        play(GetParam().way);
        // Read after the script has been played, so that changes on the way to the button don't
        // count.
        before_ = count();
        button_ = host::findTarget(GetParam().button, GetParam().which).value();
        // Armed last, so that the requests on the way are still answered normally.
        server().setFault(GetParam().request, fault);
        // The answer to this other request would end the deed too, and the loss would go
        // unnoticed.
        if (fault == Fault::Silent) server().setFault(GetParam().view, fault);
        press();
    }
    /// Taps the place where the button was at the beginning, even if something covers the button now.
    void press() {
        stage.press(button_);
        run(1);
        stage.release();
        run(1);
    }
    // Absolute, because an exchange lowers the score while other deeds raise their value.
    int change() const { return std::abs(count() - before_); }

private:
    int before_ = 0;
    engine::Point button_;
};

TEST_P(ArenaRequests, AFailureIsReportedAndASuccessCountsOnce) {
    if (GetParam().canBeRefused) {
        // A refused deed must be reported and change nothing.
        tryWith(Fault::Refuse);
        EXPECT_TRUE(comes(kNoAnswer));
        EXPECT_EQ(change(), 0);
        server().clearFaults();
        play("wait 3");
    }
    tryWith(Fault::Silent);
    EXPECT_TRUE(comes(kNoAnswer));
    server().clearFaults();
    if (GetParam().costs) {
        // The deed may have taken effect though its answer is lost, so the test notes the change
        // instead of expecting zero. A second tap must then leave it as it is. The new connection
        // ends the wait for the answer.
        const int paid = change();
        press();
        play("wait 1");
        EXPECT_EQ(change(), paid);
        connectAgain();
    }

    tryWith(Fault::None);
    ASSERT_TRUE(comes([&] { return change() > 0; }));
    // The effect of one undisturbed deed is the measure for the double tap below.
    const int once = change();
    // The player taps twice, and the server answers twice.
    tryWith(Fault::Twice);
    press();
    ASSERT_TRUE(comes([&] { return change() > 0; }));
    // Leaves time for a second effect to show up before the values are compared.
    play("wait 1");
    EXPECT_EQ(change(), once);
    shoot(std::string("arena/lost/") + GetParam().request);
}

INSTANTIATE_TEST_SUITE_P(Deeds, ArenaRequests, testing::ValuesIn(kDeeds),
                         [](const auto& deed) { return std::string(deed.param.request); });

using QuickTaps = ArenaTest;

// Taps on a second rival while the answer for the first is still on its way. The offer must remain
// the first one, and the fight must use up a single challenge.
TEST_F(QuickTaps, OnTwoRivalsStartOnlyTheFightAgainstTheFirst) {
    const struct {
        const char* request;
        LoadingData* (*page)();
        const char *first, *second, *offered;
        int (*left)(Player& player);
        int (*leftInGame)();
    } cases[] = {
        {"ReadyAllianceRank", LoadingRankListData::create, "tap \"挑战\" 2", "tap \"挑战\" 1", "迎战",
         [](Player& player) { return player.season.challenges; }, [] { return RZ::arena().challengeTimes; }},
        {"ChoosePatrol", LoadingPatrolData::create, "tap \"挑战\" 1", "tap \"挑战\" 2", "对战 1/1",
         [](Player& player) { return player.patrols; }, [] { return RZ::patrols().remainPatrolTime; }},
    };
    for (const auto& [request, page, first, second, offered, left, leftInGame] : cases) {
        SCOPED_TRACE(request);
        // The init-capture gives the lambda a variable of its own, as not all compilers let it
        // capture a structured binding.
        const auto count = [left = left] {
            int found = 0;
            onServer([&](Player& player) { found = left(player); });
            return found;
        };
        // Needs an offer on the server, so it may be called only after the rival has appeared on
        // the screen.
        const auto met = [] {
            std::string name;
            onServer([&](Player& player) { name = player.offer->rivals.front().name; });
            return name;
        };
        open(page());
        const int before = count();
        // First without a fault: looking at a rival and closing the dialog costs nothing, and his
        // name is kept for comparison.
        play(first);
        ASSERT_TRUE(comes(offered));
        const std::string rival = met();
        play("wait 1\ntap \"btn_close.png\"\nwait 1");
        EXPECT_EQ(count(), before);

        // The slow answer leaves room for the second tap before the first rival appears.
        server().setFault(request, Fault::Slow);
        play(first);
        play(second);
        ASSERT_TRUE(comes(offered));
        server().clearFaults();
        play("wait 3");
        EXPECT_EQ(met(), rival);
        play("tap \"挑战\"");
        // The server counts the challenge when the fight starts; the game's own number is checked
        // after the result has been confirmed.
        EXPECT_TRUE(comes([&] { return count() == before - 1; }));
        ASSERT_TRUE(comes("确定"));
        play("wait 0.5\ntap \"确定\"");
        EXPECT_TRUE(comes([&, leftInGame = leftInGame] { return leftInGame() == before - 1; }));
    }
}

class LostArenaAnswers : public ArenaTest {
protected:
    /// Seconds until a player who has lost against the boss may fight again.
    static constexpr int kRest = 300;
    static void loseToBoss() {
        // Sets the server's state and tells the game the same recovery time, so that both sides
        // agree. The strength is taken away to let a test see whether a paid revival has brought
        // it back.
        onServer([](Player& player) {
            player.bossRest = practice::Clock::now() + std::chrono::seconds(kRest);
            player.isStrongAtBoss = false;
        });
        server().push("player", message::WorldBossFailView, practice::Fields().int32(0).int32(kRest).int32(0));
    }
    /// Opens the dialog that offers a player without challenges to use one of his three knight's orders.
    void openKnightsOrder() {
        // Nothing tells the game of a change made directly on the server, so the number of orders
        // is set on both sides. The challenges need no such care, because they change before the
        // page loads.
        onServer([](Player& player) {
            player.season.challenges = 0;
            player.stack(Item::KnightOrder).count = RZ::bag().getItemUserDataById(Item::KnightOrder)->count = 3;
        });
        open(LoadingRankListData::create());
        play("tap \"挑战\" 2\nuntil \"" + std::string(kOrderIsOffered) + "\"\nwait 0.7");
    }
};

/// Tests revivals: after a defeat by the world boss, the player can pay to fight on at once.
using BossRevivals = LostArenaAnswers;

TEST_F(LostArenaAnswers, AnEmptyListReportsTheMissingAnswer) {
    const struct {
        const char* request;
        LoadingData* (*page)();
    } lists[] = {{"LoadAllianceRank", LoadingRankListData::create}, {"AllPatrolView", LoadingPatrolData::create}};
    // Entries from an earlier ranking would fill the page and hide that the answer is missing.
    RZ::arena().allianceRankDatas.clear();
    RZ::patrols().patrolDataVector.clear();
    for (const auto& [request, page] : lists) {
        SCOPED_TRACE(request);
        server().setFault(request, Fault::Silent);
        LoadingLayer::replaceScene(page());
        ASSERT_TRUE(comes("继续"));
        // Loading doesn't finish without the answer; the player chooses to go on, and then the
        // page must report the loss.
        play("wait 1\ntap \"继续\"\nwait 2");
        EXPECT_TRUE(comes(kNoAnswer));
        server().clearFaults();
    }
}

TEST_F(LostArenaAnswers, TheSeasonsRemainingTimeShowsOnceItHasArrived) {
    open(LoadingRankListData::create());
    // The score is known to the game already, the remaining time comes with this late answer.
    // Until then its label must stay away rather than show a wrong time.
    server().setFault("LoadRankAwardOnce", Fault::Slow);
    play("tap \"奖励\"\nwait 1");
    EXPECT_TRUE(shows("我的积分"));
    EXPECT_FALSE(shows("剩余时间"));
    EXPECT_TRUE(comes("剩余时间：02天"));
}

/// The points don't change, so the game asks for them several times, also after the player has left.
TEST_F(LostArenaAnswers, AnExchangeThatIsRefusedWithoutAMessageEnds) {
    open(LoadingRankListData::create());
    play(kToRewards);
    // Puts the score back to the number that the game knows and sends nothing, so the game can't
    // notice any result.
    server().choose("ExchangeItem", [](practice::Session& to, practice::Messages& answer) {
        to.player().season.score = RZ::arena().allianceScore;
        answer.clear();
    });
    play("tap \"兑换\" 1\nwait 1");
    goHome();
    // Even long after he has left the page, the player must not be asked to reconnect.
    EXPECT_FALSE(comes([] { return shows("重新连接"); }, 60));
    // An empty function ends the special answers, and a new exchange must work again.
    server().choose("ExchangeItem", {});
    open(LoadingRankListData::create());
    play(kToRewards);
    const int before = RZ::arena().allianceScore;
    play("tap \"兑换\" 1");
    EXPECT_TRUE(comes([&] { return RZ::arena().allianceScore < before; }));
}

TEST_F(LostArenaAnswers, TheBossFightCanBeJoinedAfterALostAnswer) {
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    server().setFault("WorldBossJoinView", Fault::Silent);
    tap("参战");
    EXPECT_TRUE(comes(kNoAnswer));
    server().clearFaults();
    // The lost answer must not leave the button locked.
    play("wait 1\ntap \"参战\"");
    EXPECT_TRUE(comes("离开")) << "he hasn't joined the fight against the boss";
}

TEST_F(BossRevivals, ArePaidOnceDespiteALostAnswer) {
    const auto coins = [] {
        int count = 0;
        onServer([&](Player& player) { count = player.stack(practice::item::allianceCoin).count; });
        return count;
    };
    server().runCommand("clock 1230");
    // Silent loses the answer for good. Slow delivers it after 8 seconds, when the game has
    // already reported it as missing.
    for (const Fault fault : {Fault::Silent, Fault::Slow}) {
        SCOPED_TRACE(static_cast<int>(fault));
        open(LoadingWorldBossData::create());
        play("tap \"参战\"\nuntil \"离开\"\nwait 1");
        loseToBoss();
        EXPECT_TRUE(comes("强化复活"));
        const int before = coins();
        server().setFault("WorldBossFightStart", fault, std::chrono::seconds(8));
        play("wait 1\ntap \"强化复活\"");
        EXPECT_TRUE(comes(kNoAnswer));
        // The second tap comes while the fate of the first is open, so it must not buy another
        // revival.
        play("wait 1\npoke \"强化复活\"");
        if (fault == Fault::Slow) {
            // The player goes home before the fight opens.
            goHome();
            run(300);
        } else {
            connectAgain();
        }
        server().clearFaults();
        open(LoadingWorldBossData::create());
        play("tap \"参战\"\nuntil \"离开\"\nwait 1\ntap \"战斗\"");
        // Either the fight has opened, or the buttons of the page have gone because it is about
        // to.
        EXPECT_TRUE(comes([] { return shows("跳过") || !shows("离开"); }, 20));
        onServer([](Player& player) {
            EXPECT_TRUE(player.battle);
            EXPECT_TRUE(player.isStrongAtBoss) << "he has paid for more strength, but didn't get it";
        });
        // One strong revival costs 20; a second payment would make it 40.
        EXPECT_EQ(coins(), before - 20);
    }
}

/// The player has paid for the fight. A new ranking shows the buttons for a player who can fight, one of which leaves
/// the page.
TEST_F(BossRevivals, KeepThePlayerOnThePageUntilTheFight) {
    server().runCommand("clock 1230");
    for (const char* button : {"btn_home.png", "离开"}) {
        SCOPED_TRACE(button);
        open(LoadingWorldBossData::create());
        play("tap \"参战\"\nuntil \"离开\"\nwait 1");
        // The place is noted while the button is visible, because the defeat replaces the buttons.
        const engine::Point exit = host::findTarget(button).value();
        loseToBoss();
        ASSERT_TRUE(comes("强化复活"));
        server().setFault("WorldBossFightStart", Fault::Slow, std::chrono::seconds(4));
        play("wait 1\ntap \"强化复活\"");
        // An empty ranking, handed to the game directly and not sent by the server. It arrives
        // between the payment and the slow start of the fight.
        RZ::WorldBossJoinViewResponse ranking;
        RZ::deliver(ranking);
        play("wait 1");
        // Taps where the exit was, whatever is there now. The fight that he has paid for must open
        // all the same.
        poke(exit, 1);
        EXPECT_TRUE(comes([] { return LoadingLayer::isPopScene(); }, 10)) << "he has paid for nothing";
        server().clearFaults();
    }
}

TEST_F(BossRevivals, AreStillNeededAfterThePlayerHasLeftThePage) {
    server().runCommand("clock 1230");
    open(LoadingWorldBossData::create());
    play("tap \"参战\"\nuntil \"离开\"\nwait 1");
    loseToBoss();
    ASSERT_TRUE(comes("立即复活"));
    goHome();
    // The page is loaded anew, so the recovery time must survive outside of it.
    open(LoadingWorldBossData::create());
    play("tap \"参战\"\nuntil \"复活倒计时\"");
    EXPECT_TRUE(shows("立即复活") && shows("强化复活") && !shows("离开"));

    play("wait 1");
    // Changed in the game alone: with one second left, a tap on the revival must send no request,
    // which the unchanged count of sent requests proves.
    RZ::worldBoss().rest = 1;
    const int sent = RZ::countSent(RZ::WorldBossFightStartRequest::code);
    play("poke \"立即复活\"\nwait 0.5");
    EXPECT_EQ(RZ::countSent(RZ::WorldBossFightStartRequest::code), sent)
        << "in a second, he could fight without paying";
}

TEST_F(BossRevivals, StayValidIfThePlayerClosesTheOfferedFight) {
    server().runCommand("clock 1230");
    // Replaces the last message of the answer with the offer of a rival, so that the player gets a
    // dialog he can close before the fight.
    server().choose("WorldBossFightStart", [](practice::Session& to, practice::Messages& answer) {
        answer.pop_back();
        practice::offer(to, {.rivals = {to.world.rivals.back()}});
    });
    for (const int delay : {0, 8}) {
        SCOPED_TRACE(delay);
        open(LoadingWorldBossData::create());
        play("tap \"参战\"\nuntil \"离开\"\nwait 1");
        loseToBoss();
        ASSERT_TRUE(comes("立即复活"));
        // The game's own number, compared below with the server's: after one simple revival the
        // server must hold exactly 10 less.
        const int coins = RZ::player().unionDoller;
        server().setFault("WorldBossFightStart", Fault::Slow, std::chrono::seconds(delay));
        play("wait 1\ntap \"立即复活\"\nuntil \"对战 1/1\"\nwait 0.7\ntap \"btn_close.png\"");
        // He has paid, so closing the offer must not bring the demand for a revival back.
        EXPECT_TRUE(comes([] { return !shows("立即复活"); }, 15));
        onServer([&](Player& player) { EXPECT_EQ(player.stack(practice::item::allianceCoin).count, coins - 10); });
        server().clearFaults();
        play("wait 15");
    }
}

TEST_F(LostArenaAnswers, ALostAnswerUsesNoSecondKnightsOrder) {
    for (const int delay : {0, 8}) {
        SCOPED_TRACE(delay);
        openKnightsOrder();
        // The ranking comes 4 seconds after the answer to the used order. Between the two, the
        // game still knows of no challenges, and the tap below falls into that time.
        server().setFault("UseItem", Fault::Slow, std::chrono::seconds(delay));
        server().setFault("LoadAllianceRank", Fault::Slow, std::chrono::seconds(delay + 4));
        tap("确定");
        ASSERT_TRUE(comes([] { return !shows(kOrderIsOffered); }));
        play("wait 1\ntap \"挑战\" 2\nwait 1");
        ASSERT_FALSE(shows(kOrderIsOffered)) << "he is asked to use a second knight's order";
        server().clearFaults();
        // The new ranking brings 10 challenges, and the next tap must lead to a rival.
        play("until \"剩余挑战 10\"\nwait 1\ntap \"挑战\" 2\nuntil \"迎战\"");
    }
}

/// Without a ranking, the game doesn't know whether a new day has brought new challenges.
TEST_F(LostArenaAnswers, AKnightsOrderIsOfferedOnlyOnceTheRankingHasCome) {
    const auto setChallenges = [](int left) { onServer([=](Player& player) { player.season.challenges = left; }); };
    // Either a new day has brought 10 challenges and a rival must appear, or there are none and
    // the order is offered.
    for (const auto& [challenges, offered] : {std::pair(10, "迎战"), {0, kOrderIsOffered}}) {
        SCOPED_TRACE(challenges);
        setChallenges(0);
        open(LoadingRankListData::create());
        // Changed after the page has loaded, so the game still believes in 0 until a ranking
        // arrives.
        setChallenges(challenges);
        server().setFault("LoadAllianceRank", Fault::Refuse);
        play("tap \"挑战\" 2\nuntil \"没有回音\"\nwait 3");
        EXPECT_FALSE(shows(kOrderIsOffered));
        // After 20 of the 25 seconds nothing may be offered yet. The ranking then decides what the
        // waiting tap leads to.
        server().setFault("LoadAllianceRank", Fault::Slow, std::chrono::seconds(25));
        play("tap \"挑战\" 2\nwait 20");
        EXPECT_FALSE(shows(kOrderIsOffered));
        EXPECT_TRUE(comes(offered)) << "he waits for nothing";
        server().clearFaults();
    }
}

/// The server sends the ranking by itself when a new day begins.
TEST_F(LostArenaAnswers, ANewDayStartsNoForgottenChallenge) {
    onServer([](Player& player) { player.season.challenges = 0; });
    open(LoadingRankListData::create());
    server().setFault("LoadAllianceRank", Fault::Silent);
    // The tap asks for a ranking that doesn't come, and after 70 seconds the player no longer
    // expects anything from it.
    play("tap \"挑战\" 2\nwait 70");
    onServer([](Player& player) { player.season.challenges = 10; });
    // The first number is the challenges left. The page must show the 10 but open no rival for the
    // old tap.
    server().push("player", message::LoadAllianceRank, practice::Fields().int32(10).int32(0).byte(0));
    play("until \"剩余挑战 10\"\nwait 2");
    EXPECT_FALSE(shows("迎战"));
}

/// The player has used a knight's order, and the ranking that tells of the new challenges is lost. One that he had
/// requested before still comes.
TEST_F(LostArenaAnswers, AnOlderRankingOffersNoSecondKnightsOrder) {
    openKnightsOrder();
    server().setFault("LoadAllianceRank", Fault::Silent);
    play("tap \"确定\"\nwait 10");
    // The wait for the lost ranking must not block the use of other items.
    EXPECT_FALSE(isAsked(kItemUse)) << "he can't use anything else";
    for (int times = 0; times < 2; ++times) {
        // Still reports 0 challenges, as it was made before the order was used. The game must not
        // take it as a reason to offer another order, not even when it comes twice.
        server().push("player", message::LoadAllianceRank, practice::Fields().int32(0).int32(0).byte(0));
        play("wait 1\ntap \"挑战\" 2\nwait 1");
    }
    EXPECT_FALSE(shows(kOrderIsOffered));
    server().clearFaults();
    play("wait 50\ntap \"挑战\" 2\nuntil \"迎战\"");
}

/// The message about the changed bag, which usually closes the dialog, doesn't come.
TEST_F(LostArenaAnswers, ADialogThatStaysOpenUsesNoSecondKnightsOrder) {
    openKnightsOrder();
    server().choose("UseItem", practice::without({message::UpdateContainerItem}));
    // Keeps the dialog open during the second tap on its button, which would otherwise find
    // nothing to confirm.
    server().setFault("LoadAllianceRank", Fault::Slow, std::chrono::seconds(25));
    const int used = RZ::countSent(RZ::UseItemRequest::code);
    play("tap \"确定\"\nwait 10\ntap \"确定\"\nwait 1");
    // Two taps, but one request: the second order stays in the bag.
    EXPECT_EQ(RZ::countSent(RZ::UseItemRequest::code), used + 1);
    EXPECT_TRUE(comes([] { return !shows(kOrderIsOffered); }, 20));
}

TEST_F(LostArenaAnswers, ALateReplayDoesntOpenAtTheHub) {
    for (const int delay : {2, 8}) {
        server().setFault("PVPReplay", Fault::Slow, std::chrono::seconds(delay));
        open(LoadingNoticeData::create());
        play("tap \"巡逻\"\nwait 0.6\ntap \"回放\"");
        // The player is home before the replay arrives after 2 or 8 seconds, and the hub must stay
        // in view.
        goHome();
        play("wait " + std::to_string(delay + 2));
        EXPECT_TRUE(shows("招募"));
    }
    server().clearFaults();
    // The same way without a fault shows that the replay does open if the player stays.
    play("tap \"menu_notice.png\"\nuntil \"巡逻\"\nwait 1\ntap \"巡逻\"\nwait 0.6\ntap \"回放\"");
    EXPECT_TRUE(comes([] { return !shows("信箱"); }));
}

}  // namespace
