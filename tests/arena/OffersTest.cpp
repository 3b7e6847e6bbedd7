/*
 * Plays through the fights that a practice server offers to a player, and checks both what the
 * game shows and what the server has recorded. The first fixture works mostly in the arena and the
 * mail. The second puts such pages above a stage's map, where an offer, an answer or a fight can
 * arrive while another page is open. A test usually prepares the server or its faults first, then
 * opens a page, drives it with a script, and waits for a text or a scene.
 */
#include "Data/Tips.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "tests/arena/ArenaTest.h"
#include "tests/map/MapTest.h"

namespace {

using practice::Player;
using practice::Session;

/// Whether a fight is open above a page that itself lies above another page or the map. Then there are three scenes.
bool isFightAboveAPage() {
    // The number must match exactly. A single page above the map makes two scenes, and only the
    // fight on top of it makes three.
    return engine::Director::shared().sceneCount() == 3;
}

/// Fights that the server offers to a player in the arena.
class Offers : public ArenaTest {
protected:
    // Each test of this fixture therefore starts with the ranking, and a test that needs another
    // page opens it itself.
    Offers() { open(LoadingRankListData::create()); }

    // Takes the rivals from the front of the world's list, so 3 offers those with the indices 0 to
    // 2, and 0 makes an offer without rivals. The number must not exceed the length of that list.
    void send(int kind, int rivals) {
        server().act("player", [&](Session& to) {
            const auto& cast = to.world.rivals;
            practice::offer(to, {.kind = kind, .rivals = {cast.begin(), cast.begin() + rivals}});
        });
    }
    // The index is the same as in an offer made by send, because both count from the front of the
    // world's list. The name is copied inside the session's function, which has to have run before
    // act returns.
    std::string nameOfRival(int index) {
        std::string name;
        server().act("player", [&](Session& to) { name = to.world.rivals[index].name; });
        return name;
    }
};

TEST_F(Offers, TheShownTeamFightsTheShownRival) {
    send(0, 3);
    ASSERT_TRUE(comes("对战 1/3"));
    // Two taps lead from the first rival to the third, which has index 2 in the world's list.
    play("wait 1\ntap \"arrow_r.png\"\nwait 0.5\ntap \"arrow_r.png\"\nwait 0.5");
    EXPECT_TRUE(shows("对战 3/3"));
    EXPECT_TRUE(shows(nameOfRival(2)));
    // Chooses another team, which has two cards.
    play("tap \"冒险队\"\nwait 0.5\ntap \"掠夺队\"\nwait 0.5");
    EXPECT_FALSE(shows("冒险队"));
    play("tap \"挑战\"");
    ASSERT_TRUE(comes([&] { return battle() != nullptr; }));
    EXPECT_EQ(battle()->enemyName, nameOfRival(2));
    // Counts the fighters whose team is 1. The two cards of the newly chosen team prove that the
    // fight uses this team and not the one shown at first.
    EXPECT_EQ(std::ranges::count(battle()->fighters, 1, &practice::Fighter::team), 2);
}

/// A fight that the server offers costs energy only if the player fights with full strength.
TEST_F(Offers, AFightWithFullStrengthCostsEnergy) {
    // Pairs each button with the energy that its fight must cost.
    const struct {
        const char* button;
        int energy;
    } ways[] = {{"挑战", 0}, {"全力一战", 5}};
    for (const auto& [button, energy] : ways) {
        SCOPED_TRACE(button);
        open(LoadingNoticeData::create());
        // The second round must not begin with the fight that the first one has left on the
        // server.
        onServer([](Player& player) { player.battle = nullptr; });
        send(5, 1);
        ASSERT_TRUE(comes("全力一战"));
        int before = 0, after = 0;
        // Energy is read on the server, before the tap and again once the battle exists. So the
        // difference is the price of this fight alone: 0 for the plain button, 5 for full
        // strength.
        onServer([&](const Player& player) { before = player.energy; });
        run(60);
        tap(button);
        ASSERT_TRUE(comes([&] { return battle() != nullptr; }));
        onServer([&](const Player& player) { after = player.energy; });
        EXPECT_EQ(before - after, energy);
    }
}

TEST_F(Offers, AFightWithAnEmptyTeamIsRefusedWithAReason) {
    // Empties the first team on the server only. So the refusal has to come as an answer to the
    // choice.
    onServer([](Player& player) { player.teams[0].cards = {}; });
    send(5, 1);
    ASSERT_TRUE(comes("迎战"));
    play("wait 1\ntap \"挑战\"");
    EXPECT_TRUE(comes(getLanguageText(100015)));
    EXPECT_EQ(battle(), nullptr);

    // The patrol team is empty. So the player can't fight with it, and has to choose another team.
    send(0, 1);
    play(
        "until \"对战 1/1\" \"确定\"\nwait 1\ntap \"冒险队\"\nwait 0.5\ntap \"巡逻队\"\nwait 0.5\ntap \"挑战\"\nwait "
        "1");
    // The reason is shown and the offer stays open, so that the player can still choose another
    // team.
    EXPECT_TRUE(shows("还没有人"));
    EXPECT_TRUE(shows("对战 1/1"));
}

/// The player may open another page before the server answers.
TEST_F(Offers, AnAcceptedFightOpensEvenIfThePlayerHasChangedThePage) {
    // At half past twelve the boss is there, which the second case needs in order to join the
    // fight against it.
    server().runCommand("clock 1230");
    const struct {
        const char* request;
        LoadingData* (*page)();
        const char* way;
    } cases[] = {
        {"ChoosePVPTarget", LoadingRankListData::create, "tap \"挑战\" 2\nuntil \"迎战\"\nwait 1\ntap 320 143"},
        {"WorldBossFightStart", LoadingWorldBossData::create, "tap \"参战\"\nuntil \"离开\"\nwait 1\ntap \"战斗\""},
    };
    for (const auto& [request, page, way] : cases) {
        SCOPED_TRACE(request);
        open(page());
        server().setFault(request, practice::Fault::Slow, std::chrono::seconds(3));
        play(way);
        // Opens the shop during the three seconds for which the answer is held back. The fight
        // must then lie above the shop, which itself lies above the page that asked, and this
        // makes three scenes. The limit of 10 leaves room for the delay.
        LoadingLayer::pushScene(LoadingShopData::create());
        EXPECT_TRUE(comes(isFightAboveAPage, 10));
        server().clearFaults();
    }
}

/// The player has paid energy for the fight, and only this page can start it. So the home button waits until the fight
/// has started. If the server refuses the fight or doesn't answer, the button leads home.
TEST_F(Offers, TheHomeButtonWaitsForAPaidFight) {
    using practice::Fault;
    goHome();
    for (const Fault fault : {Fault::Slow, Fault::Refuse, Fault::Silent}) {
        SCOPED_TRACE(static_cast<int>(fault));
        // Sets the same energy in the game and on the server, so that both agree in each round
        // that the fight can be paid. 12 is enough for the price of 5.
        onServer([](Player& player) { player.energy = RZ::player().energy = 12; });
        open(LoadingNoticeData::create());
        // Finds the button's place while nothing covers the page. The later taps go to this point,
        // whatever lies above it by then.
        const engine::Point home = host::findTarget("btn_home.png").value();
        server().setFault("ChoosePVPTarget", fault, std::chrono::seconds(2));
        play("tap \"巡逻\"\nwait 0.6\ntap \"复仇\" 1\nuntil \"全力一战\"\nwait 0.7\ntap \"全力一战\"\nwait 0.6");
        tap(home);
        const auto isFighting = [] { return LoadingLayer::isPopScene(); };
        // Only the slow answer brings a fight. It comes after two seconds, within the limit of 5.
        // A refusal or silence must use up the whole limit without one.
        EXPECT_EQ(comes(isFighting, 5), fault == Fault::Slow);
        // The first tap may have been made while the button was still waiting. It is repeated only
        // if neither the fight nor the home page is there, because otherwise it would hit
        // something else.
        if (!isFighting() && !shows("招募")) tap(home);
        EXPECT_TRUE(comes([&] { return isFighting() || shows("招募"); }, 5));
        server().clearFaults();
        play("wait 3");
    }
}

TEST_F(Offers, AFightOfferOpensEvenIfTheCountdownsPictureIsMissing) {
    takenFrames = {"countdown_bg.png"};
    // Puts an empty entry under the picture's name into the shared cache, so that the offer finds
    // no frame when it looks for its background.
    engine::SpriteFrameCache::shared().addSpriteFrame(nullptr, "countdown_bg.png");
    send(0, 1);
    EXPECT_TRUE(comes("对战 1/1"));
}

TEST_F(Offers, AFightOfferWithoutRivalsCanBeClosed) {
    send(2, 0);
    ASSERT_TRUE(comes("躲不开"));
    // With nobody to fight, this tap must leave the popup as it is. Only the close button may
    // remove it.
    play("wait 1\ntap \"挑战\"\nwait 0.5");
    EXPECT_TRUE(shows("躲不开"));
    play("tap \"btn_close.png\"\nwait 1");
    EXPECT_FALSE(shows("躲不开"));
}

TEST_F(Offers, AFightWithFullStrengthNeedsEnoughEnergy) {
    openAlone(LoadingFightAgainstData::create(offer(0, 1)));
    // Four is one less than the price of a fight with full strength. The game must then show the
    // drum and keep the offer open.
    RZ::player().energy = 4;
    play("tap \"全力一战\"\nwait 1");
    EXPECT_TRUE(shows("小战鼓"));
    EXPECT_TRUE(shows("对战 1/1"));
}

TEST_F(Offers, ThePopupThatSellsChallengesClosesAtTheirDailyRenewal) {
    server().act("player", [](Session& to) {
        to.player().season.challenges = 0;
        to.player().stack(30013501).count = 0;
    });
    open(LoadingRankListData::create());
    // The game keeps its own count of this item, so it has to be emptied here as well as on the
    // server.
    RZ::bag().getItemUserDataById(30013501)->count = 0;
    play("tap \"挑战\" 2\nwait 1");
    EXPECT_TRUE(shows("购买骑士令"));
    // A new ranking without renewed challenges must not close the popup. This shows that the
    // renewal further down closes it, and not just the arrival of any ranking.
    server().act("player", practice::sendRanking);
    run(60);
    EXPECT_TRUE(shows("购买骑士令"));
    // At midnight, the server renews the challenges.
    server().act("player", [](Session& to) {
        // The renewal has to come first, so that the ranking sent after it already contains the
        // free challenges.
        practice::renewChallenges(to);
        practice::sendRanking(to);
    });
    EXPECT_TRUE(comes([] { return !shows("购买骑士令"); })) << "the popup still sells challenges that have become free";
}

TEST_F(Offers, AFreeChallengeOfANewDayIsUsedBeforeOneIsSold) {
    server().act("player", [](Session& to) { to.player().season.challenges = 0; });
    // The server won't announce the new day, so the game has to notice by itself that midnight has
    // passed.
    server().change([](practice::World& world) { world.sendsNewDay = false; });
    open(LoadingRankListData::create());
    // The clock is set after the page has opened, so the page still holds the ranking of the old
    // day. 70 seconds after 23:59 it is ten seconds past midnight.
    server().runCommand("clock 2359");
    play("wait 70\ntap \"挑战\" 2");
    // Waits for either result, so that a wrong one is reported by the next check at once and not
    // by a timeout.
    EXPECT_TRUE(comes([] { return shows("迎战") || shows("骑士令"); }));
    EXPECT_FALSE(shows("骑士令")) << "the game offers a knight's order, though a challenge is free";
}

/// The new season replaces all rows of the ranking, including the row whose button the player is pressing.
TEST_F(Offers, APressedFightButtonDoesNothingIfTheRankingChanges) {
    play("press \"挑战\" 2");
    server().runCommand("season player");
    // The button may be released only after the new season has arrived. Otherwise this would be an
    // ordinary tap on the old row.
    ASSERT_TRUE(comes("赛季结束"));
    play("release\nwait 1");
    EXPECT_TRUE(shows("我的排名 14")) << "his place in the new season isn't shown";
    EXPECT_EQ(battle(), nullptr);
}

/// The server remembers only the latest offer, so the older one must not be shown any more.
TEST_F(Offers, ANewFightOfferReplacesTheEarlierOne) {
    send(0, 3);
    send(0, 1);
    ASSERT_TRUE(comes("对战 1/1"));
    // After the newer offer is closed, the older one with its three rivals must not appear from
    // beneath it.
    play("wait 1\ntap \"btn_close.png\"\nwait 1");
    EXPECT_FALSE(shows("对战"));
}

/// Rivals whom the server offers to a player on a stage's map.
class RivalsOnTheMap : public MapTest {
protected:
    // The page is pushed and doesn't replace the map, so the return button leads back to the map
    // afterwards.
    void openMailOverTheMap() {
        enterMap(22010101);
        LoadingLayer::pushScene(LoadingNoticeData::create());
        settle();
    }
    /// From the mail, fights against somebody who has beaten the player. All of the player's cards have this strength.
    void takeRevenge(int strength) {
        // The strength decides how the fight ends: with 1 the player loses, and with 100000 he
        // wins. Current and full health are set together, so that the cards enter the fight
        // unhurt.
        onServer([strength](Player& player) {
            for (practice::Card& each : player.cards) each.hp = each.hpMax = each.attack = strength;
        });
        play("tap \"巡逻\"\nwait 0.6\ntap \"复仇\" 1\nuntil \"全力一战\"\nwait 0.7\ntap \"复仇\" 2\nwait 3");
        play("until \"巡逻\" \"确定\"\nwait 1");
    }
};

TEST_F(RivalsOnTheMap, AnOfferClosedOnAnotherPageDoesntReturnOnTheMap) {
    enterMap(22010101);
    LoadingLayer::pushScene(LoadingRankListData::create());
    settle();
    play("tap \"挑战\" 2\nuntil \"迎战\"");
    server().act("player", [](Session& to) { practice::offer(to, *to.player().offer); });  // sends it twice
    // Closes the offer only once, although it was sent twice. The copy must go with it and not
    // wait for the map.
    play("wait 1\ntap \"btn_close.png\"\nwait 1\ntap \"btn_return.png\"\nwait 3");
    EXPECT_TRUE(map()->isRunning());
    EXPECT_FALSE(shows("迎战")) << "the offer that he has closed shows again on the map";
}

TEST_F(RivalsOnTheMap, AFightCanBeStartedFromAPageOverTheMap) {
    // Each of these functions gets the answer that the server has prepared and may change or drop
    // it. This one drops it and starts a fight with the last rival directly, without an offer in
    // between.
    const auto fight = [](Session& to, practice::Messages& answer) {
        answer.clear();
        practice::announce(to, practice::meetRival(to.world, to.player(), to.world.rivals.back()));
    };
    const auto offerPlainly = [](Session& to, practice::Messages& answer) {
        answer.clear();
        practice::offer(to, {.kind = 1, .rivals = {to.world.rivals.back()}});
    };
    // Keeps the prepared answer and puts a notice before it. The game must not take this notice
    // for the end of its request.
    const auto notifyFirst = [](Session&, practice::Messages& answer) {
        answer.insert(answer.begin(),
                      practice::Fields().block(practice::tip::inMail, practice::reason).frame(message::Notice));
    };
    // The flag lives in the function itself, which is why it is mutable. The first call refuses
    // the choice and sends the remembered offer again, so an offer must exist. Later calls return
    // early and leave the ordinary answer, which starts the fight.
    const auto refuseOnce = [isFirst = true](Session& to, practice::Messages& answer) mutable {
        if (!std::exchange(isFirst, false)) return;
        answer.clear();
        to.send(message::ChoosePVPTarget,
                practice::Fields().flag(false).block(practice::tip::notYet, practice::reason));
        practice::offer(to, *to.player().offer);
    };
    // The server offers the next rival by itself.
    const auto offerNext = [](Session& to, practice::Messages&) {
        const std::vector next{to.world.rivals.front()};
        // The server has to remember this offer before the player sees it, because his choice is
        // judged by the remembered one.
        to.player().offer = std::make_shared<practice::Offer>(practice::Offer{.rivals = next});
        const auto write = [&](auto& out, const auto& each) { practice::rival(out, each, to.world.tables); };
        to.send(message::ReadyToPVP, practice::Fields().byte(0).blocks8(next, write).int32(60).flag(true));
    };
    // Answers the first choice with another offer in place of a fight, and lets the second choice
    // through.
    const auto replaceOnce = [offerNext, isFirst = true](Session& to, practice::Messages& answer) mutable {
        if (!std::exchange(isFirst, false)) return;
        answer.clear();
        offerNext(to, answer);
    };
    const auto answerWithNext = [offerNext](Session& to, practice::Messages& answer) {
        answer.clear();
        offerNext(to, answer);
    };
    constexpr auto kChoose = "tap \"挑战\" 1\nuntil \"对战 1/1\"\nwait 1\ntap \"挑战\"";
    // For the cases in which the first choice brings no fight: the player waits for the offer to
    // be there again and chooses once more.
    constexpr auto kChooseTwice =
        "tap \"挑战\" 1\nuntil \"对战 1/1\"\nwait 1\ntap \"挑战\"\nwait 2\nuntil \"对战 1/1\"\ntap \"挑战\"";
    // Several cases share a request, because the game must cope with different answers to it. The
    // way begins on the opened page and ends with the tap that has to lead to a fight.
    const struct {
        const char* request;
        practice::Choice choice;
        LoadingData* (*page)();
        const char* way;
    } cases[] = {
        {"PVPAvenge", answerWithNext, LoadingNoticeData::create,
         "tap \"巡逻\"\nwait 0.6\ntap \"复仇\" 1\nuntil \"对战 1/1\"\nwait 1\ntap \"挑战\""},
        {"ReadyAllianceRank", fight, LoadingRankListData::create, "tap \"挑战\" 2"},
        {"ChoosePatrol", fight, LoadingPatrolData::create, "tap \"挑战\" 1"},
        {"PVPAvenge", offerPlainly, LoadingNoticeData::create,
         "tap \"巡逻\"\nwait 0.6\ntap \"复仇\" 1\nuntil \"全力一战\"\nwait 0.7\ntap \"全力一战\""},
        {"PVPReplay", fight, LoadingNoticeData::create, "tap \"巡逻\"\nwait 0.6\ntap \"回放\" 1"},
        {"LoadAllianceRank", offerNext, LoadingRankListData::create,
         "tap \"挑战\" 2\nuntil \"迎战\"\nwait 1\ntap \"btn_close.png\"\nwait 1\n"
         "tap \"btb_refrush.png\"\nuntil \"对战 1/1\"\nwait 1\ntap \"挑战\""},
        // Rivals are waiting on the road, and the server repeats their offer.
        {"LoadAllianceRank", offerNext, LoadingRankListData::create,
         "server rivals player\nwait 1\ntap \"挑战\" 2\nuntil \"迎战\"\nwait 1\ntap \"btn_close.png\"\nwait 1\n"
         "server rivals player\nwait 1\ntap \"btb_refrush.png\"\nuntil \"对战 1/1\"\nwait 1\ntap \"挑战\""},
        {"ChoosePVPTarget", notifyFirst, LoadingPatrolData::create, kChoose},
        {"ChoosePVPTarget", refuseOnce, LoadingPatrolData::create, kChooseTwice},
        {"ChoosePVPTarget", replaceOnce, LoadingPatrolData::create, kChooseTwice},
    };
    for (const auto& [request, choice, page, way] : cases) {
        SCOPED_TRACE(request);
        enterMap(22010101);
        // He has met somebody on the road before.
        play("server rivals player\nuntil \"对战 1/3\"\nwait 1\ntap \"btn_close.png\"\nwait 1");
        LoadingLayer::pushScene(page());
        settle();
        // The answer is changed only after the page has opened. The ranking sends LoadAllianceRank
        // while it opens, and that request still needs its ordinary answer.
        server().choose(request, choice);
        play(way);
        EXPECT_TRUE(comes(isFightAboveAPage, 5));
        // An open fight isn't enough. The request must also count as answered, or the game would
        // complain after a while that no answer has come.
        EXPECT_FALSE(comes([] { return shows("没有回音"); }, 6));
        // An empty choice gives the request its ordinary answer back. The fight is still open at
        // this point, so the mark of being at war is taken back by hand before the next round.
        server().choose(request, {});
        RZ::player().setIsAtWar(false);
    }
}

TEST_F(RivalsOnTheMap, AnAnswerReachesThePlayerWhoHasLeftTheMailAndComeBack) {
    const std::pair<const char*, std::function<bool()>> cases[] = {
        {"复仇", [] { return shows("全力一战"); }},
        {"回放", isFightAboveAPage},
    };
    // The answers take four seconds. The player leaves half a second after asking, is back on the
    // map within two, and opens the mail anew. So the answer meets another page than the one that
    // asked.
    server().setFault("PVPAvenge", practice::Fault::Slow, std::chrono::seconds(4));
    server().setFault("PVPReplay", practice::Fault::Slow, std::chrono::seconds(4));
    for (const auto& [button, isAnswered] : cases) {
        SCOPED_TRACE(button);
        openMailOverTheMap();
        play("tap \"巡逻\"\nwait 0.6\ntap \"" + std::string(button) + "\" 1\nwait 0.5\ntap \"btn_return.png\"");
        ASSERT_TRUE(comes([] { return map()->isRunning(); }, 2));
        LoadingLayer::pushScene(LoadingNoticeData::create());
        EXPECT_TRUE(comes(isAnswered, 5));
    }
}

/// The rivals on the road come while the player is choosing one in the arena.
TEST_F(RivalsOnTheMap, RivalsOnTheRoadWaitForAFightInTheArena) {
    enterMap(22010101);
    LoadingLayer::pushScene(LoadingRankListData::create());
    settle();
    // The rivals on the road arrive while the arena's offer is still open. The delay is set before
    // them, so that the fight chosen afterwards stays unanswered for two seconds.
    play("tap \"挑战\" 2\nuntil \"迎战\"\nwait 1\nserver fault ChoosePVPTarget slow 2\nserver rivals player\nwait 2");
    EXPECT_FALSE(shows("对战 1/3"));
    play("tap 320 143");
    EXPECT_TRUE(comes(isFightAboveAPage, 5));
    server().clearFaults();
    play("wait 3\nuntil \"我的排名\" \"确定\"\nwait 1\ntap \"btn_return.png\"");
    // The offer from the road was only put off. It must appear once the player is back on the map.
    EXPECT_TRUE(comes([] { return map()->isRunning() && shows("对战 1/3"); }, 10));
}

TEST_F(RivalsOnTheMap, ARematchIsOfferedAfterAnyLostFightThatTheServerReports) {
    enterMap(22010101);
    const std::string rival =
        "{ text:a int32:12011070 text:b int32:20 int16:0 int32:0 int32:100 text:- byte:0 text:a }";
    // The result arrives although the player has asked for no fight, so the game has to offer the
    // rematch because of this message alone.
    play("server send player 11334 byte:0 " + rival + " flag:0 byte:1 byte:0 byte:0 flag:0");
    EXPECT_TRUE(comes("要再来一次吗"));
}

TEST_F(RivalsOnTheMap, ARematchIsOfferedOnTheMapAfterALostRevenge) {
    openMailOverTheMap();
    takeRevenge(1);
    play("tap \"btn_return.png\"");
    EXPECT_TRUE(comes([] { return map()->isRunning() && shows("再战"); }, 10));
}

TEST_F(RivalsOnTheMap, AWonRevengeLeavesNoOfferOfARematch) {
    openMailOverTheMap();
    takeRevenge(1);
    // The first revenge is lost and leaves a rematch waiting. The second one is won and must
    // remove it.
    takeRevenge(100000);
    play("tap \"btn_return.png\"");
    EXPECT_FALSE(comes([] { return map()->isRunning() && shows("再战"); }, 10));
}

TEST_F(RivalsOnTheMap, ARematchIsFoughtBeforeTheNextRivalsAreOffered) {
    openMailOverTheMap();
    takeRevenge(1);
    server().runCommand("rivals player");
    play("wait 1\ntap \"btn_return.png\"\nuntil \"再战\"\nwait 1");
    // Holds back the chosen fight for three seconds. During the first two, the waiting rivals must
    // not push in, and the fight must open within the five that follow.
    server().setFault("ChoosePVPTarget", practice::Fault::Slow, std::chrono::seconds(3));
    tap("再战");
    EXPECT_FALSE(comes([] { return shows("对战 1/3"); }, 2)) << "the next rivals were offered before the fight";
    EXPECT_TRUE(comes([] { return LoadingLayer::isPopScene(); }, 5)) << "the chosen fight didn't open";
    server().clearFaults();
    play("until \"对战 1/3\" \"确定\" \"btn_close.png\"");
}

TEST_F(RivalsOnTheMap, AnEnemyCanBeMetWhileARematchBegins) {
    openMailOverTheMap();
    takeRevenge(1);
    play("tap \"btn_return.png\"\nuntil \"再战\"\nwait 1");
    tap("再战");
    // The second fight has to be announced just while the map is opening the first one. Earlier or
    // later, the two wouldn't meet.
    ASSERT_TRUE(comes([] { return map()->isPushingScene(); }));
    server().act("player", [](Session& to) {
        practice::Battle battle = practice::meetMonsters(to.world, to.player(), 22010101);
        battle.isOnRoad = true;
        practice::announce(to, std::move(battle));
    });
    playOn(120);
    EXPECT_TRUE(map()) << "the player was thrown out";
    // The server keeps a fight until the game is done with it. So nothing may be left here after
    // both.
    onServer([](const Player& player) { EXPECT_FALSE(player.battle) << "one of the fights wasn't shown"; });
}

TEST_F(RivalsOnTheMap, AFightOnTheMapDoesntOpenOverAnotherPage) {
    enterMap(22010101);
    LoadingLayer::pushScene(LoadingRankListData::create());
    settle();
    server().setFault("ReadyAllianceRank", practice::Fault::Refuse);
    play("tap \"挑战\" 2\nwait 4");
    server().clearFaults();
    // The refusal has settled the player's request. This fight belongs to the map, and the ranking
    // must not take it for the one that it asked for.
    server().runCommand("fight player 22010101");
    EXPECT_FALSE(comes(isFightAboveAPage, 5));
}

TEST_F(RivalsOnTheMap, AFightAskedForBeforeALogoutIsNotExpectedAfterwards) {
    open(LoadingRankListData::create());
    // Silence keeps the request unanswered until the logout. The fight sent after the new login
    // must not pass for its answer.
    server().setFault("ReadyAllianceRank", practice::Fault::Silent);
    play("tap \"挑战\" 2\nwait 1\nlogout");
    server().clearFaults();
    ASSERT_TRUE(enters());
    enterMap(22010101);
    LoadingLayer::pushScene(LoadingRankListData::create());
    settle();
    server().runCommand("fight player 22010101");
    EXPECT_FALSE(comes(isFightAboveAPage, 5));
}

TEST_F(RivalsOnTheMap, TheServerIsToldWhenThePlayerClosesAnOffer) {
    enterMap(22010101);
    server().act("player", [](Session& to) { practice::offer(to, {.rivals = {to.world.rivals.front()}}); });
    ASSERT_TRUE(comes("对战 1/1"));
    run(60);
    bool isTold = false;
    RZ::setConnectionLostHandler([&] { isTold = true; });
    // The server cuts the connection when this request reaches it. So the loss of the connection
    // proves that the game has reported the closed offer.
    server().setFault("EndPVPFight", practice::Fault::Cut);
    play("tap \"btn_close.png\"");
    EXPECT_TRUE(comes([&] { return isTold; }, 5));
}

TEST_F(RivalsOnTheMap, AFightRefusedForLackOfStaminaOffersADrink) {
    enterMap(22010101);
    play("server rivals player\nuntil \"对战 1/3\"\nwait 1");
    // Replaces the ordinary answer to the choice by a refusal that is written out field by field.
    play("server choose ChoosePVPTarget instead 11336 flag:0 { int32:110002 int16:0 }\ntap \"挑战\"");
    EXPECT_TRUE(comes("黑麦酒"));
}

TEST_F(RivalsOnTheMap, ALostFightCanBeRepeated) {
    enterMap(22010101);
    server().act("player",
                 [](Session& to) { practice::offer(to, {.rivals = {to.world.rivals.front()}, .isOnRoad = true}); });
    ASSERT_TRUE(comes("对战 1/1"));
    run(60);
    // Nothing weakens the player's cards here, so the test relies on the first rival being too
    // strong for them.
    tap("挑战");
    ASSERT_TRUE(comes("确定"));
    run(10);
    tap("确定");
    ASSERT_TRUE(comes("要再来一次吗"));
    run(60);
    tap("再战");
    // Asks the server again and again, because the fight exists there only after the request for
    // the rematch has arrived.
    EXPECT_TRUE(comes([&] {
        bool isFighting = false;
        onServer([&](const Player& player) { isFighting = player.battle != nullptr; });
        return isFighting;
    }));
}

}  // namespace
