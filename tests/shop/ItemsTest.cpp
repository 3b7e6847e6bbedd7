/*
 * Plays the item popups, the bag and the warehouse by script, then compares the client's data or
 * the texts on the screen with values noted earlier. The tests set counts, health and energy
 * straight in the client's data, some before a popup opens and some while it is open, to see
 * whether it follows. Since an answer takes time, many results are awaited with comes(), while
 * shows() looks at the screen as it is.
 */
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Warehouse.h"
#include "Views/shop/Openers.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

#include <limits>

namespace {

class Items : public PlayerTest {
protected:
    static RZItemUserData* item(int id) { return RZ::bag().getItemUserDataById(id); }
    // A card with no health left isn't counted, and healing takes a card out of the count only
    // when nothing is missing any more. A test that expects "hurt - 1" therefore expects a full
    // recovery.
    static auto countHurt() {
        return std::ranges::count_if(RZ::player().cardUserDatas,
                                     [](const auto& card) { return card->currentHP > 0 && card->getDiffHP() > 0; });
    }
    void use(int id) {
        openAlone(LoadingUseItemData::create(item(id)));
        play("tap \"使用\"");
    }
};

TEST_F(Items, SoupHealsTheChosenCards) {
    constexpr int kSoup = 30013101;
    const int before = item(kSoup)->count;
    openAlone(LoadingUseItemData::create(item(kSoup)));
    const auto hurt = countHurt();
    // While no target is chosen, the soup can't be used.
    play("tap \"hero_elf.png\"\nwait 0.6\ntap \"使用\"\nwait 0.8");
    EXPECT_TRUE(shows("请先选择目标"));
    // The second card to be healed is on the next page.
    play(
        "wait 1.5\ntap \"hero_elf.png\"\nwait 0.6\ntap \"arrow_r2.png\"\nwait 0.6\ntap \"hero_elf.png\"\nwait 0.6\ntap "
        "\"使用\"");
    // One tap serves both chosen cards, and each costs a soup: of 5 soups, 3 must be left.
    EXPECT_TRUE(comes([&] { return item(kSoup)->count == before - 2; }));
    EXPECT_TRUE(comes([&] { return countHurt() == hurt - 2; }));
}

TEST_F(Items, CardsThatAreWellGetNoSoup) {
    constexpr int kSoup = 30013101;
    const auto hurt = countHurt();
    // The delay has to be set before the first soup is used. Otherwise its answer could arrive
    // before the second popup opens, and the case would not occur.
    server().setFault("UseItem", practice::Fault::Slow, std::chrono::seconds(2));
    // The popup for the second soup is opened before the first soup has taken effect.
    use(kSoup);
    openAlone(LoadingUseItemData::create(item(kSoup)));
    EXPECT_TRUE(comes([&] { return countHurt() == hurt - 1; }));
    // The second popup was opened while the first card was still wounded. If it stuck to that
    // card, the soup would go to someone who is well, and the count would stay at hurt - 1.
    play("wait 1\ntap \"使用\"");
    EXPECT_TRUE(comes([&] { return countHurt() == hurt - 2; }));
}

TEST_F(Items, BuyingLeadsToTheShopEvenIfTheItemHasCome) {
    constexpr int kSoup = 30013101;
    item(kSoup)->count = 0;
    openAlone(LoadingUseItemData::create(item(kSoup), [](auto&) { ADD_FAILURE() << "the item was used"; }));
    // The popup opened with a count of 0 and so offers to buy. The count rises just before the
    // tap, which must still lead to the shop; the callback fails the test if the item is used
    // instead.
    item(kSoup)->count = 1;
    play("wait 0.1\ntap \"购买\"");
    EXPECT_TRUE(comes("今日还可购买"));
}

TEST_F(Items, ADrinkRestoresStamina) {
    constexpr int kAle = 30013201;
    const int before = RZ::player().act;
    use(kAle);
    EXPECT_TRUE(comes([&] { return RZ::player().act == before + 50; }));
}

TEST_F(Items, AnEnergyItemCantBeUsedWhileTheEnergyIsFull) {
    RZ::player().energy = RZ::player().energyMax - 1;
    openAlone(LoadingUseItemData::create(item(30013301)));
    ++RZ::player().energy;
    play("wait 0.5\ntap \"使用\"\nwait 1");
    EXPECT_TRUE(shows("使用")) << "the item was used, though the energy was full";
    // The same tap in the same popup now works, which shows that the first one was turned down
    // because of the energy and not because the button was dead.
    --RZ::player().energy;
    play("wait 0.5\ntap \"使用\"\nwait 1");
    EXPECT_FALSE(shows("使用"));
}

TEST_F(Items, UselessItemsAreNotUsedUp) {
    // Each case needs its obstacle: full energy for the energy item, no keys for the box, and full
    // health for the items meant for cards. They don't get in each other's way, so they are set up
    // once for the whole loop.
    RZ::player().energy = RZ::player().energyMax;
    item(30015101)->count = 0;
    for (const auto& card : RZ::player().cardUserDatas) card->currentHP = card->HP;
    const struct {
        int id;
        const char* reason;
    } cases[] = {
        {30013101, "没有需要它的人"}, {30013401, "没有需要它的人"}, {30013301, "精力"}, {30015001, "铜钥匙数量不足"}};
    for (const auto& [id, reason] : cases) {
        use(id);
        play("wait 1");
        EXPECT_TRUE(shows(reason)) << id;
        EXPECT_TRUE(shows("使用")) << "the popup has closed after " << id;
    }
}

TEST_F(Items, MissingEnergyItemsCanBeBought) {
    constexpr int kLargeDrum = 30013302;
    item(kLargeDrum)->count = 0;
    openAlone(LoadingTwoItemData::create());
    const int before = RZ::player().energy;
    play("tap \"使用\"");
    EXPECT_TRUE(comes([&] { return RZ::player().energy == before + 1; }));
    play("wait 1\ntap \"购买\"");
    EXPECT_TRUE(comes("今日还可购买"));
    play("wait 1\ntap \"btn_return.png\"\nwait 1");
    // The popup is still open. Its button must change by itself when the count rises from 0 to 1.
    item(kLargeDrum)->count = 1;
    play("wait 0.1");
    EXPECT_FALSE(shows("购买"));
}

TEST_F(Items, ARemarkInTheDescriptionHasItsOwnLine) {
    constexpr int kAle = 30013201, kAleInShop = 30020003;
    const auto offer = RZShopUserData::create();
    offer->initWithIDC(kAleInShop);
    const engine::Ref<LoadingData> popups[] = {LoadingUseItemData::create(item(kAle)),
                                               LoadingItemInfoData::create(item(kAle)),
                                               LoadingBuyItemData::create(offer)};
    for (const auto& popup : popups) {
        openAlone(popup);
        EXPECT_TRUE(shows("恢复50点行动力。\n腿软，路照走。")) << popup->plan.name;
    }
}

TEST_F(Items, BoxesAreOpenedFromTheBag) {
    constexpr int kRustyKey = 30015101;
    const int keys = item(kRustyKey)->count;
    open(LoadingItemData::create());
    // The newest items are at the top of the bag. These are the boxes, and the third box has a lock.
    play("tap \"使用\" 3\nwait 1\ntap \"使用\"");
    // First a banner shows, then the popup with the box's content.
    EXPECT_TRUE(comes("灯芯 X 1"));
    EXPECT_EQ(item(kRustyKey)->count, keys - 1);
    // The counts drop to 0 while the bag stays open, so its rows can still be tapped. The tap must
    // lead to the text that he owns 0, and not to a popup with a close button.
    for (const auto& each : RZ::bag().getItemDatas()) each->count = 0;
    play("wait 1\ntap \"确定\"\nwait 1\ntap \"使用\" 1\nwait 1");
    EXPECT_TRUE(shows("拥有 0"));
    EXPECT_FALSE(host::findTarget("btn_close.png")) << "he is asked to use what he doesn't have";
}

TEST_F(Items, CanBeTakenOutOfTheWarehouse) {
    open(LoadingStorageData::create());
    play("tap \"仓库\" 2\nwait 1");
    // The rest relies on three wares: the third is taken out, two remain, and the last tap takes
    // those.
    ASSERT_EQ(RZ::warehouse().warehouseItems.size(), 3u);
    open(LoadingStorageData::create());
    EXPECT_EQ(RZ::warehouse().getNewItemCount(), 0) << "items count as new, though he has seen them";
    play("tap \"仓库\" 2\nwait 1");
    const int coins = RZ::player().coin;
    play("tap \"取出\" 3");  // the last one, which is gold
    EXPECT_TRUE(comes([&] { return RZ::player().coin == coins + 3000; }));
    EXPECT_EQ(RZ::warehouse().warehouseItems.size(), 2u);
    EXPECT_EQ(RZ::warehouse().getNewItemCount(), 0) << "the remaining items count as new again";
    play("wait 1\ntap \"全部取出\"");
    EXPECT_TRUE(comes("这里什么也没有"));
    EXPECT_NEAR(host::findTarget("items_line.png")->y, host::findTarget("全部取出")->y, 50)
        << "the empty page still shows the line of a row";
}

TEST_F(Items, LargeCountsArentCoveredByOtherThings) {
    constexpr int kMost = std::numeric_limits<int>::max(), kBox = 30015001;
    // Tests two points at half height, one unit inside each end of the number, against the boxes
    // of its siblings. A label from x = 100 to 180 and y = 40 to 60 is tested at (101, 50) and
    // (179, 50). A label that isn't found counts as covered, so a missing number fails the test
    // too.
    const auto isCovered = [](const std::string& number) {
        const auto isIt = [&](const engine::Label& label) { return label.getString() == number; };
        const auto* label = findNode<engine::Label>(*engine::Director::shared().getRunningScene(), isIt);
        if (!label) return true;
        const engine::Rect box = label->getBoundingBox();
        const float y = (box.minY() + box.maxY()) / 2;
        return std::ranges::any_of(label->getParent()->getChildren(), [&](const auto& other) {
            const engine::Rect place = other->getBoundingBox();
            return other.get() != label && (place.contains({box.minX() + 1, y}) || place.contains({box.maxX() - 1, y}));
        });
    };
    open(LoadingStorageData::create());
    RZ::warehouse().warehouseItems.front()->count = kMost;
    play("tap \"仓库\" 2\nwait 1");
    EXPECT_FALSE(isCovered("x 2147483647"));

    item(kBox)->count = kMost;
    openAlone(LoadingUseItemData::create(item(kBox)));
    EXPECT_FALSE(isCovered("2147483647"));
    EXPECT_FALSE(isCovered("2147483646"));
}

TEST_F(Items, ADrinkIsOfferedWhenStaminaIsMissing) {
    constexpr int kAle = 30013201, kStage = 22010103;
    RZ::player().act = 3;
    openAlone(LoadingLackPhysicalPowerData::create(kStage));
    EXPECT_TRUE(shows("需要8点行动力"));
    play("tap \"使用\"\nwait 1\ntap \"使用\"");
    EXPECT_TRUE(comes([&] { return RZ::player().act > 3; }));
    EXPECT_TRUE(comes("行动力恢复了")) << "the dialog closed without telling that the stamina has recovered";

    // Without a drink, the dialog offers to buy one. The purchase alone must make its text
    // disappear.
    item(kAle)->count = 0;
    openAlone(LoadingLackPhysicalPowerData::create(kStage));
    play("tap \"购买\"\nwait 1\ntap \"购买\"");
    EXPECT_TRUE(comes([&] { return item(kAle)->count > 0; }));
    play("wait 1");
    EXPECT_FALSE(shows("需要8点行动力"));
}

}  // namespace
