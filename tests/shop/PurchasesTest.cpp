/*
 * Plays purchases in the shop, the black market and the recharge popup against the practice
 * server, with taps and drags like a player's. Most tests open the shop, make the server slow,
 * silent or unwilling with setFault, act, and then compare what the screen shows with the game's
 * data and the server's record. The game's data follows the server only after an answer, so such
 * checks wait with comes, while countOf asks the server directly. Targets are found by their text
 * or picture, and a number picks one of several matches.
 */
#include "Protocol/MysteryShopViewResponse.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Shop.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/shop/Openers.h"
#include "Views/shop/VipBadge.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "host/driver/PictureNames.h"
#include "tests/support/PlayerTest.h"

namespace {

// The server keeps these coins as a stack of items, while the game keeps them in
// RZ::player().unionDoller. The tests compare the two.
constexpr int kAllianceCoins = practice::item::allianceCoin;
// The first id is the item that lands in the bag, the second is the shop's offer of it. Counts go
// by the item, allowances by the offer.
constexpr int kStamina = 30013201, kStaminaOffer = 30020003;

class Purchases : public PlayerTest {
protected:
    // The callback writes to a local variable, so this relies on onServer having run it before it
    // returns.
    int countOf(int item) {
        int count = 0;
        onServer([&](practice::Player& player) { count = player.stack(item).count; });
        return count;
    }
    // Changes the server's record and leaves RZ::player() alone, so a test can make the two
    // disagree.
    void setCount(int item, int count) {
        onServer([&](practice::Player& player) { player.stack(item).count = count; });
    }
    /// Opens the shop. Its third offer, the stamina item, is in sight.
    void openShop() { open(LoadingShopData::create()); }
    // The wait gives the popup time to open. In a popup that is open, the text on the button that
    // buys is the same as in the list.
    void pressThirdOffer() { play("tap \"购买\" 3\nwait 1"); }
};

TEST_F(Purchases, BuyAsManyAsThePlayerHasChosen) {
    openShop();
    const int coins = countOf(kAllianceCoins), before = countOf(kStamina);
    // Read before the purchase, because the game lowers the allowance in this same object later.
    const int allowed = RZ::shop().getShopUserDataById(kStaminaOffer)->allowTimes;
    pressThirdOffer();
    // The amount starts at 1. Three steps up and one down make 1 + 3 - 1 = 3, and at 20 coins each
    // that costs 60.
    play(
        "tap \"number_max.png\"\nwait 0.6\ntap \"number_max.png\"\nwait 0.6\ntap \"number_max.png\"\nwait 0.6\ntap "
        "\"number_1.png\"\nwait 0.6");
    EXPECT_TRUE(shows("60"));
    play("tap \"购买\"");
    EXPECT_TRUE(comes([&] { return RZ::player().unionDoller == coins - 60; }));
    EXPECT_TRUE(comes([&] { return RZ::shop().getShopUserDataById(kStaminaOffer)->allowTimes == allowed - 3; }));
    // Needs no waiting. The game has already heard of the purchase, so the server must have booked
    // it.
    EXPECT_EQ(countOf(kStamina), before + 3);
    play("wait 1");
    EXPECT_TRUE(shows("拥有 " + std::to_string(before + 3)));
    EXPECT_TRUE(shows(std::to_string(coins - 60)));
}

TEST_F(Purchases, ASecondTapOnTheShopButtonOpensNoRecharge) {
    open(LoadingItemData::create());
    // Taken before the first tap, because the later taps must hit the same place whatever is shown
    // there by then.
    const engine::Point button = host::findTarget("btn_shop.png").value();
    // Keeps the shop loading for a second, so that the next tap comes at an awkward moment.
    server().setFault("LoadShopList", practice::Fault::Slow, std::chrono::seconds(1));
    const auto press = [&](int pause) {
        poke(button, pause);
        return log.mention("LoadingPayInfoData");
    };
    // This tap opens the shop, so its result doesn't matter. The second must do nothing, and only
    // the third may open the recharge.
    press(75);
    EXPECT_FALSE(press(60)) << "the second tap opened the recharge, whose button is in the same place";
    EXPECT_TRUE(press(60)) << "the recharge didn't open when he meant it";
}

/// The player taps the button of the next row right after closing a popup. This button only opens a popup, so it takes
/// the tap without a delay.
TEST_F(Purchases, TheNextOfferOpensRightAfterAPopupCloses) {
    openShop();
    // Looked up while the list is alone on the screen. Later the popup has a button with the same
    // text, which would change the numbering.
    const engine::Point next = host::findTarget("购买", 2).value();
    pressThirdOffer();
    ASSERT_TRUE(shows("数量"));
    play("tap \"btn_close.png\"");
    EXPECT_TRUE(comes([] { return !shows("数量"); }));
    run(6);
    poke(next, 0);
    EXPECT_TRUE(comes([] { return shows("数量"); }, 3));
}

TEST_F(Purchases, SoldOutOffersCantBeBoughtButKeepTheirPlace) {
    openShop();
    // The order matters: with 0 no popup opens, and with 1 one opens and stays. The other way
    // round, that popup would still be open in the round with 0.
    for (const int left : {0, 1}) {
        RZ::shop().getShopUserDataById(kStaminaOffer)->allowTimes = left;
        run(5);
        pressThirdOffer();
        EXPECT_EQ(shows("数量"), left > 0);
    }
    openShop();
    ASSERT_TRUE(shows("黑麦酒"));
    constexpr int kEnded = 2;
    // The server withdraws the offer while its row is on the screen. The game must mark the offer
    // and keep it, since the row still shows it.
    server().push("player", message::UpdateShop, practice::Fields().byte(kEnded).int32(kStaminaOffer));
    EXPECT_TRUE(comes([] { return RZ::shop().getShopUserDataById(kStaminaOffer)->isUndercarriage; }));
    // This list carries no offers at all. Even then the open page must keep its rows, or the next
    // one would slide under the finger.
    const practice::Fields listWithoutIt = practice::Fields().byte(0);
    server().push("player", message::LoadShopList, listWithoutIt);
    play("wait 1");
    EXPECT_TRUE(shows("黑麦酒")) << "an offer disappeared from under his finger";
    pressThirdOffer();
    EXPECT_FALSE(shows("数量")) << "it can still be bought";
}

TEST_F(Purchases, AFailedPurchaseShowsItsReasonAfterThePopupHasClosed) {
    openShop();
    // One coin can't pay for an offer that costs 20. It is taken away only now, when the page is
    // already open.
    setCount(kAllianceCoins, 1);
    pressThirdOffer();
    play("tap \"购买\"");
    EXPECT_TRUE(comes("联盟币不够了"));
    play("wait 1\ntap \"充值\"\n");
    EXPECT_TRUE(comes("再充值"));
}

TEST_F(Purchases, ARefusedPurchaseOffersARecharge) {
    openShop();
    server().setFault("PurchaseItem", practice::Fault::Refuse);
    pressThirdOffer();
    play("tap \"购买\"");
    EXPECT_TRUE(comes("充值"));
}

TEST_F(Purchases, ASecondPurchaseWaitsForTheFirst) {
    const int before = countOf(kStamina);
    // Built from its id instead of taken from the shop's list, so the popup can be opened without
    // the shop page.
    const auto offer = RZShopUserData::create();
    offer->initWithIDC(kStaminaOffer);
    server().setFault("PurchaseItem", practice::Fault::Slow);
    openAlone(LoadingBuyItemData::create(offer));
    // Sends the first purchase past the popup. The tap that follows is the second one and comes
    // while the first still waits for its answer.
    buyOffer({kStaminaOffer, 1});
    play("wait 0.1\ntap \"购买\"\nwait 1");
    EXPECT_TRUE(shows("数量")) << "the popup closed as if it had bought something";
    EXPECT_EQ(countOf(kStamina), before + 1);
    server().clearFaults();
    // The long wait lets the slow answer arrive first. After that the same button must work again,
    // which brings the count to before + 2.
    play("wait 4\ntap \"购买\"");
    EXPECT_TRUE(comes([&] { return countOf(kStamina) == before + 2; }));
}

TEST_F(Purchases, TheAmountIsLimitedToWhatARequestCanHold) {
    // 255 is the most that one byte can hold, so 300 is cut to it. An allowance of 5 stays 5, and
    // a negative one leads to 100.
    const struct {
        int allowed;
        const char* most;
    } cases[] = {{300, "255"}, {5, "5"}, {-1, "100"}, {1, "1"}};
    const auto offer = RZShopUserData::create();
    offer->initWithIDC(kStaminaOffer);
    for (const auto& [allowed, most] : cases) {
        offer->allowTimes = allowed;
        openAlone(LoadingBuyItemData::create(offer));
        // If only one can be bought, there is no slider.
        if (host::findTarget("number_ip.png")) play("drag \"number_ip.png\" \"number_max.png\" 0.3\nwait 0.2");
        // Compares the whole label. A search for a part of a text would also find "5" in another
        // number.
        EXPECT_TRUE(host::findLabel([most = most](const std::string& label) { return label == most; })) << allowed;
    }
}

TEST_F(Purchases, TheMysteryShopShowsHowManyItemsAreLeft) {
    // One bargain at a price of 50, with 3 left. It has to be set before the market is opened,
    // because the game loads the goods then.
    onServer([](practice::Player& player) { player.bargains = {{8, {practice::Kind::Item, 30011401, 3}, 50, 3}}; });
    openShop();
    play("tap \"黑市\"");
    ASSERT_TRUE(comes("剩余：3"));
    play("wait 1");
    const int coins = countOf(kAllianceCoins);
    // Kept for later: after the refresh, a different object at the front proves that the goods
    // were replaced.
    const auto first = RZ::shop().mesteryShopItems.front();
    const int left = first->offer.remainNum;
    // The answer is slow, and he taps again.
    server().setFault("MysteryShopBuy", practice::Fault::Slow);
    // Only one of the two taps may count, so one item and one price are taken off below.
    play("tap \"购买\" 1\nwait 0.1\ntap \"购买\" 1");
    EXPECT_TRUE(comes([&] { return first->offer.remainNum == left - 1; }));
    EXPECT_TRUE(comes([&] { return RZ::player().unionDoller == coins - first->offer.price; }));
    server().clearFaults();

    play("wait 1\ntap \"刷新\"");
    EXPECT_TRUE(comes("货换好了"));
    EXPECT_TRUE(comes([&] { return RZ::shop().mesteryShopItems.front() != first; }));
    const int before = countOf(kAllianceCoins);
    // This tap comes so soon after the new goods that it must be ignored. The coins are counted
    // just before it to show that.
    play("wait 0.2\npoke \"购买\" 1\nwait 0.5");
    EXPECT_EQ(countOf(kAllianceCoins), before) << "he has bought new goods before he could see them";
    EXPECT_TRUE(comes("免费刷新2次"));
    // The offer disappears while the player is pressing its button.
    play("wait 1\npress \"购买\" 1");
    // The finger is still down on a button whose item is now gone. The release must cope with the
    // empty list and buy nothing.
    RZ::shop().mesteryShopItems.clear();
    play("wait 0.1\nrelease\nwait 0.5");
    EXPECT_EQ(countOf(kAllianceCoins), before);
}

TEST_F(Purchases, GoodsThatArriveAfterTheTabHasClosedAreIgnored) {
    openShop();
    // The first visit loads the goods, so that the second one has something to show while its
    // answer is still on the way.
    play("tap \"黑市\"\nuntil \"剩余\"\nwait 1\ntap \"商店\" 2\nwait 1");
    server().setFault("MysteryShopView", practice::Fault::Slow);
    play("tap \"黑市\"\nwait 0.5");
    constexpr int kThumb = 7;
    // A point 200 to the left of the button lies on the goods but not on the button. The lookup
    // throws if no goods are shown at this moment.
    const engine::Point goods = host::findTarget("购买", 1).value() - engine::Point{200, 0};
    // Sent by hand, because this finger has to stay down while another one changes the tab. Its
    // number keeps the two touches apart.
    engine::Director::shared().touchDispatcher().touchBegan(kThumb, goods);
    play("tap \"商店\" 2\nwait 3");
    EXPECT_TRUE(shows("黑麦酒"));
    engine::Director::shared().touchDispatcher().touchEnded(kThumb, goods);
}

/// With an outdated count of free refreshes, another refresh would look free but could cost a ticket.
TEST_F(Purchases, TheBlackMarketLoadsLostGoodsAndTheCountOfFreeRefreshesAgain) {
    openShop();
    play("tap \"黑市\"\nuntil \"免费刷新\"\nwait 1");
    const int free = RZ::shop().mysteryFreeRefaushTime.value();
    server().setFault("MysteryShopView", practice::Fault::Silent);
    play("tap \"刷新\"");
    ASSERT_TRUE(comes("没有回音"));
    play("wait 3");
    // MysteryShopView is still silent here, so the lower count must have reached the game by
    // another way. An unknown count would fail too, since an empty optional equals no number.
    EXPECT_EQ(RZ::shop().mysteryFreeRefaushTime, free - 1);
    server().clearFaults();
    EXPECT_TRUE(comes("购买"));
}

/// The name of the picture beside the only label with this text.
std::string pictureBeside(engine::Node& node, const std::string& text) {
    // Searches the tree from the top down. Once the label is among a node's children, the first of
    // these children with a picture gives the answer. The text must match exactly and should occur
    // only once, or an earlier match wins. The result is empty if nothing is found.
    const auto& children = node.getChildren();
    const bool hasText = std::ranges::any_of(children, [&](const auto& child) {
        const auto* label = dynamic_cast<const engine::Label*>(child.get());
        return label && label->getString() == text;
    });
    for (const auto& child : children) {
        const std::string found = hasText ? host::pictureNameOf(*child) : pictureBeside(*child, text);
        if (!found.empty()) return found;
    }
    return "";
}

TEST_F(Purchases, AVipLevelWithoutAPictureShowsThePictureOfALowerLevel) {
    openShop();
    auto& frames = engine::SpriteFrameCache::shared();
    // Lends the picture of level 3 to level 12, which leaves a gap at 11. So 11 must fall back to
    // 10, while 12 and the huge level end at 12, and -1 at 0.
    frames.addSpriteFrame(frames.spriteFrameByName("VIP3.png"), "VIP12.png");
    const std::pair<int, const char*> cases[] = {
        {-1, "VIP0.png"}, {3, "VIP3.png"}, {11, "VIP10.png"}, {12, "VIP12.png"}, {2000000000, "VIP12.png"}};
    for (const auto& [level, frame] : cases) EXPECT_EQ(vipFrame(level), frame);
}

TEST_F(Purchases, MysteryShopPricesShowTheirCurrency) {
    openShop();
    play("tap \"黑市\"");
    ASSERT_TRUE(comes("免费刷新"));
    RZ::MysteryShopViewResponse market;
    // The goods need some time left, or the game would soon ask the server for others and replace
    // them.
    market.remainTime = 60;
    // These are kinds of currency as the response counts them. The second one hides the item id of
    // the same name above.
    constexpr int kGold = 1, kAllianceCoins = 2;
    for (const int currency : {kGold, kAllianceCoins}) {
        // The prices become 7001 and 7002, so each one occurs once on the page and pictureBeside
        // can find its row.
        market.mysteryShopUnits.push_back({.uid = currency,
                                           .type = ThingKind::Item,
                                           .itemID = kStamina,
                                           .count = 1,
                                           .priceType = static_cast<std::uint8_t>(currency),
                                           .price = 7000 + currency});
    }
    RZ::deliver(market);
    run(5);
    engine::Node& scene = *engine::Director::shared().getRunningScene();
    EXPECT_EQ(pictureBeside(scene, "7001"), "ico_g.png");
    EXPECT_EQ(pictureBeside(scene, "7002"), "ico_lmb.png");
}

TEST_F(Purchases, OutdatedMysteryShopItemsAreNotOffered) {
    openShop();
    play("tap \"黑市\"");
    ASSERT_TRUE(comes("免费刷新"));
    // Without goods at the start, the check for an empty list at the end would prove nothing.
    ASSERT_FALSE(RZ::shop().mesteryShopItems.empty());
    server().setFault("MysteryShopView", practice::Fault::Silent);
    // The time runs out almost at once. The game then asks for new goods, gets no answer, and must
    // drop the old ones instead of selling them.
    RZ::shop().mysteryShopRemainTime = 1;
    EXPECT_TRUE(comes("没有回音"));
    play("wait 10");
    EXPECT_TRUE(RZ::shop().mesteryShopItems.empty());
    EXPECT_TRUE(shows("没有回音"));
}

TEST_F(Purchases, TheRefreshButtonShowsNoPriceBeforeItIsKnown) {
    openShop();
    server().setFault("MysteryShopView", practice::Fault::Slow);
    play("tap \"黑市\"\nwait 1");
    EXPECT_TRUE(shows("刷新"));
    // The ticket's name belongs to the price of a refresh, which the game can't know before the
    // slow answer has come.
    EXPECT_FALSE(shows("黑市铜章"));
    EXPECT_TRUE(comes("免费刷新"));
}

TEST_F(Purchases, ARefusedPurchaseInTheMysteryShopDoesntScrollTheList) {
    openShop();
    // Scrolls the list away from its start, since a list that jumps back to the start would
    // otherwise go unnoticed. The last wait lets it come to rest before its place is measured.
    play("tap \"黑市\"\nuntil \"剩余\"\nwait 1\ndrag 200 300 200 420 0.2\nwait 1.5");
    const engine::Point place = host::findTarget("购买", 1).value();
    const auto first = RZ::shop().mesteryShopItems.front();
    server().setFault("MysteryShopBuy", practice::Fault::Refuse);
    play("tap \"购买\" 1");
    // After the refusal the game loads the goods again. The place is worth comparing only once the
    // new objects are there.
    ASSERT_TRUE(comes([&] { return RZ::shop().mesteryShopItems.front() != first; }));
    play("wait 1");
    EXPECT_NEAR(host::findTarget("购买", 1).value().y, place.y, 1);
}

TEST_F(Purchases, MysteryShopItemsCanBeBoughtUntilNewItemsArrive) {
    constexpr int kTaps = 10, kPrice = 5;
    onServer([](practice::Player& player) {
        player.bargains = {{8, {practice::Kind::Item, 30011401, 3}, kPrice, 99}};
    });
    // Both answers end with the remaining time, the count of free refreshes, and a flag.
    const auto tellTime = [](int seconds) {
        for (const char* request : {"MysteryShopView", "MysteryShopRemainTime"}) {
            server().choose(request, [seconds](practice::Session&, practice::Messages& answer) {
                // The time takes 4 bytes, the count 4 and the flag 1, so the time begins 9 bytes
                // before the end. The new value has 4 bytes too, so nothing after it moves.
                answer.back().replace(answer.back().size() - 9, 4, practice::Fields().int32(seconds).bytes());
            });
            server().setFault(request, practice::Fault::Slow, std::chrono::milliseconds(300));
        }
    };
    // With no time left, the goods count as outdated from the start. The ten taps must still buy,
    // for 10 * 5 = 50 coins in all.
    tellTime(0);
    openShop();
    play("tap \"黑市\"\nuntil \"剩余\"\nwait 1");
    const int coins = countOf(kAllianceCoins);
    for (int i = 0; i < kTaps; ++i) play("tap \"购买\" 1\nwait 1");
    EXPECT_EQ(countOf(kAllianceCoins), coins - kTaps * kPrice);

    // The new price is a mark: it can appear on the page only if the game has loaded the goods
    // again.
    onServer([](practice::Player& player) { player.bargains.front().price = 777; });
    tellTime(600);
    EXPECT_TRUE(comes([] { return shows("777"); }, 3)) << "the new items weren't loaded";
}

TEST_F(Purchases, ScrollingBuysNothing) {
    constexpr int kDrags = 250;
    const int coins = countOf(kAllianceCoins);
    // The fixed seed repeats the same drags in each run, so a failure can be reproduced.
    std::mt19937 dice(7);
    const auto between = [&](int low, int high) { return std::uniform_int_distribution(low, high)(dice); };
    int recharged = 0;
    onServer([&](practice::Player& player) { recharged = player.recharged; });
    const auto scroll = [&] {
        const int column = static_cast<int>(host::findTarget("btn_bg.png", 1).value().x);
        const auto across = [&] { return std::to_string(column + between(-80, 80)); };
        for (int i = 0; i < kDrags; ++i) {
            // Most drags begin on a button.
            const int from = between(100, 740), to = between(100, 740);
            // Such a short drag could pass for a tap, and a tap may open something.
            if (std::abs(from - to) < 8) continue;
            const std::string drag =
                "drag " + across() + " " + std::to_string(from) + " " + across() + " " + std::to_string(to) + " 0.08";
            play(drag);
            // A failure here leaves only the lambda, so the other pages are still tried.
            ASSERT_FALSE(LoadingLayer::getIsLoading()) << "something opens after " << drag;
        }
        play("wait 1");
    };
    openShop();
    scroll();
    play("tap \"黑市\"");
    ASSERT_TRUE(comes("免费刷新3次"));
    play("wait 1");
    scroll();
    // The count is still 3, so no drag has pressed the refresh button.
    EXPECT_TRUE(shows("免费刷新3次"));
    open(LoadingItemData::create());
    scroll();
    openAlone(LoadingPayInfoData::create());
    ASSERT_TRUE(comes("再充值"));
    play("wait 1");
    scroll();
    EXPECT_EQ(countOf(kAllianceCoins), coins);
    onServer([&](practice::Player& player) { EXPECT_EQ(player.recharged, recharged); });
}

}  // namespace
