#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/Questions.h"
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
    const char* script;
    /// a count on the server that goes down by one each time
    int (*countLeft)(Player& player);
    /// the text that reports success; null for none
    const char* success;
};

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
    LostShopAnswers() {
        onServer([](Player& player) { player.bargains = {{8, {practice::Kind::Item, 30011401, 3}, 50, 3}}; });
    }
    static int countLeft() {
        int count = 0;
        onServer([&](Player& player) { count = GetParam().countLeft(player); });
        return count;
    }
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
};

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
    EXPECT_EQ(countLeft(), before - 2);
    EXPECT_TRUE(comes(showsTheServersCounts, 2));
}

TEST_P(LostShopAnswers, APurchaseWithALateAnswerIsPaidOnce) {
    const int before = countLeft();
    open(GetParam().page());
    // The player's data come late, too. Until they arrive, the player sees his old amount of coins.
    for (const char* request : {GetParam().request, "LoadGameRoleData"}) {
        server().setFault(request, Fault::Slow, std::chrono::seconds(8));
    }
    play(GetParam().script);
    EXPECT_TRUE(comes(kNoAnswer));
    const std::string script = GetParam().script;
    const std::string button = script.substr(script.rfind('\n') + 1);
    for (int i = 0; i < 4; ++i) play("wait 0.5\n" + button);
    EXPECT_EQ(countLeft(), before - 1);

    server().clearFaults();
    EXPECT_TRUE(comes(showsTheServersCounts, 20));
    open(GetParam().page());
    play(script);
    EXPECT_TRUE(comes([&] { return countLeft() == before - 2; }, 5)) << "the button is still disabled";
}

INSTANTIATE_TEST_SUITE_P(Deeds, LostShopAnswers, testing::ValuesIn(kDeeds),
                         [](const auto& deed) { return std::string(deed.param.request); });

class DeadConnection : public PlayerTest {
protected:
    static int countBought() {
        int count = 0;
        onServer([&](Player& player) { count = player.stack(30013201).count; });
        return count;
    }
    /// Tries to buy up to this many times, 1.5 seconds each. Returns false if no try succeeds.
    bool buysWithin(int tries) {
        const int before = countBought();
        for (int i = 0; i < tries; ++i) {
            play(buyScript + "\nwait 0.5");
            if (countBought() > before) return true;
        }
        return false;
    }
    const std::string buyScript = kDeeds[0].script;
};

TEST_F(DeadConnection, ThePlayerCanReconnect) {
    open(LoadingShopData::create());
    for (const char* request : {"PurchaseItem", "LoadShopList", "LoadGameRoleData"}) {
        server().setFault(request, Fault::Silent);
    }
    play(buyScript);
    EXPECT_TRUE(comes("重新连接"));
    play("wait 1\ntap \"继续\"\nwait 1");
    EXPECT_TRUE(comes("重新连接")) << "the dialog didn't open again, though the purchase is still unanswered";
    server().runCommand("push player bulletin 1 灯还亮着");
    EXPECT_TRUE(comes([] { return !shows("重新连接"); }, 2))
        << "the dialog didn't close, though the connection works again";
    EXPECT_TRUE(comes("重新连接"));
    server().clearFaults();
    play("wait 1");
    shoot("shop/dead-line");
    tap("重新连接");
    EXPECT_TRUE(enters());
    settle();
    const int before = countBought();
    open(LoadingShopData::create());
    play(buyScript);
    EXPECT_TRUE(comes([&] { return countBought() > before; }, 20));
}

TEST_F(DeadConnection, NoReconnectIsOfferedOnceTheServerAnswers) {
    open(LoadingShopData::create());
    for (const char* request : {"PurchaseItem", "LoadShopList", "LoadGameRoleData"}) {
        server().setFault(request, Fault::Silent);
    }
    play(buyScript + "\nwait 19");
    server().clearFaults();
    EXPECT_FALSE(comes([] { return shows("重新连接"); }, 20));
}

TEST_F(DeadConnection, ButtonsAreSoonEnabledOnceTheServerAnswers) {
    open(LoadingShopData::create());
    server().setFault("PurchaseItem", Fault::Slow, std::chrono::seconds(8));
    play(buyScript + "\nwait 12");
    server().setFault("PurchaseItem", Fault::Silent);
    play(buyScript + "\nwait 5.5");
    server().clearFaults();
    EXPECT_TRUE(buysWithin(2)) << "the button was disabled for too long, though the server answers again";
}

TEST_F(DeadConnection, AMessageWithOnlyTheTeamsDoesntCountAsThePlayersData) {
    open(LoadingShopData::create());
    server().setFault("PurchaseItem", Fault::Slow, std::chrono::seconds(8));
    server().choose("LoadGameRoleData", practice::without({message::LoadGameQueueData}));
    play(buyScript + "\nwait 90");
    server().choose("LoadGameRoleData", {});
    server().setFault("PurchaseItem", Fault::Slow, std::chrono::seconds(12));
    play(buyScript + "\nwait 8");
    server().act("player", practice::sendTeams);
    play("wait 2");
    EXPECT_TRUE(isAsked("purchase"));
    EXPECT_TRUE(comes([] { return !isAsked("purchase"); }, 3));
}

TEST_F(DeadConnection, LostPlayerDataAreRequestedAgain) {
    open(LoadingShopData::create());
    for (const char* request : {"PurchaseItem", "LoadGameRoleData"}) server().setFault(request, Fault::Silent);
    play(buyScript + "\nwait 30");
    server().setFault("LoadGameRoleData", Fault::None);
    EXPECT_TRUE(comes([] { return !isAsked("purchase"); }, 16));
    play("wait 0.1\n" + buyScript + "\nwait 4");
    EXPECT_TRUE(isAsked("purchase"));
    EXPECT_TRUE(comes([] { return !isAsked("purchase"); }, 3));
}

TEST_F(DeadConnection, OlderPlayerDataDontEnableAButtonTooEarly) {
    constexpr int kLate = 26;
    open(LoadingShopData::create());
    for (const char* request : {"PurchaseItem", "LoadGameRoleData"}) {
        server().setFault(request, Fault::Slow, std::chrono::seconds(kLate));
    }
    const int before = countBought();
    play(buyScript);
    EXPECT_TRUE(comes([] { return !isAsked("purchase"); }, kLate + 1));
    // The game requests the player's data after the first purchase. They arrive before the answer to the second
    // purchase.
    play("wait 1");
    if (shows("继续")) tap("继续");
    play("wait 1\n" + buyScript);
    for (int i = 1; i < kLate; ++i) {
        play("wait 1");
        EXPECT_TRUE(isAsked("purchase")) << "the button is enabled " << i << " s after the second purchase";
    }
    EXPECT_EQ(countBought(), before + 2);
}

}  // namespace
