/*
 * Checks how bare ids in messages and tables become things with a name, a picture and a count. The
 * bag, the warehouse, shops and awards all refer to the same few rows, which the fixture writes
 * before each test, and a test adds the tables that it needs itself. Lists of rewards are compared
 * as one short text, so their order counts as well. Unknown ids, incomplete texts and messages
 * that are cut short must give empty or shorter results.
 */
#include "Protocol/AllianceRankAwardOnceUnit.h"
#include "Protocol/LevelAwardViewResponse.h"
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadGameWarehouseDataResponse.h"
#include "UserData/RZActivityUserData.h"
#include "UserData/RZArenaAwardsOnceUserData.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZLevelAwardsUserData.h"
#include "UserData/RZLoginAwardUserData.h"
#include "UserData/RZMysteryShopUserData.h"
#include "UserData/RZPayInfoUserData.h"
#include "UserData/RZShopUserData.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

class CardsAndItems : public testing::Test {
protected:
    void SetUp() override {
        tables_.write("CardPropInfo", "FID Name ResName Quality Rank RankLimit\n12010001 芬恩 hero.png 3 2 5\n");
        // Rows 31 and 32 both refer to the card, but differ in their subtype. Only 31, with
        // subtype 3, borrows the card's picture and rarity.
        tables_.write("ItemInfo",
                      "FID Name IconName ItemType ItemSubType ShardCardID ItemDesc\n"
                      "30 金币 coin.png 4 0 0 亮晶晶\n"
                      "31 芬恩碎片 hero.png 8 3 12010001 一角\n"
                      "32 钥匙碎片 key.png 8 2 12010001 一角\n");
    }

    Tables tables_;
};

// Works for any record with a name and a count. Each entry ends with a space, also the last one,
// so the expected texts do too.
template <class T>
std::string describe(const RZ::Records<T>& rewards) {
    std::string text;
    for (const auto& reward : rewards) text += reward->name + "*" + std::to_string(reward->count) + " ";
    return text;
}

}  // namespace

TEST_F(CardsAndItems, GetNamesAndPicturesFromTheTables) {
    // The highest rank is 5 from RankLimit and not 2 from Rank. Id 99 has no row in the tables,
    // and gives a ware with empty values instead of an error.
    const struct {
        int type, id;
        const char *name, *icon, *rarity;
        int icoType, rankMax;
    } cases[] = {
        {1, 12010001, "芬恩", "iphone/ico/hero.png", "rarity_rare.png", 1, 5},
        {2, 30, "金币", "coin.png", "", 2, 0},
        {2, 31, "芬恩碎片", "iphone/ico/hero.png", "rarity_rare.png", 1, 5},
        {2, 32, "钥匙碎片", "key.png", "", 2, 0},
        {3, 31, "芬恩碎片", "hero.png", "", 2, 0},  // any other type shows a fragment as an ordinary item
        {2, 99, "", "", "", 0, 0},
    };
    for (const auto& expected : cases) {
        const auto ware = RZWareUserData::createWithCount(expected.type, expected.id, 3);
        EXPECT_EQ(ware->name, expected.name) << expected.id;
        EXPECT_EQ(ware->resName, expected.icon) << expected.id;
        EXPECT_EQ(ware->raritypng, expected.rarity) << expected.id;
        EXPECT_EQ(ware->icoType, expected.icoType) << expected.id;
        EXPECT_EQ(ware->rankMax, expected.rankMax) << expected.id;
        // A fragment looks like its card but has no card data, so callers have to expect null for
        // anything but type 1.
        EXPECT_EQ(ware->getCardCfgdata() != nullptr, expected.type == 1) << expected.id;
    }
}

TEST_F(CardsAndItems, FillTheBagAndTheWarehouse) {
    RZ::LoadGameContainerDataResponse bag;
    bag.itemUnits = {{.guid = "a", .cfgID = 30, .count = 5}, {.guid = "b", .cfgID = 31, .count = 1}};
    const auto items = RZItemUserData::putDatasWithMessage(bag);
    EXPECT_EQ(describe(items), "金币*5 芬恩碎片*1 ");
    EXPECT_EQ(items[1]->guid, "b");
    EXPECT_TRUE(items[0]->getIsCurrrency());
    EXPECT_EQ(items[0]->getDescription(), "亮晶晶");

    RZ::LoadGameWarehouseDataResponse response;
    // The type decides which table the id belongs to: 1 means a card and 2 an item.
    response.itemUnits = {{.guid = "c", .cfgID = 12010001, .type = 1, .count = 1},
                          {.cfgID = 30, .type = 2, .count = 9}};
    const auto warehouse = RZ::makeRecords<RZWareUserData>(response.itemUnits);
    EXPECT_EQ(describe(warehouse), "芬恩*1 金币*9 ");
    EXPECT_EQ(warehouse[0]->guid, "c");
}

TEST_F(CardsAndItems, AreParsedFromTheTextsOfRewards) {
    // An entry is type, id and count. "2,30" lacks the count, and the empty entry and "x" lack
    // even more, so these are skipped without losing the valid ones around them.
    EXPECT_EQ(describe(readRewards("1,12010001,1;2,30;2,30,5;;x")), "芬恩*1 金币*5 ");
    EXPECT_EQ(describe(readRewards("")), "");
}

TEST_F(CardsAndItems, AreNamedInShopOffers) {
    // The column Showoder gives the order 2, 3, 1. Offer 3 sells the unknown item 99, so its name
    // is empty and adds nothing to the joined text.
    tables_.write("ShopInfo", "FID Showoder ItemID\n1 3 30\n2 1 31\n3 2 99\n");
    tables_.write("PayInfo", "FID Money Point\n6 600 60\n");
    RZ::Records<RZShopUserData> shop;
    for (const int id : {1, 2, 3}) {
        shop.push_back(RZShopUserData::create());
        shop.back()->initWithIDC(id);
    }
    RZ::sortInVector(shop, &RZShopUserData::sortOrderComp);
    EXPECT_EQ(shop[0]->name + shop[1]->name + shop[2]->name, "芬恩碎片金币");

    const auto goods = RZMysteryShopUserData::create();
    goods->putDataWithUnit({.uid = 8, .type = 1, .itemID = 12010001, .count = 2, .price = 50});
    EXPECT_EQ(goods->wareData->name, "芬恩");
    EXPECT_EQ(goods->wareData->count, 2);

    const auto pay = RZPayInfoUserData::create();
    // The second call must replace the extra items. Otherwise 金币*5 would be listed twice.
    for (int i = 0; i < 2; ++i) pay->putDataWithUnit({.payId = 6, .unionDoller = 10, .items = "2,30,5;"});
    // 60 points come from the table and 10 from the offer.
    EXPECT_EQ(pay->getCfgdata()->getPoint() + pay->offer.unionDoller, 70);
    EXPECT_EQ(describe(pay->encourageItems), "金币*5 ");
}

TEST_F(CardsAndItems, AreNamedInAwards) {
    // The last entry has no semicolon after it, and must still be read.
    tables_.write("LoginAward", "FID LoginDays EncorageItem\n3 3 2,30,5;1,12010001,1\n");
    tables_.write("InviteAward", "FID InviteNum EncorageItem\n1 10 2,30,7\n");
    tables_.write("LevelAwards", "FID Level AwardItem\n1 5 2,30,1\n2 10 2,30,2\n");
    tables_.write("ArenaAwardsOnce", "FID RankPoint\n4 900\n");

    const auto login = RZLoginAwardUserData::create();
    login->initWithIDC(3);
    EXPECT_EQ(describe(login->encourageItem), "金币*5 芬恩*1 ");
    const auto invite = RZInviteAwardUserData::create();
    invite->initWithIDC(1);
    EXPECT_EQ(describe(invite->encorageItemData), "金币*7 ");
    const auto arena = RZArenaAwardsOnceUserData::create();
    arena->putDataWithUnit({.awardId = 4, .status = 1});
    EXPECT_EQ(arena->getCfgdata()->getRankPoint(), 900);
    EXPECT_EQ(arena->isEnchange, 1);

    // Both units belong to the first row, because both have type 1.
    RZ::LevelAwardViewResponse response;
    // There is one record for each row of the table, whatever the message contains. The second row
    // gets no unit, so its status stays 0, but its awards are still filled in from the table.
    response.awardTypeUnits = {{.type = 1, .statue = 2}, {.type = 1, .statue = 2}};
    const auto levels = RZLevelAwardsUserData::putDatasWithMessage(response);
    ASSERT_EQ(levels.size(), 2u);
    EXPECT_EQ(levels[0]->status, 2);
    EXPECT_EQ(levels[1]->status, 0);
    EXPECT_EQ(describe(levels[1]->awardItems), "金币*2 ");

    RZ::RZSocketBuffer message;
    // Announces two units, but the bytes end within the second one.
    message.writeInt(2);
    message.writeBytes({"\5\0\1\0\0\0\1", 7});
    // Writing has moved the position to the end, so reading has to start again from the front.
    message.resetPosition();
    RZ::FieldReader in(message);
    RZ::LevelAwardViewResponse cutShort;
    cutShort.fields(in);
    EXPECT_EQ(cutShort.awardTypeUnits.size(), 1u);
    // The one complete unit isn't used either: a message that was cut short gives no list at all.
    EXPECT_TRUE(RZLevelAwardsUserData::putDatasWithMessage(cutShort).empty());
}

using Activities = CardsAndItems;

TEST_F(Activities, AreSortedAndShowTheirTimes) {
    // A time is a number whose last two digits are the minutes. 930 becomes "09:30", and 5 becomes
    // "00:05" with zeros filled in.
    tables_.write("ActivityInfo", "FID WarOrder StarTime EndTime IconName\n1 3 930 2100 boss.png\n2 1 5 0 x.png\n");
    RZ::Records<RZActivityUserData> activities;
    for (const int id : {1, 2}) {
        activities.push_back(RZActivityUserData::create());
        activities.back()->initWithIDC(id);
    }
    // WarOrder puts activity 2 before activity 1, so the activity with the boss picture is at
    // index 1 below.
    RZ::sortInVector(activities, &RZActivityUserData::sortOrder);
    EXPECT_EQ(activities[0]->getBeginTime(), "00:05");
    EXPECT_EQ(activities[1]->getBeginTime(), "09:30");
    EXPECT_EQ(activities[1]->getEndTime(), "21:00");
    EXPECT_EQ(activities[1]->getIconName(), "iphone/promotion/boss.png");
}
