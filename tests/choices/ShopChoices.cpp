#include "UserData/Bag.h"
#include "UserData/Shop.h"
#include "Views/shop/Openers.h"
#include "sample/server/wire/Fields.h"
#include "tests/choices/ChoicesTest.h"

#include <utility>

namespace {

using practice::Fields;

constexpr int kAle = 30020003;

/// The black market's message with a single article. The article has the id 7 and is for sale for `seconds`.
practice::Messages marketMessage(int item, int price, int seconds) {
    const auto thing = [&](Fields& out, int number) {
        constexpr int kItem = 2, kAllianceCoins = 2;
        out.int32(number).byte(kItem).int32(item).int32(1).byte(kAllianceCoins).int32(price).int32(1);
    };
    return {Fields().blocks32(std::vector{7}, thing).int32(seconds).int32(3).flag(false).frame(11428)};
}

void changeGoodsSoon(practice::Server& server) {
    constexpr int kGoldenWick = 30013602, kLamp = 30013401, kDay = 86400;
    server.choose("MysteryShopView", [isFirst = true](practice::Session&, practice::Messages& answer) mutable {
        answer = std::exchange(isFirst, false) ? marketMessage(kGoldenWick, 240, 3) : marketMessage(kLamp, 880, kDay);
    });
}

void offerManyGifts(practice::Server& server) {
    const auto offer = [](Fields& out, int id) {
        const char* const gifts =
            "2,30013601,2;2,30013602,3;2,30013101,4;2,30013201,5;2,30013301,6;2,30013401,7;"
            "2,30015001,8";
        out.int32(id).int32(0).text(gifts).int32(0).text("");
    };
    server.choose("LoadPayList",
                  practice::instead(11702, Fields().blocks8(std::vector{1}, offer).flag(false).int32(6)));
}

const ServerChoice kChoices[] = {
    {.name = "APurchaseIsAnsweredBackwards",
     .page = LoadingShopData::create,
     .choose = [](practice::Server& server) { server.choose("PurchaseItem", practice::reversed()); },
     .script = "tap \"购买\" 3\nwait 1\ntap \"购买\"",
     .isRight = [] { return RZ::bag().countOf(30013201) == 2; }},
    {.name = "OtherGoodsWhenTheirTimeIsOver",
     .page = LoadingShopData::create,
     .choose = changeGoodsSoon,
     .script = "tap \"黑市\"\nuntil \"240\"\nuntil \"880\""},
    {.name = "AnArticleThatComesOnSale",
     .page = LoadingShopData::create,
     .choose =
         [](practice::Server& server) {
             std::erase_if(RZ::shop().shopItems, [](const auto& offer) { return offer->resIDC == kAle; });
             server.push("player", 11426, Fields().byte(1).int32(kAle));
         },
     .script = "until \"黑麦酒\"",
     .isRight = [] { return RZ::shop().getShopUserDataById(kAle)->allowTimes > 0; }},
    {.name = "AnOfferWithMoreGiftsThanFitIntoARow",
     .choose = offerManyGifts,
     .script = "tap \"btn_pay.png\"\nuntil \"X8\"\nwait 1\ntap \"X8\"\nuntil \"铜钥匙\""},
};

INSTANTIATE_TEST_SUITE_P(Shop, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
