/*
 * Tests the page of teams: dragging cards, filling and clearing places, and changing formations,
 * while the server is slow, refuses or sends news of its own. The fixture opens the page, and the
 * helpers translate places into screen points, perform drags, and read cards and formations from
 * the game's data. The shared rule is that the server decides: a change counts once it has
 * answered, and the game must fall back to the server's team after a failure. Many tests therefore
 * drag, wait with `comes`, and then run extra frames to catch a late, unwanted change.
 */
#include "Component/RZTableView.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/SwitchFormationRequest.h"
#include "Socket/SentRequests.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Views/cards/Openers.h"
#include "Views/framework/Questions.h"
#include "sample/server/answers/Records.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

namespace {

using engine::Point;

/// The practice player's first team has five cards, and a reserve for the first one.
class TeamTest : public PlayerTest {
protected:
    TeamTest() { open(LoadingTeamData::create()); }

    /// Changes a team on the server. The server then sends the changed team to the game.
    static void tellTeam(const std::function<void(practice::Team& team)>& change, std::size_t index = 0) {
        // The message is written inside the callback, right after the change, so it holds exactly
        // the server's new team. It is sent once the callback is over.
        practice::Fields news;
        onServer([&](practice::Player& player) {
            change(player.teams[index]);
            news.flag(true).block(player.teams[index], practice::team);
        });
        server().push("player", message::UpdateQueueData, news);
    }

    // Places count from 1, and `isReplacer` selects the reserve's place instead of the main one.
    // The page must be showing that place, because the found picture is used unchecked.
    static Point place(int number, bool isReplacer = false) {
        const auto isIt = [&](const RZTeamCardSprite& each) {
            return each.getPositionIndex() == number && each.getPositionIsReplace() == isReplacer;
        };
        return middleOf(*findNode<RZTeamCardSprite>(*engine::Director::shared().getRunningScene(), isIt));
    }
    void drag(Point from, Point to) {
        stage.press(from);
        run(1);
        // Moves in five equal steps with a frame after each, as a finger would: from x 100 to x
        // 200 it visits 120, 140, 160, 180 and 200.
        for (int i = 1; i <= 5; ++i) {
            stage.moveTo(from + (to - from) * (static_cast<float>(i) / 5));
            run(1);
        }
        stage.release();
        run(1);
    }
    static int formation(int team) { return RZ::teams().getFormation(RZ::teams().getQueue(team))->getResIDC(); }
    // Places count from 1 but the team's index from 0, so card(1) reads index 0. An empty place
    // gives null. The first team itself must exist.
    static RZCardUserData* card(int number, bool isReplacer = false) {
        return RZ::teams().getQueue(1)->getCardByIndex(
            isReplacer ? RZQueueTypeEnum::Replacer : RZQueueTypeEnum::MainCard, number - 1);
    }
};

TEST_F(TeamTest, CardsGoWhereTheyAreDragged) {
    // Later checks compare these pointers, so the game must move the same card objects and not
    // build new ones.
    const auto *first = card(1), *third = card(3), *replacer = card(1, true);
    drag(place(1), place(3));
    EXPECT_TRUE(comes([&] { return card(1) == third && card(3) == first; }));
    drag(place(1, true), place(2, true));
    EXPECT_TRUE(comes([&] { return !card(1, true) && card(2, true) == replacer; }));

    // These drags move no card: the first one ends beside all places, and the second one begins at an empty place.
    drag(place(1), {320, 930});
    // The reserve's first place has been empty since the drag before, so nothing can be picked up
    // there.
    drag(place(1, true), place(2, true));
    // A wrong move would need an answer from the server, so the checks wait a second for it.
    run(60);
    EXPECT_EQ(card(1), third);
    EXPECT_EQ(card(2, true), replacer);
}

TEST_F(TeamTest, TouchesAtTheScreensEdgeDontInterruptADrag) {
    const auto *first = card(1), *third = card(3);
    auto& touches = engine::Director::shared().touchDispatcher();
    const Point from = place(1), to = place(3);
    stage.press(from);
    for (int i = 1; i <= 5; ++i) {
        // In the second of five steps the other finger lands on card 5, and in the rest at x 638,
        // next to the right edge of a window 640 wide.
        const Point second = i == 2 ? place(5) : Point{638, 300};
        touches.touchBegan(1, second);
        stage.moveTo(from + (to - from) * (static_cast<float>(i) / 5));
        run(2);
        touches.touchEnded(1, second);
    }
    stage.release();
    EXPECT_TRUE(comes([&] { return card(1) == third && card(3) == first; }, 5));
}

TEST_F(TeamTest, AHandRestingOnACardDoesntBlockOtherCards) {
    const auto *first = card(1), *third = card(3);
    auto& touches = engine::Director::shared().touchDispatcher();
    // This finger stays on card 5 during the whole drag of another one, and is lifted only after
    // the check.
    touches.touchBegan(1, place(5));
    run(40);
    drag(place(1), place(3));
    EXPECT_TRUE(comes([&] { return card(1) == third && card(3) == first; }, 5))
        << "cards 1 and 3 haven't changed places";
    touches.touchEnded(1, place(5));

    // A second finger that touches no card doesn't interrupt the drag, even if the first finger has held its card for
    // long.
    run(40);
    const Point from = place(1), to = place(3), bare{638, 300};
    stage.press(from);
    run(40);
    touches.touchBegan(1, bare);
    run(2);
    touches.touchEnded(1, bare);
    for (const float way : {0.5f, 1.0f}) stage.moveTo(from + (to - from) * way);
    stage.release();
    // The first drag has swapped the cards, so this one must bring them back to where they began.
    EXPECT_TRUE(comes([&] { return card(1) == first && card(3) == third; }, 5)) << "cards 1 and 3 haven't changed back";
}

TEST_F(TeamTest, ARefusedMoveIsUndone) {
    const auto *first = card(1), *second = card(2);
    server().setFault("ChangeCardPosition", practice::Fault::Refuse);
    drag(place(1), place(2));
    EXPECT_TRUE(comes([] { return shows("确定"); }));
    server().clearFaults();
    play("tap \"确定\"");
    run(60);
    // If the game had kept the refused change, the server would refuse this move as well.
    drag(place(1), place(2));
    EXPECT_TRUE(comes([&] { return card(1) == second && card(2) == first; }));
}

TEST_F(TeamTest, ATeamChangeFromTheServerCancelsADrag) {
    const auto* first = card(1);
    stage.press(place(1));
    run(1);
    stage.moveTo(place(2));
    run(1);
    // Swaps the first and the fifth card on the server while the player holds the first one.
    tellTeam([](practice::Team& team) { std::swap(team.cards[0], team.cards[4]); });
    EXPECT_TRUE(comes([&] { return card(5) == first; }));
    stage.moveTo(place(3));
    run(1);
    // Lets go over place 3. The drag began with the old team, so it must not move any card of the
    // new one.
    stage.release();
    run(60);
    EXPECT_EQ(card(5), first);
}

TEST_F(TeamTest, DroppingACardThatWasRemovedMeanwhileDoesNothing) {
    // Copies the identity, because the card's object may be gone once the server has removed it.
    const std::string lost = card(2)->guid;
    stage.press(place(2));
    run(1);
    stage.moveTo(place(3));
    run(1);
    // Takes the card out of the team as well as out of the player's cards, or the server's team
    // would name a card that he no longer has.
    onServer([&](practice::Player& player) {
        std::ranges::replace(player.teams[0].cards, lost, "");
        std::erase_if(player.cards, [&](const practice::Card& each) { return each.guid == lost; });
    });
    server().push("player", message::UpdateCards, practice::Fields().byte(2).texts8(std::vector{lost}));
    EXPECT_TRUE(comes([] { return !card(2); }));
    run(1);
    stage.release();
    run(60);
    // A visible 确定 would mean that the game has asked for a move that the server refused.
    EXPECT_FALSE(shows("确定"));
    // Place 2 is empty now, so this drag moves card 3 there and leaves place 3 empty.
    drag(place(3), place(2));
    EXPECT_TRUE(comes([] { return card(2) && !card(3); }));
}

TEST_F(TeamTest, NoCardMovesUntilTheLastMoveIsAnswered) {
    const auto *first = card(1), *second = card(2), *third = card(3);
    server().setFault("ChangeCardPosition", practice::Fault::Slow);
    drag(place(1), place(2));
    // This drag begins before the first one is answered and must be ignored. Otherwise the third
    // card would leave its place.
    drag(place(2), place(3));
    EXPECT_TRUE(comes([&] { return card(1) == second && card(2) == first; }));
    EXPECT_EQ(card(3), third);
    // The same drag works after the answer. Place 2 holds the former first card by then, so that
    // one goes to place 3.
    drag(place(2), place(3));
    EXPECT_TRUE(comes([&] { return card(2) == third && card(3) == first; }));

    // A message about another team doesn't count as the answer to the move.
    server().setFault("ChangeCardPosition", practice::Fault::Silent);
    drag(place(1), place(2));
    // Changes only the second team. The request for the first team must still count as open
    // afterwards.
    tellTeam([](practice::Team& team) { team.substitutes[4] = ""; }, 1);
    run(30);
    EXPECT_TRUE(isAsked("team"));
    const auto* picture = findNode<RZTeamCardSprite>();
    EXPECT_NE(picture->getHeroCard()->getColor(), engine::kWhite) << "the card looks as if it could be moved again";
}

TEST_F(TeamTest, NoCardMovesUntilTheRearrangedTeamHasCome) {
    for (const auto& [request, button] : {std::pair("AutoSortCards", "自动布阵"), {"SwitchFormation", "arrow_l.png"}}) {
        SCOPED_TRACE(request);
        server().setFault(request, practice::Fault::Slow);
        play(std::string("tap \"") + button + "\"");
        // The server is already rearranging the team. If the game sent this move too, it could be
        // refused, and the message would appear below.
        drag(place(5), place(1));
        run(200);
        EXPECT_FALSE(shows("确定")) << "the server has refused the move";
        server().clearFaults();
    }
}

/// Whatever the server answers to a change and to the moves right after it, the page must show the server's team.
TEST_F(TeamTest, AfterEveryAnswerTheTeamMatchesTheServer) {
    // Compares the formation and each main place, where an empty place equals an empty identity on
    // the server. Each card must also know its own place, counted from 1. The reserves aren't
    // compared.
    const auto matchesServer = [] {
        bool isSame = true;
        onServer([&](const practice::Player& player) {
            const practice::Team& team = player.teams[0];
            isSame = formation(1) == team.formation;
            for (std::size_t i = 0; i < team.cards.size(); ++i) {
                const RZCardUserData* seen = card(static_cast<int>(i) + 1);
                isSame = isSame && (seen ? seen->guid : "") == team.cards[i];
                isSame = isSame && (!seen || seen->positionIndex == static_cast<int>(i) + 1);
            }
        });
        return isSame;
    };
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"ChangeCardPosition", [&] { drag(place(1), place(2)); }},
        {"AutoSortCards", [&] { play("tap \"自动布阵\""); }},
        {"SwitchFormation",
         [&] {
             // The first formation has no arrow to the left.
             if (const auto arrow = host::findTarget("arrow_l.png")) tap(*arrow);
         }},
    };
    for (const auto& [request, change] : changes) {
        for (const auto fault :
             {practice::Fault::Refuse, practice::Fault::Slow, practice::Fault::Twice, practice::Fault::Silent}) {
            SCOPED_TRACE(std::string(request) + " " + std::to_string(static_cast<int>(fault)));
            server().setFault(request, fault);
            change();
            // These moves follow the change at once, so they may meet a page that still waits or
            // one that has its answer.
            drag(place(1), place(3));
            drag(place(3), place(2));
            run(400);
            // The fault must be gone before the next change, or that change would fail in the same
            // way.
            server().clearFaults();
            // After a lost answer, the next change brings the whole team.
            if (fault == practice::Fault::Silent) play("tap \"自动布阵\"");
            EXPECT_TRUE(comes(matchesServer));
            // Closes the messages that the fault has caused, three at most, so that a message that
            // keeps coming back can't hang the test.
            for (int boxes = 0; shows("确定") && boxes < 3; ++boxes) {
                play("tap \"确定\"");
                run(30);
            }
            // One more move without a fault shows that the failure has left nothing behind that
            // lets the two teams drift apart.
            drag(place(1), place(2));
            run(10);
            EXPECT_TRUE(comes(matchesServer));
            shoot(std::string("team-") + request + std::to_string(static_cast<int>(fault)));
        }
    }
}

TEST_F(TeamTest, AnEmptyPlaceCanBeFilledWithAChosenCard) {
    tap(place(3, true));
    settle();
    EXPECT_TRUE(shows("选择卡牌"));
    tap("hero_vampire.png");
    settle();
    EXPECT_TRUE(comes([] { return card(3, true) != nullptr; }));
    EXPECT_TRUE(shows("自动布阵"));
}

TEST_F(TeamTest, APlaceCanBeFilledEvenIfTheServerOmitsTheTeam) {
    tap(place(3));
    settle();
    // Delivers an answer that lists no teams while the popup for place 3 is open. The game then
    // has no first team, and the popup must cope with that.
    RZ::LoadGameQueueDataResponse teams;
    RZ::deliver(teams);
    ASSERT_EQ(RZ::teams().getQueue(1), nullptr);
    tap("更换");
    settle();
    EXPECT_TRUE(shows("选择卡牌"));
}

/// The lower half of the popup's button covers the page's button that arranges the whole team.
TEST_F(TeamTest, FurtherTapsOnTheRemoveButtonRemoveNoOtherCard) {
    const auto *first = card(1), *second = card(2), *third = card(3);
    tap(place(3));
    settle();
    // Aims 25 below the button's middle, at the part that overlaps the page's button.
    const Point remove = host::findTarget("下场").value() - Point{0, 25};
    // Later taps of the six may hit the page itself, if the popup has closed by then.
    for (int taps = 0; taps < 6; ++taps) {
        poke(remove, 14);
    }
    EXPECT_TRUE(comes([&] { return card(3) != third; }));
    run(60);
    EXPECT_TRUE(card(3) == nullptr) << "another card has taken the place of the removed one";
    EXPECT_TRUE(card(1) == first && card(2) == second) << "a further tap has rearranged the team";
}

TEST_F(TeamTest, ATeamsFormationChangesOnlyIfTheServerAgrees) {
    constexpr int kOfThree = 14010001, kWall = 14010003;
    tap("arrow_r.png");
    EXPECT_TRUE(comes([] { return formation(1) == kWall; }));
    EXPECT_TRUE(shows("铁壁阵"));

    server().setFault("SwitchFormation", practice::Fault::Refuse);
    const Point formations = middleOf(*findNode<RZTableView>());
    // Swiping the list to the right asks for the previous formation, which the server refuses. The
    // old name must then return.
    drag(formations, formations + Point{100, 0});
    EXPECT_TRUE(comes([] { return shows("确定"); }));
    run(5);
    EXPECT_TRUE(shows("铁壁阵"));
    server().clearFaults();
    EXPECT_EQ(formation(1), kWall);
    // The second team has its own formation, which the changes to the first one must not have
    // touched.
    open(LoadingTeamData::create(RZ::teams().getQueue(2)));
    EXPECT_TRUE(shows("品字阵"));
    EXPECT_EQ(formation(2), kOfThree);
}

TEST_F(TeamTest, ASwipeBeyondTheLastFormationSendsNoRequest) {
    const Point formations = middleOf(*findNode<RZTableView>());
    // Returns how many requests one swipe has caused. The 60 frames give the list time to come to
    // rest before the count.
    const auto swipe = [&](float way) {
        const int before = RZ::countSent(RZ::SwitchFormationRequest::code);
        drag(formations, formations + Point{way, 0});
        run(60);
        return RZ::countSent(RZ::SwitchFormationRequest::code) - before;
    };
    // As many swipes as there are formations reach the last one from any start: with four
    // formations, three would do.
    for (std::size_t i = 0; i < RZ::teams().getFormationDatas().size(); ++i) swipe(-100);
    EXPECT_EQ(swipe(-100), 0);
    // One swipe back and one forth each send a single request, so the list still works after the
    // swipes beyond its end.
    EXPECT_EQ(swipe(100), 1);
    EXPECT_EQ(swipe(-100), 1);
}

TEST_F(TeamTest, TheFormationCanBeChangedBeforeEarlierAnswersArrive) {
    constexpr int kOfThree = 14010001;
    const int before = formation(1);
    for (const char* request : {"SwitchFormation", "ChangeCardPosition"})
        server().setFault(request, practice::Fault::Slow);
    drag(place(1), place(2));
    // Goes one to the right and two to the left, thus one to the left in total, while the answers
    // to the move and to the earlier choices are still due.
    play("tap \"arrow_r.png\"\nwait 0.6\ntap \"arrow_l.png\"\nwait 0.6\ntap \"arrow_l.png\"");
    EXPECT_TRUE(comes([] { return formation(1) == kOfThree; }));
    // Late answers to the earlier choices must not bring back an older formation.
    run(300);
    EXPECT_EQ(formation(1), kOfThree);
    EXPECT_TRUE(shows("品字阵"));
    // Makes sure that the test has seen a real change and not the formation that the team had from
    // the start.
    EXPECT_NE(before, kOfThree);
}

TEST_F(TeamTest, AutomaticArrangingShowsNoWarningWithoutAnAnswer) {
    server().setFault("AutoSortCards", practice::Fault::Silent);
    // Waits before looking, because a warning about a missing answer could only appear after a
    // while.
    play("tap \"自动布阵\"\nwait 5.6");
    EXPECT_FALSE(shows("没有回音"));
}

TEST_F(TeamTest, ATeamThatIsAwayCantBeChanged) {
    // This time makes the second team count as away, so a tap on a place must not open the choice
    // of cards.
    RZ::player().PVPLootingTime = 60;
    open(LoadingTeamData::create(RZ::teams().getQueue(2)));
    EXPECT_TRUE(shows("掠夺队"));
    tap(place(3));
    settle();
    EXPECT_FALSE(shows("选择卡牌"));
    // The page stays open while the time runs out, so it must ask for the team's state at each tap
    // and not only when it opens.
    RZ::player().PVPLootingTime = 0;
    run(2);
    tap(place(3));
    settle();
    EXPECT_TRUE(shows("选择卡牌"));
}

TEST_F(TeamTest, ThePageClosesIfThePlayerChoosesNoFreeTeam) {
    // With the player at war, the page first asks for another team. It can't stay open if he
    // closes that popup.
    RZ::player().setIsAtWar(true);
    open(LoadingTeamData::create());
    // Closes the popup for choosing a team without choosing one.
    tap("btn_close.png");
    EXPECT_TRUE(comes([] { return !shows("自动布阵"); })) << "the page of teams is still open";
}

}  // namespace
