/*
 * Checks that a deed is paid once when the server's answer is refused, doubled, late or missing.
 * Each row of kDeeds becomes a run of the LostShopAnswers tests: they open the row's page, set a
 * fault for its request, play its script, and read the count on the server, not on the client.
 * Afterwards the client must agree with the server, at once or after a new connection. Two further
 * tests cover a lost answer to a letter and the dialog for reconnecting.
 */
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/Questions.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"
#include "sample/server/answers/Lists.h"
#include "tests/support/PlayerTest.h"

namespace {

using practice::Fault, practice::Player;

constexpr auto kNoAnswer = "没有回音";

/// Something that a player pays for in the shops or the bag, and that he must not pay twice.
struct Deed {
    const char* request;
    LoadingData* (*page)();
    // The last line must be the tap that sends the request, because keepTapping() repeats just
    // that line.
    const char* script;
    /// a count on the server that goes down by one each time
    int (*countLeft)(Player& player);
    /// the text that reports success; null for none
    const char* success;
};

// A purchase makes its stack grow, so that count is negated: 4 drinks give -4, and one more gives
// -5, which is again one less. The purchase must stay the first row, since ThePlayerCanReconnect
// plays kDeeds[0].
const Deed kDeeds[] = {
    {"PurchaseItem", LoadingShopData::create, "tap \"购买\" 3\nwait 1\ntap \"购买\"",
     [](Player& player) { return -player.stack(30013201).count; }, nullptr},
    {"UseItem", LoadingStorageData::create, "tap \"使用\" 2\nwait 1\ntap \"使用\"",
     [](Player& player) { return player.stack(30013101).count; }, "一碗下肚"},
    {"LockBoxAwardRec", LoadingItemData::create, "tap \"使用\" 1\nwait 1\ntap \"使用\"",
     [](Player& player) { return player.stack(30015003).count; }, "灯芯 X 1"},
    {"MysteryShopBuy", LoadingShopData::create, "tap \"黑市\"\nuntil \"剩余\"\nwait 1\ntap \"购买\" 1",
     [](Player& player) { return player.bargains.front().left; }, nullptr},
    {"MysteryShopReflash", LoadingShopData::create, "tap \"黑市\"\nuntil \"剩余\"\nwait 1\ntap \"刷新\"",
     [](Player& player) { return player.freeBargainRounds; }, "货换好了"},
    {"TakeOutWarehouseItem", LoadingStorageData::create, "tap \"仓库\" 2\nwait 1\ntap \"取出\" 1",
     [](Player& player) { return static_cast<int>(player.warehouse.size()); }, nullptr},
};

class LostShopAnswers : public PlayerTest, public testing::WithParamInterface<Deed> {
protected:
    // The row for MysteryShopBuy reads the first bargain, so the list must not be empty.
    LostShopAnswers() {
        onServer([](Player& player) { player.bargains = {{8, {practice::Kind::Item, 30011401, 3}, 50, 3}}; });
    }
    static int countLeft() {
        int count = 0;
        onServer([&](Player& player) { count = GetParam().countLeft(player); });
        return count;
    }
    // Goes through the bag on the server and looks up each stack in the client's bag, so the
    // client has to know each of those ids.
    static bool showsTheServersCounts() {
        bool isTrue = false;
        onServer([&](Player& player) {
            isTrue = RZ::player().unionDoller == player.stack(practice::item::allianceCoin).count &&
                     std::ranges::all_of(player.bag, [](const practice::Stack& stack) {
                         return RZ::Bag::countOf(*RZ::bag().getItemUserDataById(stack.id)) == stack.count;
                     });
        });
        return isTrue;
    }
    void tryWith(Fault fault) {
        open(GetParam().page());
        server().setFault(GetParam().request, fault);
        play(GetParam().script);
    }
    /// Taps the last button of the script again and again.
    void keepTapping() {
        const std::string script = GetParam().script;
        // From the purchase's script this cuts the final tap on "购买". For a script of one line,
        // rfind() gives npos, npos + 1 is 0, and the whole script is repeated.
        const std::string button = script.substr(script.rfind('\n') + 1);
        for (int i = 0; i < 4; ++i) play("wait 0.5\n" + button);
    }
};

// With a count of 5 at first, the refused request leaves 5, the doubled one 4, and the silent one
// 3. In the last round the server has done the deed though the client hears nothing, so the four
// extra taps must not bring the count to 2.
TEST_P(LostShopAnswers, AMissingAnswerIsReportedAndNothingIsPaidTwice) {
    const int before = countLeft();
    tryWith(Fault::Refuse);
    EXPECT_TRUE(comes(kNoAnswer));
    EXPECT_EQ(countLeft(), before);

    tryWith(Fault::Twice);
    EXPECT_TRUE(comes([&] { return countLeft() == before - 1; }));
    if (const char* success = GetParam().success) {
        EXPECT_TRUE(comes(success));
        play("wait 2");
        if (shows("确定")) tap("确定");
        play("wait 3");
        EXPECT_FALSE(shows(success)) << "the success was reported twice";
    }
    play("wait 1");
    EXPECT_TRUE(showsTheServersCounts());

    tryWith(Fault::Silent);
    EXPECT_TRUE(comes(kNoAnswer));
    keepTapping();
    EXPECT_EQ(countLeft(), before - 2);
    server().clearFaults();
    connectAgain();
    EXPECT_TRUE(showsTheServersCounts());
}

TEST_P(LostShopAnswers, APurchaseWithALateAnswerIsPaidOnce) {
    const int before = countLeft();
    open(GetParam().page());
    server().setFault(GetParam().request, Fault::Slow, std::chrono::seconds(8));
    play(GetParam().script);
    EXPECT_TRUE(comes(kNoAnswer));
    keepTapping();
    EXPECT_EQ(countLeft(), before - 1);

    // The late answer alone must correct the client's counts, without a new connection.
    EXPECT_TRUE(comes(showsTheServersCounts, 20));
    tryWith(Fault::None);
    EXPECT_TRUE(comes([&] { return countLeft() == before - 2; }, 5)) << "the button is still disabled";
}

INSTANTIATE_TEST_SUITE_P(Deeds, LostShopAnswers, testing::ValuesIn(kDeeds),
                         [](const auto& deed) { return std::string(deed.param.request); });

/// The server answers both in the same way, and the answer to a letter is lost.
TEST_F(PlayerTest, AWareIsTakenOutWhileALetterIsStillUnanswered) {
    // The order matters: "取出" takes one ware and leaves some for the second round. The other way
    // round, the warehouse would be empty and the count couldn't fall.
    for (const auto* button : {"取出", "全部取出"}) {
        SCOPED_TRACE(button);
        const auto countWares = [] {
            std::size_t count = 0;
            onServer([&](Player& player) { count = player.warehouse.size(); });
            return count;
        };
        server().setFault("TakeOutNoticeItem", Fault::Silent);
        open(LoadingNoticeData::create());
        tap("领取");
        // Only the letter's answer is to be lost. The client goes on waiting for it while the
        // warehouse is answered normally.
        server().clearFaults();
        open(LoadingStorageData::create());
        const std::size_t before = countWares();
        play("tap \"仓库\" 2\nwait 1\ntap \"" + std::string(button) + "\" 1\nwait 2");
        EXPECT_LT(countWares(), before);
        EXPECT_FALSE(isAsked("warehouse")) << "the warehouse's buttons are still disabled";
    }
}

using DeadConnection = PlayerTest;

TEST_F(DeadConnection, ThePlayerCanReconnect) {
    open(LoadingShopData::create());
    server().setFault("PurchaseItem", Fault::Silent);
    play(kDeeds[0].script);
    EXPECT_TRUE(comes("重新连接"));
    tap("继续");
    // The dialog must stay away for a moment after "继续" and then return by itself, as the purchase
    // is still waiting.
    play("wait 1");
    EXPECT_FALSE(shows("重新连接"));
    EXPECT_TRUE(comes("重新连接")) << "the dialog didn't open again, though the purchase is still unanswered";
    play("wait 1");
    shoot("shop/dead-line");
    connectAgain();
    EXPECT_FALSE(isAsked("purchase"));
}

}  // namespace
