/*
 * Checks the shop, the black market, recharges, the bag and the popups that offer to use or buy an
 * item. Counts, daily purchases and tickets are set on the server's player, and the page has to
 * work out from them what is left. Offers and items have separate ids: boughtToday is keyed by the
 * offer, stack by the item. Where a purchase is made, the result is read back from the server.
 */
#include "Data/RZDataCache.h"
#include "UserData/Bag.h"
#include "UserData/RZItemUserData.h"
#include "Views/arena/Openers.h"
#include "Views/shop/Openers.h"
#include "tests/facts/FactsTest.h"

namespace {

using practice::Kind, practice::Player;

// Scripts that end with kMost are joined as std::string, because two plain literals can't be added
// with +.
constexpr int kGoldenWick = 30013602, kBeer = 30013201;
/// Chooses as many pieces of an offer as the player may buy.
constexpr auto kMost = "until \"数量\"\nwait 1\ndrag \"number_ip.png\" \"number_max.png\" 0.3";

// Shows a gain as the count before and after it, 12 and 19 with an arrow between them, not as the
// difference of 7.
LoadingData* openGain() {
    const auto item = RZItemUserData::create();
    item->initWithIDC(kGoldenWick);
    item->firstCount = 12;
    item->changedCount = 19;
    return LoadingItemInfoData::create(item, kItemInfoItem);
}

const Fact kFacts[] = {
    {.name = "Wares",
     .told =
         [](Player& player) {
             // Ten pieces may be bought in a day, so 3 bought leave 7. The same limit gives the 3
             // beers and 4 knight's orders further down.
             player.boughtToday[30020002] = 3;
             player.stack(kGoldenWick).count = 41;
         },
     .page = LoadingShopData::create,
     .shows = {"280|item7001.png", "拥有 41", "今日还可购买7次"}},
    {.name = "HowManyToBuy",
     .page = LoadingShopData::create,
     .script = "tap \"购买\" 2\nwait 1\ntap \"number_max.png\"",
     .shows = {"数量:|2", "560|item7001.png"}},
    {.name = "SeveralWaresAtOnce",
     .page = LoadingShopData::create,
     .script = "tap \"购买\" 2\nwait 1\ntap \"number_max.png\"\ntap \"购买\"",
     .isDone =
         [](const Player& player) {
             // Uses find because the player is const, and because the offer has no entry before
             // its first purchase. The test may ask before the server has handled the tap.
             const auto bought = player.boughtToday.find(30020002);
             return bought != player.boughtToday.end() && bought->second == 2;
         }},
    {.name = "Bargains",
     .told =
         [](Player& player) {
             // One bargain of 4 pieces for 240, with 3 left. The three numbers differ from the 2
             // free rounds, which have a text of their own.
             player.bargains = {{8, {Kind::Item, kGoldenWick, 4}, 240, 3}};
             player.freeBargainRounds = 2;
         },
     .page = LoadingShopData::create,
     .script = "tap \"黑市\"",
     .shows = {"ico_lmb.png|240|剩余：3", "x 4", "免费刷新2次"}},
    {.name = "OtherBargainsForTickets",
     .told =
         [](Player& player) {
             // The page offers tickets in place of free rounds, so no free round may be left.
             player.freeBargainRounds = 0;
             player.stack(30018908).count = 6;
         },
     .page = LoadingShopData::create,
     .script = "tap \"黑市\"",
     .shows = {"黑市铜章6枚"}},
    {.name = "Recharges",
     .told = [](Player& player) { player.recharged = 61; },
     .popup = LoadingPayInfoData::create,
     .shows = {"pay_money.png|30|=|item7001.png|300|item7001.png|30", "再充值37￥，您就可成为|VIP4.png"}},
    {.name = "ARecharge",
     .popup = LoadingPayInfoData::create,
     .script = "payments paid\ntap \"充值\" 3\nuntil \"充值成功\"",
     .shows = {"ico_lmb.png|300", "ico_lmb.png|30"}},
    {.name = "Bag",
     .told = [](Player& player) { player.stack(30015003).count = 7; },
     .page = LoadingItemData::create,
     .shows = {"拥有 7"}},
    {.name = "Warehouse",
     .told =
         [](Player& player) {
             // The warehouse keeps wares apart from the bag, so this doesn't touch the player's
             // stack of the same item.
             player.warehouse = {{"ware", {Kind::Item, kGoldenWick, 6}, {}}};
         },
     .page = LoadingStorageData::create,
     .script = "tap \"btn_blue_bg.png\"",
     .shows = {"item_numico.png|x 6"}},
    {.name = "AnItemGained", .popup = openGain, .shows = {"item_numico.png|12|item_numarrow.png|19"}},
    {.name = "EnergyTickets",
     .told =
         [](Player& player) {
             player.energy = 7;
             player.stack(30013301).count = 5;
             player.stack(30013302).count = 8;
         },
     .popup = LoadingTwoItemData::create,
     .shows = {"7/12", "5", "8"}},
    {.name = "TooTiredForAStage",
     .told = [](Player& player) { player.stamina = 3; },
     .popup = [] { return LoadingLackPhysicalPowerData::create(22010203); },
     .shows = {"进入关卡需要9点行动力，你还有3点。喝一杯黑麦酒吗？", "使用"}},
    {.name = "BeersLeftToday",
     .told =
         [](Player& player) {
             // Without a beer the popup offers to buy one instead of using it, and the script
             // needs that button. The 7 bought today leave 3, even when the slider is dragged to
             // its end.
             player.stack(kBeer).count = 0;
             player.boughtToday[30020003] = 7;
         },
     .popup = [] { return LoadingLackPhysicalPowerData::create(22010203); },
     .script = std::string("tap \"购买\"\n") + kMost,
     .shows = {"数量:|3"}},
    {.name = "KnightsOrdersLeftToday",
     .told =
         [](Player& player) {
             // Both must be 0: a challenge left would start the fight, and an order in the bag
             // would be used, so the offer to buy wouldn't come.
             player.season.challenges = 0;
             player.stack(30013501).count = 0;
             player.boughtToday[30020004] = 6;
         },
     .page = LoadingRankListData::create,
     .script = std::string("tap \"挑战\" 2\nuntil \"购买骑士令\"\nwait 1\ntap \"确定\"\n") + kMost,
     .shows = {"数量:|4"}},
    {.name = "SomethingToDrink",
     .told =
         [](Player& player) {
             player.stamina = 71;
             // The popup shows what one drink would leave, 6 and then 5, before anything is used.
             // The item itself is looked up in the client's bag, so the lambda must run after the
             // login.
             player.stack(kBeer).count = 6;
         },
     .popup = [] { return LoadingUseItemData::create(RZ::bag().getItemUserDataById(kBeer)); },
     .shows = {"71/120", "6|item_numarrow.png|5"}},
    {.name = "VipLevels",
     .told = [](Player& player) { player.recharged = 61; },
     .page = LoadingVipShowData::create,
     .shows = {"再充值37￥，您就可成为|VIP4.png"}},
};

INSTANTIATE_TEST_SUITE_P(Shop, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
