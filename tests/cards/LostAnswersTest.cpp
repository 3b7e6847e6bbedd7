/*
 * Checks that a card page charges the player once and ends up showing the server's state when an
 * answer is refused, slow, doubled or lost. The main test runs a table of steps through four
 * faults. For each, it reads one value in the game's data and its counterpart on the server, sets
 * the fault for a request by name, taps, and compares both values with the earlier ones. The fault
 * has to be set after the page has opened and cleared before the next round, or it would hit other
 * requests. The remaining tests cover overtaking messages, late training results and the servants'
 * page.
 */
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZCardServantUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Views/cards/Openers.h"
#include "tests/support/PlayerTest.h"

namespace {

using practice::Fault;

// The tests wait for this text both after a refused request and after one whose answer stays away
// too long.
constexpr auto kNoAnswer = "没有回音";
constexpr int kPaladin = 12011017;

/// The server fails at one request, and the player taps the same button again at once.
class LostCardAnswers : public PlayerTest {
protected:
    LostCardAnswers() {
        // The base's function needs its full name here, because the onServer below hides it. Item
        // 30013601 is what a recruit costs, so the stock must last for all the draws of the table.
        PlayerTest::onServer([](practice::Player& player) {
            player.stack(practice::item::allianceCoin).count = 100000;
            player.stack(30013601).count = 100;
            paladinOf(player).level = 60;
        });
    }

    /// A request, and a value that it changes: `seen` in the game, and `real` on the server.
    struct Step {
        const char* request;
        std::function<void()> open;
        std::function<void()> press;
        const char* result;  ///< a text that appears when the request has succeeded
        // Both readers must grow when the request succeeds, because the test adds `gain` to them.
        // Training uses up pills, so its readers count 1000 minus the pills left: 40 pills read as
        // 960, and after one training 39 pills read as 961.
        std::function<std::size_t()> seen;
        std::function<std::size_t(practice::Player&)> real;
        // The growth caused by one success: 10 for ten recruits at once, otherwise 1.
        std::size_t gain = 1;
    };

    // Turns the base's callback into a return value. The callback writes to a local variable, so
    // it has to have run by the time the base's function returns.
    static std::size_t onServer(const std::function<std::size_t(practice::Player&)>& read) {
        std::size_t value = 0;
        PlayerTest::onServer([&](practice::Player& player) { value = read(player); });
        return value;
    }
    // Skips a button that isn't visible, so that a step can be pressed again while the game waits
    // or shows something else.
    void press(const std::string& button) {
        if (shows(button)) tap(button);
        run(10);
    }
    void draw(const std::string& pool, const std::string& button) {
        tap(pool);
        run(30);
        press(button);
    }
    void openServants() { openOver(LoadingRetinueLayerData::create(paladin())); }

    // Looks the card up at each call, so that a reader sees the object that the game holds now,
    // even after a new connection.
    static engine::Ref<RZCardUserData> paladin() { return RZ::findByIDC(RZ::player().cardUserDatas, kPaladin); }
    // Returns a reference into the server's own list, so assignments change the server's player.
    // The player must own the paladin, since the result of the search is used unchecked.
    static practice::Card& paladinOf(practice::Player& player) {
        return *std::ranges::find(player.cards, kPaladin, &practice::Card::id);
    }
    static std::size_t cards() { return RZ::player().cardUserDatas.size(); }
    static std::size_t realCards(practice::Player& player) { return player.cards.size(); }
};

// Refuse must leave the server's value alone. Slow and Twice must add one gain in spite of extra
// taps or answers. Silent must add one gain for three taps, and a second one only for the tap
// after the new connection: with 20 cards and ten recruits at a time, the server holds 30 and then
// 40.
TEST_F(LostCardAnswers, AMissingAnswerIsReportedAndNothingIsPaidTwice) {
    const Step steps[] = {
        {"DrawCard", [] {}, [&] { draw("promotion1.png", "招募1次"); }, "查看", cards, realCards},
        {"DrawCard", [] {}, [&] { draw("promotion3.png", "招募10次"); }, "查看", cards, realCards, 10},
        {"CardExtr",
         [&] {
             openOver(LoadingCardData::create(paladin(), kCardViewOwn));
             // This tap comes before the fault is set. The one that the fault is meant for is in
             // the step's `press`.
             press("训练");
             // The result of an earlier training may still be open. Discards that result as soon as the buttons take
             // taps.
             run(50);
             press("放弃");
             run(20);
         },
         [&] { press("训练"); }, "保留", [] { return std::size_t{1000} - RZ::player().quantity; },
         [](practice::Player& player) { return std::size_t{1000} - player.stack(practice::item::trainingPill).count; }},
        {"ServantOpenPosition", [&] { openServants(); },
         [&] {
             press("提升席位");
             // Selects another servant's place, and then the first place again.
             play("tap \"ico_sborder3_bg.png\" 2\ntap \"ico_sborder3_bg.png\" 1");
         },
         "选择随从",
         [] { return paladin()->servantDatas.empty() ? 0 : std::size_t(paladin()->servantDatas[0]->positionLevel); },
         [](practice::Player& player) { return std::size_t(paladinOf(player).servants[0].level); }},
    };
    for (const Step& step : steps) {
        for (const Fault fault : {Fault::Refuse, Fault::Slow, Fault::Twice, Fault::Silent}) {
            SCOPED_TRACE(std::string(step.request) + " " + std::to_string(static_cast<int>(fault)));
            // Each success raises this level, so it goes back to 1 to give each round the same
            // start.
            PlayerTest::onServer([](practice::Player& player) { paladinOf(player).servants[0].level = 1; });
            open(LoadingRecruitData::create());
            step.open();
            // Read only now, so that whatever opening the page has changed isn't counted as the
            // result of the press.
            const std::size_t seen = step.seen(), real = onServer(step.real);
            server().setFault(step.request, fault);
            step.press();
            // These faults leave the first request unanswered for a while, so the second tap falls
            // into the wait and must not be paid.
            if (fault == Fault::Slow || fault == Fault::Silent) step.press();
            if (fault == Fault::Refuse) {
                EXPECT_TRUE(comes(kNoAnswer));
                EXPECT_EQ(onServer(step.real), real);
            } else if (fault == Fault::Silent) {
                EXPECT_TRUE(comes(kNoAnswer));
                // A tap after the report must not pay again either, although the player has been
                // told that no answer came.
                step.press();
                EXPECT_EQ(onServer(step.real), real + step.gain);
                server().clearFaults();
                // The faults are gone by now, so the new connection can bring the data that the
                // lost answer didn't.
                connectAgain();
                open(LoadingRecruitData::create());
                step.open();
                EXPECT_EQ(step.seen(), seen + step.gain) << "the game doesn't show what he has got";
                step.press();
                EXPECT_TRUE(comes(step.result));
                EXPECT_EQ(onServer(step.real), real + 2 * step.gain);
            } else {
                EXPECT_TRUE(comes([&] { return step.seen() == seen + step.gain; }));
                EXPECT_TRUE(comes(step.result));
                // Leaves time for a doubled answer or a second request to take effect, which the
                // next two checks would notice.
                run(60);
                EXPECT_EQ(step.seen(), seen + step.gain);
                EXPECT_EQ(onServer(step.real), real + step.gain);
            }
            server().clearFaults();
        }
    }
}

/// A server that is made of several processes may send other things first, such as the player's data from before the
/// deed.
TEST_F(LostCardAnswers, RecruitingIsPaidOnceThoughOtherMessagesOvertakeItsAnswer) {
    practice::Messages oldData, result;
    // Keeps the first answer and repeats it from then on, so each later load brings the data from
    // before the recruiting.
    server().choose("LoadGameRoleData", [&](auto&, practice::Messages& answer) {
        if (oldData.empty()) oldData = answer;
        answer = oldData;
    });
    // Takes the answer away and leaves an empty one. The server has carried out the draw, but the
    // game hears nothing of it yet.
    server().choose("DrawCard", [&](auto&, practice::Messages& answer) { result = std::exchange(answer, {}); });
    // This load must come before the draw, or the repeated data would already contain the new
    // recruits.
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    open(LoadingRecruitData::create());
    const std::size_t before = onServer(realCards);
    draw("promotion3.png", "招募10次");
    tap("promotion3.png");
    // In each round, the outdated data arrives and the player taps again. Any tap that were paid
    // would add ten more cards on the server.
    for (int second = 0; second < 6; ++second) {
        RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
        run(60);
        press("招募10次");
    }
    EXPECT_EQ(onServer(realCards), before + 10);
    // Hands over the withheld result in place of the role's data. It is the game's first news of
    // the draw, and must still show the recruits.
    server().choose("LoadGameRoleData", [&](auto&, practice::Messages& answer) { answer = result; });
    RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
    EXPECT_TRUE(comes("查看"));
    EXPECT_EQ(cards(), before + 10);
}

TEST_F(LostCardAnswers, ATrainingWithALateAnswerShowsItsRealResult) {
    PlayerTest::onServer([](practice::Player& player) { paladinOf(player).potential = 500; });
    open(LoadingRecruitData::create());
    openOver(LoadingCardData::create(paladin(), kCardViewOwn));
    press("训练");
    run(30);
    // Eight seconds outlast the game's patience: the report appears first, and the result follows
    // later.
    server().setFault("CardExtr", Fault::Slow, std::chrono::seconds(8));
    press("训练");
    const int quantity = RZ::player().quantity;
    EXPECT_TRUE(comes(kNoAnswer));
    // Taps while the first answer is still on its way. One pill in total may be gone at the end.
    press("训练");
    server().clearFaults();
    EXPECT_TRUE(comes("保留"));
    run(60);
    EXPECT_EQ(RZ::player().quantity, quantity - 1);
    // Compares the five shown values with the change that the server has stored, in the order
    // health, attack, defense, intelligence, agility.
    PlayerTest::onServer([](practice::Player& player) {
        const practice::Values change = paladinOf(player).training->change;
        const practice::Values shown{paladin()->PYHP, paladin()->PYAttack, paladin()->PYDefense,
                                     paladin()->PYIntelligence, paladin()->PYAgile};
        EXPECT_EQ(shown, change);
    });
}

TEST_F(LostCardAnswers, AMissingAnswerIsReportedOnTheServantsPage) {
    open(LoadingRecruitData::create());
    for (const Fault fault : {Fault::Refuse, Fault::Silent}) {
        server().setFault("ServantView", fault);
        LoadingLayer::showLayer(LoadingRetinueLayerData::create(paladin()));
        EXPECT_TRUE(comes(kNoAnswer));
        run(60);
        // Closes the message, so that the second round can't take it for its own.
        tap("确定");
        run(30);
    }
}

TEST_F(LostCardAnswers, TheServantsPageOpensEvenIfTheServerNeedsHalfAMinute) {
    PlayerTest::onServer([](practice::Player& player) { paladinOf(player).servants[0].level = 1; });
    open(LoadingRecruitData::create());
    server().setFault("ServantView", Fault::Slow, std::chrono::seconds(30));
    openServants();
    // There is no waiting here, so openServants must return only when the page has loaded.
    EXPECT_TRUE(shows("提升席位"));
}

TEST_F(LostCardAnswers, TheShownServantMatchesTheServerAfterEachFailure) {
    const auto servant = [] { return paladin()->servantDatas[1]->cardGuid; };
    const auto realServant = [] {
        std::string guid;
        PlayerTest::onServer([&](practice::Player& player) { guid = paladinOf(player).servants[1].servant; });
        return guid;
    };
    PlayerTest::onServer([](practice::Player& player) { paladinOf(player).servants[1].level = 1; });
    open(LoadingRecruitData::create());
    openServants();
    play("tap \"ico_sborder3_bg.png\" 2");
    for (const Fault fault : {Fault::Slow, Fault::Refuse, Fault::Twice}) {
        SCOPED_TRACE(static_cast<int>(fault));
        const std::string before = servant();
        run(30);
        server().setFault("ServantAddOrUpdate", fault);
        press("选择随从");
        EXPECT_TRUE(comes("选择卡牌"));
        settle();
        play("tap \"hero_rogue.png\" 2");
        settle();
        if (fault == Fault::Refuse) {
            EXPECT_TRUE(comes(kNoAnswer));
        } else {
            // After a refusal the servant stays the same, so only the other faults can wait for a
            // change. The comparison with the server follows in either case.
            EXPECT_TRUE(comes([&] { return servant() != before; }));
        }
        EXPECT_EQ(servant(), realServant());
        server().clearFaults();
    }
}

}  // namespace
