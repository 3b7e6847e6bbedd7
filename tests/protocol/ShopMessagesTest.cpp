/*
 * Feeds hand-built answers of the shop, the mystery shop and recharging to their parsers and
 * compares the fields. The width of a list's count depends on the message: one byte for the shop
 * and pay lists, 32 bits for the mystery shop. The answer to a purchase has one layout for success
 * and another for failure.
 */
#include "Protocol/LoadPayListResponse.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/MysteryShopBuyResponse.h"
#include "Protocol/MysteryShopReflashResponse.h"
#include "Protocol/MysteryShopRemainTimeResponse.h"
#include "Protocol/MysteryShopViewResponse.h"
#include "Protocol/PayItemResponse.h"
#include "Protocol/PayResultResponse.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "Protocol/UpdateVipLevelResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(ShopMessages, ShopResponsesAreParsed) {
    const auto shop = read<LoadShopListResponse>(u8(2) + unit(i32(1) + i32(2)) + unit(i32(3) + i32(4)));
    // The second entry is checked because it comes out right only if the first was read to its
    // end.
    EXPECT_EQ(std::tie(shop.ShopUnitss[1].shopId, shop.ShopUnitss[1].buyTimes), std::tuple(3, 4));
    const auto bought = read<PurchaseItemResponse>(u8(1) + i32(3) + i32(5));
    EXPECT_EQ(std::tie(bought.shopId, bought.buyTimes), std::tuple(3, 5));
    // After a leading 0, an error block takes the place of shopId and buyTimes.
    EXPECT_EQ(read<PurchaseItemResponse>(u8(0) + error(42)).errorUnit.errorID, 42);
    const auto update = read<UpdateShopResponse>(u8(1) + i32(3));
    EXPECT_EQ(std::tie(update.updateType, update.shopId), std::tuple(1, 3));
}

TEST(ShopMessages, MysteryShopResponsesAreParsed) {
    // The one-byte fields type and priceType stand among 32-bit ones, so reading either with the
    // wrong width would spoil the fields after it.
    const std::string entry = unit(i32(1) + u8(2) + i32(30) + i32(4) + u8(1) + i32(50) + i32(6));
    const auto shop = read<MysteryShopViewResponse>(i32(1) + entry + i32(90) + i32(2) + u8(1));
    const MysteryShopUnit& read1 = shop.mysteryShopUnits[0];
    EXPECT_EQ(std::tie(read1.uid, read1.type, read1.itemID, read1.count, read1.priceType, read1.price, read1.remainNum),
              std::tuple(1, 2, 30, 4, 1, 50, 6));
    EXPECT_EQ(std::tie(shop.remainTime, shop.freeReflashCount, shop.isShowFreeLimit), std::tuple(90, 2, true));
    // A count of -1 means an empty list. No entry follows, and the 90 right after the count must
    // arrive as remainTime.
    EXPECT_EQ(read<MysteryShopViewResponse>(i32(-1) + i32(90) + i32(2) + u8(1)).remainTime, 90);

    const auto bought = read<MysteryShopBuyResponse>(u8(1) + i32(1) + i32(5));
    EXPECT_EQ(std::tie(bought.uid, bought.remainNum), std::tuple(1, 5));
    EXPECT_TRUE(read<MysteryShopReflashResponse>(u8(1)).isSuccess);
    const auto time = read<MysteryShopRemainTimeResponse>(i32(90) + i32(2) + u8(1));
    EXPECT_EQ(std::tie(time.remainTime, time.freeReflashCount, time.isShowFreeLimit), std::tuple(90, 2, true));
}

TEST(ShopMessages, RechargeResponsesAreParsed) {
    // The items are a single text on the wire, and the parser hands "2,30,4" on without splitting
    // it.
    const std::string entry = unit(i32(1) + i32(60) + str("2,30,4") + i32(90) + str("about"));
    const auto list = read<LoadPayListResponse>(u8(1) + entry + u8(1) + i32(7));
    const PayUnit& pay = list.payUnits[0];
    EXPECT_EQ(std::tie(pay.payId, pay.unionDoller, pay.items, pay.endTime, pay.description),
              std::tuple(1, 60, "2,30,4", 90, "about"));
    EXPECT_EQ(std::tie(list.isFirst, list.rmb), std::tuple(true, 7));

    const auto order = read<PayItemResponse>(str("x") + i32(1) + i32(2));
    EXPECT_EQ(std::tie(order.text, order.first, order.second), std::tuple("x", 1, 2));
    // The byte has to be read as unsigned: as a signed one, 200 would become 200 - 256 = -56.
    EXPECT_EQ(read<PayResultResponse>(u8(1) + u8(200)).itemID, 200);
    const auto vip = read<UpdateVipLevelResponse>(i32(3) + i32(7));
    EXPECT_EQ(std::tie(vip.vip, vip.rmb), std::tuple(3, 7));
}
