/*
 * Tests recruiting from the list of pools to the reveal of the drawn cards, including what a draw
 * costs and how a lesson guides the player. The fixture opens the page of pools first. A test then
 * alters the pools in the game's data, or tells the server to delay, double, drop or replace an
 * answer, and taps through a draw. Such changes have to come before the page or the request that
 * they concern. Results are judged by the game's cards and items, by visible texts, and by whether
 * a popup is open.
 */
#include "Protocol/DrawableCardListRequest.h"
#include "UserData/Bag.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recruiting.h"
#include "Views/cards/Openers.h"
#include "engine/controls/ScrollView.h"
#include "sample/server/answers/Records.h"
#include "sample/server/net/Choices.h"
#include "sample/server/wire/Fields.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

namespace {

class RecruitTest : public PlayerTest {
protected:
    RecruitTest() { open(LoadingRecruitData::create()); }

    // Counts the item that pays for a draw, as the game sees it. The bag must contain a record of
    // it, even if the count is 0.
    static int wickCount() { return RZ::bag().getItemUserDataById(30013601)->count; }
    void tapPool() {
        tap("promotion1.png");
        settle();
    }
    // Recognizes the list of cards by its width: it can scroll more than 100 to the left. A pool's
    // page with enough cards must be open, because the result is used unchecked. The cast only
    // lets tests scroll the view.
    static engine::ScrollView& findPoolsCards() {
        const auto isIt = [](const engine::ScrollView& view) { return view.minContainerOffset().x < -100; };
        const auto* cards = findNode<engine::ScrollView>(*engine::Director::shared().getRunningScene(), isIt);
        return const_cast<engine::ScrollView&>(*cards);
    }
    static std::size_t cards() { return RZ::player().cardUserDatas.size(); }
    /// Whether an arrow points at the home button, at the top left.
    static bool pointsHome() {
        // Heights count from the bottom, so in a window of 960 only the top 110 qualify.
        return std::ranges::any_of(host::listVisible(), [](const host::VisibleThing& sight) {
            return sight.name == "arrow_down.png" && sight.centre.x < 200 && sight.centre.y > 850;
        });
    }
};

TEST_F(RecruitTest, ADrawnCardIsPaidAndShownOnce) {
    const std::size_t before = cards();
    const int paidWith = wickCount();
    tapPool();
    // The answer arrives twice, but the card, the payment and the reveal must each happen once.
    server().setFault("DrawCard", practice::Fault::Twice);
    play("tap \"招募1次\"");
    EXPECT_TRUE(comes([&] { return cards() == before + 1 && wickCount() == paidWith - 1; }));
    // Relies on a new card being appended to the end of the list.
    const std::string name = RZ::player().cardUserDatas.back()->getName();
    EXPECT_TRUE(comes([&] { return shows(name); }));
    // Waits until the name has gone again or the button has appeared, so that the next wait begins
    // in a later stage of the reveal.
    EXPECT_TRUE(comes([&] { return !shows(name) || shows("查看"); }));
    ASSERT_TRUE(comes("查看"));
    settle();
    play("tap \"确定\"");
    // Gives a second reveal the time to open after the first one has been closed.
    run(60);
    EXPECT_FALSE(LoadingLayer::getPopScene()) << "the card was shown twice";
}

TEST_F(RecruitTest, ARecruitMissingInTheTablesDoesntHideTheOtherRecruits) {
    constexpr int kPaladin = 12011017;
    // The second number has no row in the tables. It must not keep the first recruit, whose name
    // is checked below, from being shown.
    const std::vector<std::string> drawn{std::to_string(kPaladin), "12999999"};
    server().choose("DrawCard", practice::instead(message::DrawCardResult,
                                                  practice::Fields().flag(true).texts8(drawn).flag(false)));
    tapPool();
    tap("招募1次");
    // Accepts the failure message too, so that the wait ends early if the whole result is dropped.
    EXPECT_TRUE(comes([] { return shows("查看") || shows("没有回音"); }));
    EXPECT_TRUE(shows("誓言骑士"));
}

/// The pool's cards scroll past without stopping at each card.
TEST_F(RecruitTest, TheCardsOfARecruitingPoolScrollAtASteadySpeed) {
    const auto pool = RZ::recruiting().drawoffDatas.front();
    // The page gets the pool at its creation, so the list is shortened beforehand.
    pool->offer.cardShow = "12011017,12011003";
    openOver(LoadingRecruitCardData::create(pool, [](const RZ::DrawCardRequest&) {}));
    const engine::ScrollView& cards = findPoolsCards();
    // Measures how far the cards move in 60 frames. The offset falls as they move left, so a
    // change from -100 to -160 gives 60.
    const auto way = [&] {
        const float before = cards.getContentOffset().x;
        run(60);
        return before - cards.getContentOffset().x;
    };
    const float first = way();
    EXPECT_GT(first, 0);
    // A stop at a card would make one of the two equally long measurements shorter.
    EXPECT_NEAR(way(), first, 1);
    // The scrolling must also get past the middle of the container: if that is 400 wide, the
    // offset has to fall below -199.
    EXPECT_TRUE(comes([&] { return cards.getContentOffset().x < 1 - cards.getContainerSize().width / 2; }, 3));
}

/// Only the first cards and those near the visible one have nodes. No card may be missing after a quick swipe past many
/// cards.
TEST_F(RecruitTest, NoCardOfAPoolIsMissingWhenItScrollsIntoSight) {
    const auto pool = RZ::recruiting().drawoffDatas.front();
    pool->offer.cardShow = "12011017";
    // Appends 299 cards to the first one, with the two kinds taking turns, which makes 300 places.
    for (int i = 1; i < 300; ++i) pool->offer.cardShow += i % 2 ? ",12011003" : ",12011017";
    openOver(LoadingRecruitCardData::create(pool, [](const RZ::DrawCardRequest&) {}));
    auto& cards = findPoolsCards();
    const float slot = cards.getContainerSize().width / 300;
    const auto isThere = [&](int place) { return cards.getContainer()->getChildByTag(place) != nullptr; };
    for (int place = 0; place < 300; ++place) {
        // Checks before scrolling, while the view still stands at the previous place. At place 5
        // it stands at 4, and the nodes 5 and 6 must already exist. Place 299 has no successor.
        EXPECT_TRUE(isThere(place) && (place == 299 || isThere(place + 1))) << place;
        // Jumps by a whole place per frame, which leaves the page a single frame to create the
        // next nodes.
        cards.setContentOffset({-slot * static_cast<float>(place), 0});
        run(1);
        EXPECT_TRUE(isThere(0)) << "the pool's first card is gone";
        // The limit proves that nodes far from the visible card are removed again.
        EXPECT_LT(cards.getContainer()->getChildrenCount(), 12);
    }
}

TEST_F(RecruitTest, LongTextsOfARecruitingPoolCoverNothing) {
    const auto pool = RZ::recruiting().drawoffDatas.front();
    pool->offer.extractTitle = "夜里的名册";
    pool->offer.extractDesc = "门外有人等着。\n他们带着灯，\n也带着旧账。\n愿意留下的，今晚就留下。";
    pool->offer.extractPriceText = "一次一根灯芯，\n十次九根。";
    openOver(LoadingRecruitCardData::create(pool, [](const RZ::DrawCardRequest&) {}));
    shoot("pool-long");
    // Finds a label by its exact text. The result is null if the page has changed the text, for
    // instance by shortening it.
    const auto find = [](const std::string& text) {
        const auto isIt = [&](const engine::Label& label) { return label.getString() == text; };
        return findNode<engine::Label>(*engine::Director::shared().getRunningScene(), isIt);
    };
    const auto lower = [](const engine::Node* node) { return node->convertToWorldSpace({0, 0}).y; };
    const auto upper = [](const engine::Node* node) {
        return node->convertToWorldSpace({0, node->getContentSize().height}).y;
    };
    // Allows an overlap of 1 for rounding: if the title ends at 700, the description may reach up
    // to 701.
    EXPECT_LE(upper(find(pool->offer.extractDesc)), lower(find(pool->offer.extractTitle)) + 1);
    const auto ticket = host::findTarget(pool->item->resName);
    ASSERT_TRUE(ticket);
    // The target's point is taken as the middle of the ticket's picture, so its upper edge lies
    // this much higher.
    constexpr float kHalfTicket = 20;
    EXPECT_GE(lower(find(pool->offer.extractPriceText)), ticket->y + kHalfTicket);
}

TEST_F(RecruitTest, ARecruitWithALateAnswerIsPaidOnce) {
    const std::size_t before = cards();
    const int paidWith = wickCount();
    tapPool();
    // The answer comes after the game has already reported a failure, and the player then tries
    // once more. Both taps together may cost one item.
    server().setFault("DrawCard", practice::Fault::Slow, std::chrono::seconds(8));
    play("tap \"招募1次\"");
    ASSERT_TRUE(comes("没有回音"));
    tapPool();
    play("tap \"招募1次\"");
    EXPECT_TRUE(comes("查看"));
    EXPECT_EQ(cards(), before + 1);
    EXPECT_EQ(wickCount(), paidWith - 1);
}

/// The player would pay a price that he hasn't read.
TEST_F(RecruitTest, TheNextRecruitWaitsForItsPrice) {
    // The list of pools carries the prices. It stays away for 12 seconds, so after the first
    // recruit the game doesn't know the next price for a while.
    server().setFault("DrawableCardList", practice::Fault::Slow, std::chrono::seconds(12));
    tapPool();
    play("tap \"招募1次\"\nuntil \"查看\"\nwait 1\ntap \"确定\"\nuntil \"没有回音\"\nwait 1");
    const std::size_t before = cards();
    tapPool();
    // The button must be visible, or `value` throws, but tapping it may not recruit anyone yet.
    poke(host::findTarget("招募1次").value(), 60);
    EXPECT_EQ(cards(), before);
    // After ten more seconds the list has arrived, and the same tap must work.
    play("wait 10\ntap \"招募1次\"");
    EXPECT_TRUE(comes([&] { return cards() == before + 1; }, 5));
}

/// The cards may come long after the result, each in a message of its own.
TEST_F(RecruitTest, RecruitsThatComeLateAreShownTogether) {
    std::vector<practice::Card> late;
    // Two copies of an existing card get identities of their own. They exist only in this test's
    // messages, not in the server's player.
    onServer([&](practice::Player& player) { late.assign(2, player.cards.back()); });
    late.front().guid = "late";
    late.back().guid = "later";
    const std::vector<std::string> drawn{"late", "later"};
    server().choose("DrawCard", practice::instead(message::DrawCardResult,
                                                  practice::Fields().flag(true).texts8(drawn).flag(false)));
    tapPool();
    tap("招募1次");
    for (const practice::Card& card : late) {
        play("wait 7");
        // Checked before each card is sent. In the second round one recruit has come and the other
        // is still missing, so nothing may be shown yet.
        EXPECT_FALSE(LoadingLayer::getPopScene());
        server().push("player", message::UpdateCards,
                      practice::Fields().byte(1).blocks8(std::vector{card}, practice::card));
    }
    EXPECT_TRUE(comes([] { return LoadingLayer::getPopScene() != nullptr; }, 5));
}

TEST_F(RecruitTest, ARecruitIsShownEvenIfThePlayerHasLeftThePage) {
    // The first draw can't be paid and the second one can. Both outcomes must reach the player on
    // the home page.
    for (const auto& [button, shown] : {std::pair("招募10次", "道具不够了"), {"招募1次", "查看"}}) {
        open(LoadingRecruitData::create());
        tapPool();
        server().setFault("DrawCard", practice::Fault::Slow);
        tap(button);
        goHome();
        EXPECT_TRUE(comes(shown));
        tap("确定");
        run(60);
    }
}

TEST_F(RecruitTest, ARecruitThatThePlayerCantPayForIsRefused) {
    const std::size_t before = cards();
    tapPool();
    play("tap \"招募10次\"");
    EXPECT_TRUE(comes([] { return shows("道具不够了"); }));
    EXPECT_EQ(cards(), before);
}

TEST_F(RecruitTest, RecruitingPoolsThatArriveLateAreStillShown) {
    RZ::recruiting().drawoffDatas.clear();
    server().setFault("DrawableCardList", practice::Fault::Silent);
    // Doesn't use `open`, because that would go on to settle before the button 继续 has been tapped.
    LoadingLayer::replaceScene(LoadingRecruitData::create());
    ASSERT_TRUE(comes("继续"));
    run(30);
    tap("继续");
    settle();
    EXPECT_TRUE(shows("没有回音"));
    shoot("recruit-unknown");
    server().clearFaults();
    // The page stays open while the list arrives, so it has to replace its message with the pools
    // by itself.
    RZ::sendMsg(RZ::DrawableCardListRequest{});
    ASSERT_TRUE(comes([] { return !RZ::recruiting().drawoffDatas.empty(); }));
    run(5);
    EXPECT_FALSE(shows("没有回音"));
    tapPool();
    EXPECT_TRUE(shows("招募1次"));
}

TEST_F(RecruitTest, ARecruitingPoolThatIsRemovedDuringAPressStillOpens) {
    stage.press(host::findTarget("promotion1.png").value());
    run(2);
    // Empties the list between press and release. The page must still know which pool the finger
    // is on.
    RZ::recruiting().drawoffDatas.clear();
    stage.release();
    settle();
    EXPECT_TRUE(shows("招募1次"));
}

TEST_F(RecruitTest, AResultWithoutRecruitsOpensNoPage) {
    // An empty result must close by itself and leave the page below usable.
    LoadingLayer::pushLayer(LoadingPortalData::create(RZ::Records<RZCardUserData>()), true);
    settle();
    run(120);
    EXPECT_FALSE(LoadingLayer::getPopScene());
    tapPool();
    EXPECT_TRUE(shows("招募1次"));
}

TEST_F(RecruitTest, TheLessonAboutRecruitingLeadsToItsPool) {
    // The mission is kept here and put back at the end, so that later tests don't run with the
    // lesson.
    const auto before = RZ::missions().mainMission;
    RZ::missions().mainMission = RZMissionUserData::create();
    RZ::missions().mainMission->initWithIDC(60010002);
    // If the player can't pay for a draw, the lesson lets him open other pools.
    const int count = std::exchange(RZ::bag().getItemUserDataById(30013601)->count, 0);
    open(LoadingRecruitData::create());
    tap("promotion3.png");
    settle();
    EXPECT_TRUE(shows("招募10次"));
    // With the item back, the lesson applies: the same tap on another pool must now open nothing.
    RZ::bag().getItemUserDataById(30013601)->count = count;
    open(LoadingRecruitData::create());
    shoot("recruit-lesson");
    tap("promotion3.png");
    settle();
    EXPECT_FALSE(shows("招募1次"));
    // The lesson also works with more pools than the page can show, wherever its pool stands in the server's list.
    auto& pools = RZ::recruiting().drawoffDatas;
    // Puts three more copies of the first pool in front. Pools A, B, C become A, A, A, A, B, C.
    pools.insert(pools.begin(), 3, pools.front());
    const auto listed = pools;
    for (const int place : {0, 3}) {
        // Moves the last pool to index `place` and shifts the ones behind it. From A, A, A, A, B,
        // C, place 0 makes C, A, A, A, A, B, and place 3 makes A, A, A, C, A, B.
        std::ranges::rotate(pools.begin() + place, pools.end() - 1, pools.end());
        run(2);
        shoot("pool-lesson-" + std::to_string(place));
        tapPool();
        EXPECT_TRUE(shows("招募1次")) << place;
        play("tap \"btn_close.png\"\nwait 1");
        // Starts the next round from the same order, since rotations would otherwise add up.
        pools = listed;
    }
    // Drags the row sideways first. The lesson's pool must remain within reach.
    play("wait 0.1\ndrag \"promotion2.png\" \"promotion1.png\" 0.3\nwait 1");
    tapPool();
    shoot("pool-lesson");
    EXPECT_TRUE(shows("招募1次"));

    play("tap \"招募1次\"");
    ASSERT_TRUE(comes("查看"));
    settle();
    play("tap \"确定\"\nwait 2");
    // After the draw the lesson is done here: it points to the home button and opens the other
    // pools again.
    EXPECT_TRUE(pointsHome());
    tap("promotion3.png");
    settle();
    EXPECT_TRUE(shows("招募10次")) << "the other pools are still closed";
    RZ::missions().mainMission = before;
}

}  // namespace
