/*
 * Presses buttons that cost something while the server answers slowly, and compares the amount
 * left on the server with the one the game shows. A deed bundles its requests, its scripts and
 * access to both amounts, so the fixture can take either deed through the same steps. `goTo` fills
 * the purse and opens the page, `delay` slows the answers, `pays` presses until the server's
 * amount drops, and `opens` waits until the deed's key is no longer being asked. `opens` has to
 * follow a press, because without a pending question it succeeds at once.
 */
#include "UserData/Arena.h"
#include "UserData/RZRoleUserData.h"
#include "Views/arena/Openers.h"
#include "Views/framework/Questions.h"
#include "Views/shop/Openers.h"
#include "tests/support/Fuzz.h"
#include "tests/support/PlayerTest.h"

// A button that costs something must stay disabled as long as the answer to its last press may still come.

namespace {

using practice::Fault, practice::Player;
using std::chrono::seconds;

struct Deed {
    std::vector<const char*> requests;  ///< the last one's answer tells the game that the deed was done
    const char* key;
    LoadingData* (*page)();
    const char* way;  ///< script that leads to the button
    const char* press;
    /// The amount on the server from which the deed is paid. The game shows the same amount only when all deeds are
    /// answered.
    int& (*purse)(Player& player);
    int (*purseInGame)();
};

const Deed kPurchase{{"MysteryShopBuy"},
                     "purchase",
                     LoadingShopData::create,
                     "tap \"黑市\"\nuntil \"剩余\"\nwait 1",
                     "tap \"购买\" 1",
                     [](Player& player) -> int& { return player.stack(practice::item::allianceCoin).count; },
                     []() -> int { return RZ::player().unionDoller; }};
// An exchange is finished only by the answer to its second request, the list of rewards, so
// `delay` has to slow both.
const Deed kExchange{{"ExchangeItem", "LoadRankAwardOnce"},
                     "arena's points",
                     LoadingRankListData::create,
                     "tap \"奖励\"\nuntil \"所需积分\"\nwait 1",
                     "tap \"兑换\" 1",
                     [](Player& player) -> int& { return player.season.score; },
                     [] { return RZ::arena().allianceScore; }};

class SlowConnection : public PlayerTest {
protected:
    static constexpr int kPlenty = 90'000;

    void goTo(const Deed& deed) {
        onServer([&](Player& player) {
            player.bargains = {{8, {practice::Kind::Item, 30011401, 3}, 50, kPlenty}};
            deed.purse(player) = kPlenty;
        });
        open(deed.page());
        play(deed.way);
    }
    static void delay(const Deed& deed, seconds length) {
        for (const char* request : deed.requests) server().setFault(request, Fault::Slow, length);
    }
    static int purse(const Deed& deed) {
        int count = 0;
        onServer([&](Player& player) { count = deed.purse(player); });
        return count;
    }
    bool opens(const Deed& deed, int patience) {
        return comes([&] { return !isAsked(deed.key); }, patience);
    }
    /// Presses the button until the server has been paid. Declines if the game offers to reconnect.
    bool pays(const Deed& deed) {
        // The amount is read before the first press, so a payment shows up as a drop. A press
        // without effect is repeated, up to 20 times with 0.2 seconds after each.
        const int before = purse(deed);
        for (int tries = 0; tries < 20 && purse(deed) == before; ++tries) {
            play(shows("重新连接") ? "tap \"继续\"" : deed.press);
            play("wait 0.2");
        }
        // A purse that has grown also ends the loop, but doesn't count as a payment.
        return purse(deed) < before;
    }
};

TEST_F(SlowConnection, FuzzNothingIsPaidTwiceBeforeTheAnswer) {
    constexpr int kPresses = 6, kShortest = 6, kLongest = 30;
    fuzz(1, [&](std::mt19937& random) {
        // A failed ASSERT leaves only this lambda, which skips the remaining presses and deeds of
        // the round.
        for (const Deed& deed : {kPurchase, kExchange}) {
            SCOPED_TRACE(deed.key);
            goTo(deed);
            for (int presses = 1; presses <= kPresses; ++presses) {
                const auto changeDelay = [&] {
                    // Gives 6 to 30 seconds, both included: a random 27 leaves 2 after division by
                    // 25, which makes 8 seconds.
                    delay(deed, seconds(kShortest + random() % (kLongest - kShortest + 1)));
                };
                changeDelay();
                ASSERT_TRUE(pays(deed)) << "press " << presses << " is swallowed";
                // `waited` grows by 4 for each failed look, so 88 still passes and 92 is the first
                // value to reach the limit of 90.
                for (int waited = 0; !opens(deed, 4); waited += 4) {
                    ASSERT_LT(waited, 3 * kLongest) << "the button is still disabled after press " << presses;
                    changeDelay();
                }
                // Must directly follow `opens`. If the button came back before the answer, the
                // game would still show the higher amount from before the payment.
                ASSERT_EQ(deed.purseInGame(), purse(deed))
                    << "the button was enabled too early after press " << presses;
            }
            server().clearFaults();
            // Waits as long as the longest delay, so that late answers to this deed don't reach
            // the next one.
            play("wait " + std::to_string(kLongest));
            if (shows("重新连接")) tap("继续");
        }
    });
}

TEST_F(SlowConnection, ALateListOfRewardsDoesntCountAsTheNextPurchasesAnswer) {
    goTo(kExchange);
    server().setFault("ExchangeItem", Fault::Refuse);
    server().setFault("LoadRankAwardOnce", Fault::Slow, seconds(3));
    play(std::string(kExchange.press) + "\nwait 1");
    // The refusal ends one second after the press, while an answer slowed by three seconds can
    // still be on its way. The next exchange is then paid with that answer outstanding.
    server().setFault("ExchangeItem", Fault::None);
    ASSERT_TRUE(opens(kExchange, 4));
    ASSERT_TRUE(pays(kExchange));
    ASSERT_TRUE(opens(kExchange, 4));
    // If the late list had released the button, the game's amount would still lack the second
    // press's payment.
    EXPECT_EQ(kExchange.purseInGame(), purse(kExchange));
}

}  // namespace
