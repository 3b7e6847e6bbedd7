/*
 * Plays visits to the shop, the black market and the payment page against a server whose lists,
 * times or order of messages are unusual. The rows at the end pair a change of the server with a
 * script, and many of them then check the client's own data. Two counters, which the changed
 * answers raise and the checks read, show whether the client asks for a list too often. The
 * function that installs such an answer resets its counter first, so rows that share a counter
 * don't disturb each other.
 */
#include "UserData/Bag.h"
#include "UserData/Recharge.h"
#include "UserData/Shop.h"
#include "Views/shop/Openers.h"
#include "host/driver/SceneTree.h"
#include "sample/server/wire/Fields.h"
#include "tests/choices/ChoicesTest.h"

#include <atomic>
#include <utility>

namespace {

using practice::Fields;

// The article that two changes announce with UpdateShop. One row also removes it from the client's
// list beforehand.
constexpr int kAle = 30020003;

constexpr int kMarketArticle = 7;  ///< its id
// Raised in the server's answer and read in a row's check. It is atomic, so the two may run on
// different threads.
std::atomic<int> timesMarketWasAsked;

/// The black market's message with a single article, which is for sale for `seconds`.
practice::Messages marketMessage(int item, int price, int seconds) {
    // Writes one article. The order of the calls is the layout of the message, so a field that is
    // moved or left out shifts all those behind it.
    const auto thing = [&](Fields& out, int number) {
        // Both numbers are 2, but they mean different things: one is the kind of the goods, the
        // other the kind of the price.
        constexpr int kItem = 2, kAllianceCoins = 2;
        out.int32(number).byte(kItem).int32(item).int32(1).byte(kAllianceCoins).int32(price).int32(1);
    };
    // After the articles come the seconds, a 3 and a flag. MysteryShopRemainTime carries the same
    // three fields alone, and so does the message that a script sends by hand.
    return {Fields()
                .blocks32(std::vector{kMarketArticle}, thing)
                .int32(seconds)
                .int32(3)
                .flag(false)
                .frame(message::MysteryShopView)};
}

/// Sells a single article in the black market, and sends the time in a message of its own after each list. The list
/// itself says `seconds`.
auto tellTimeApart(int seconds) {
    return [seconds](practice::Server& server) {
        constexpr int kLamp = 30013401, kPrice = 48, kDay = 86400;
        // The purchase is handled from the server's own record, while the list below is written
        // separately. Both must name the same id, item and price, or the client would buy
        // something else than it shows.
        server.with("player", [](practice::Player& player) {
            player.bargains = {{kMarketArticle, {practice::Kind::Item, kLamp, 1}, kPrice}};
        });
        timesMarketWasAsked = 0;
        server.choose("MysteryShopView", [seconds](practice::Session&, practice::Messages& answer) {
            ++timesMarketWasAsked;
            answer = marketMessage(kLamp, kPrice, seconds);
            // With 3600 the list says an hour, and the message behind it says a day. With 0 no
            // second message follows, so the client never hears of a time above zero.
            if (seconds > 0)
                answer.push_back(Fields().int32(kDay).int32(3).flag(false).frame(message::MysteryShopRemainTime));
        });
    };
}

bool isMarketArticleBought() {
    // If the client asked for a new list at each message about the time, every list would cause
    // the next request, and the counter would soon pass 2. The article is dereferenced, so it must
    // still be in the client's list after the purchase.
    return timesMarketWasAsked <= 2 && RZ::shop().getMysteryShopItemByUId(kMarketArticle)->offer.remainNum == 0;
}

/// The first goods are for sale for `seconds`. The next list has others.
auto changeGoodsAfter(int seconds) {
    // With 3 the time runs out during the script, and the client must fetch the next list by
    // itself. With 600 it doesn't run out so soon, and the script sends a new time instead.
    return [seconds](practice::Server& server) {
        constexpr int kGoldenWick = 30013602, kLamp = 30013401, kDay = 86400;
        server.choose("MysteryShopView",
                      [seconds, isFirst = true](practice::Session&, practice::Messages& answer) mutable {
                          // The prices tell the lists apart: the script waits for "240" and then
                          // for "880". The second list lasts a day, so its goods stay.
                          answer = std::exchange(isFirst, false) ? marketMessage(kGoldenWick, 240, seconds)
                                                                 : marketMessage(kLamp, 880, kDay);
                      });
    };
}

void offerManyGifts(practice::Server& server) {
    const auto offer = [](Fields& out, int id) {
        // Seven gifts with the counts 2 to 8. As each count occurs once, "X8" finds the last gift,
        // the one that the row has to bring into view before it can tap it.
        const char* const gifts =
            "2,30013601,2;2,30013602,3;2,30013101,4;2,30013201,5;2,30013301,6;2,30013401,7;"
            "2,30015001,8";
        out.int32(id).int32(0).text(gifts).int32(0).text("");
    };
    server.choose("LoadPayList", practice::instead(message::LoadPayList,
                                                   Fields().blocks8(std::vector{1}, offer).flag(false).int32(6)));
}

/// Adds a bonus to an offer until the player pays for it.
void giveBonusOnce(practice::Server& server) {
    // The first list has a bonus of 60, each later one has 0. The number of requests decides this
    // and not the payment, so a client that asked twice before paying would lose the bonus early.
    // The row expects 0 in the client's data at the end, so the client must take over the second
    // list.
    server.choose("LoadPayList", [isFirst = true](practice::Session&, practice::Messages& answer) mutable {
        const int bonus = std::exchange(isFirst, false) ? 60 : 0;
        const auto offer = [bonus](Fields& out, int id) { out.int32(id).int32(bonus).text("").int32(0).text(""); };
        answer = {Fields().blocks8(std::vector{1}, offer).flag(false).int32(6).frame(message::LoadPayList)};
    });
}

// The list is pushed without a request and has just this one article. The row checks that no label
// reads exactly "0", as a price or a count without data might.
void offerUnknownArticle(practice::Server& server) {
    constexpr int kUnknown = 99;
    const auto article = [](Fields& out, int id) { out.int32(id).int32(1); };
    server.push("player", message::LoadShopList, Fields().blocks8(std::vector{kUnknown}, article));
}

std::atomic<int> timesShopWasAsked;

void announceArticleAfterEachList(practice::Server& server) {
    // The same fields serve for the first push and for the message after each list. The lambda
    // gets its own copy, because it runs after this function has returned.
    const Fields article = Fields().byte(1).int32(kAle);
    timesShopWasAsked = 0;
    server.choose("LoadShopList", [article](practice::Session&, practice::Messages& answer) {
        ++timesShopWasAsked;
        // A client that loaded the whole list whenever an article is announced would get another
        // announcement with it and ask forever. The row allows one request in three seconds.
        answer.push_back(article.frame(message::UpdateShop));
    });
    // This push comes without a list, so an announcement reaches the client even if it hasn't
    // asked for one.
    server.push("player", message::UpdateShop, article);
}

// Two rows name no page. They start on the default one and reach the offers by tapping
// "btn_pay.png".
const AnswerChoice kChoices[] = {
    {.name = "APurchaseIsAnsweredBackwards",
     .page = LoadingShopData::create,
     .choose = [](practice::Server& server) { server.choose("PurchaseItem", practice::reversed()); },
     .script = "tap \"购买\" 3\nwait 1\ntap \"购买\"",
     .isRight = [] { return RZ::bag().countOf(30013201) == 2; }},
    {.name = "OtherGoodsWhenTheirTimeIsOver",
     .page = LoadingShopData::create,
     .choose = changeGoodsAfter(3),
     .script = "tap \"黑市\"\nuntil \"240\"\nuntil \"880\""},
    {.name = "AMarketThatTellsItsTimeAgainAfterEachList",
     .page = LoadingShopData::create,
     .choose = tellTimeApart(3600),
     .script = "tap \"黑市\"\nwait 3\ntap \"购买\"\nwait 3",
     .isRight = isMarketArticleBought},
    {.name = "AMarketWhoseListsDontTellTheTime",
     .page = LoadingShopData::create,
     .choose = tellTimeApart(0),
     .script = "tap \"黑市\"\nwait 3\ntap \"购买\"\nwait 3",
     .isRight = isMarketArticleBought},
    {.name = "AMarketThatTellsOfNewGoodsByTheirTimeAlone",
     .page = LoadingShopData::create,
     .choose = changeGoodsAfter(600),
     .script = "tap \"黑市\"\nuntil \"240\"\nserver send player 11434 int32:86400 int32:3 flag:0\nuntil \"880\""},
    {.name = "TheFirstGoodsComeWhileHeTapsToChangeThem",
     .page = LoadingShopData::create,
     .script = "tap \"黑市\"\nuntil \"免费刷新3次\"\npoke \"刷新\"\nwait 1",
     .isRight = [] { return RZ::shop().mysteryFreeRefaushTime == 3; }},
    {.name = "ABonusThatCountsOnce",
     .choose = giveBonusOnce,
     .script = "tap \"btn_pay.png\"\nuntil \"再充值\"\nwait 1\ntap \"充值\" 2\nuntil \"充值成功\"\nwait 1",
     .isRight = [] { return RZ::recharge().payInfoUserDatas.front()->offer.unionDoller == 0; }},
    {.name = "AnArticleThatTheTablesLack",
     .page = LoadingShopData::create,
     .choose = offerUnknownArticle,
     .script = "wait 1",
     .isRight = [] { return !host::findLabel([](const std::string& text) { return text == "0"; }); }},
    {.name = "AnArticleThatComesOnSale",
     .page = LoadingShopData::create,
     .choose =
         [](practice::Server& server) {
             // The ale is taken out of the client's list first. Otherwise the check could find an
             // entry that was there before the message came.
             std::erase_if(RZ::shop().shopItems, [](const auto& offer) { return offer->resIDC == kAle; });
             server.push("player", message::UpdateShop, Fields().byte(1).int32(kAle));
         },
     .script = "until \"黑麦酒\"",
     .isRight =
         [] {
             // The search may find nothing, so the pointer is tested before it is used. The entry
             // must also allow a purchase: one with 0 times left isn't enough.
             const auto* ale = RZ::findByIDC(RZ::shop().shopItems, kAle);
             return ale && ale->allowTimes > 0;
         }},
    {.name = "AnArticleThatIsAnnouncedAfterEachList",
     .page = LoadingShopData::create,
     .choose = announceArticleAfterEachList,
     .script = "wait 3",
     .isRight = [] { return timesShopWasAsked <= 1; }},
    {.name = "AnOfferWithMoreGiftsThanFitIntoARow",
     .choose = offerManyGifts,
     .script = "tap \"btn_pay.png\"\nuntil \"X8\"\nwait 1\ntap \"X8\"\nuntil \"铜钥匙\""},
};

INSTANTIATE_TEST_SUITE_P(Shop, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
