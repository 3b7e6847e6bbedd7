/*
 * Checks how the tree of zones follows the server's messages. A login list fills the shared root,
 * later messages go to the root or to a zone inside it, and the tree, printed as one line of text,
 * is compared with an expected line. Which zone is shown next as locked comes from the tables that
 * are written before each test, not from the messages. The root outlives a test, so the fixture
 * clears it at the end, and a test that starts over halfway clears it itself.
 */
#include "UserData/RZZoneUserData.h"

#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/UpdateZoneDataResponse.h"
#include "tests/support/Hear.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

using RZ::ZoneUnit;

namespace {

/// The worlds 100 and 200 with their areas, and worlds without areas. Each area unlocks the next one, and the last area
/// of world 100 unlocks the area of world 200. A world has no parent, which is either 0 or -1.
class Zones : public testing::Test {
protected:
    void SetUp() override {
        // The chain of areas is 101, 102, 103, 201 and crosses from one world into the other. Area
        // 201 ends it with 0, so nothing locked is shown after it.
        tables_.write("ZoneInfo",
                      "FID FatherID UnlockAera\n"
                      "100 0 200\n"
                      "200 0 300\n"
                      "300 -1 0\n"
                      "101 100 102\n"
                      "102 100 103\n"
                      "103 100 201\n"
                      "201 200 0\n"
                      "21010006 0 0\n"
                      "21010007 0 0\n");
        // The rows of area 101 come as 13, 11, 12, but the stages are expected as 11, 12, 13.
        // Their order must not depend on the order of the table.
        tables_.write("ZoneMapInfo", "FID BattleMapPointID Level\n13 101 3\n11 101 1\n12 101 2\n21 102 1\n");
    }
    void TearDown() override { RZ::RZUserData::clearSharedInstance(); }

    // The level decides how many stages are open: with 2, area 101 shows 11 and 12 as open and 13
    // as locked.
    static ZoneUnit area(int id, int father, int level, bool isClear = false) {
        ZoneUnit unit;
        unit.resID = id;
        unit.zoneType = 2;
        unit.worldZoneID = father;
        unit.openSceneLevel = static_cast<std::uint8_t>(level);
        unit.isLevelClear = isClear;
        return unit;
    }
    static ZoneUnit world(int id, bool isClear, std::vector<ZoneUnit> areas = {}) {
        ZoneUnit unit;
        unit.resID = id;
        unit.zoneType = 1;
        unit.isLevelClear = isClear;
        unit.subZones = std::move(areas);
        return unit;
    }
    // Puts the same list in twice: the first call must return true and the repetition false. The
    // trees that the tests compare are therefore also the result of a repeated list. Fetch the
    // pointer again after clearSharedInstance().
    static RZZoneUserData* load(std::vector<ZoneUnit> worlds) {
        RZ::LoadGameZoneDataResponse response;
        response.isActivity = true;
        response.worldZones = std::move(worlds);
        RZZoneUserData* root = RZZoneUserData::sharedInstance();
        EXPECT_TRUE(root->putDataWithMessageInMap(response));
        EXPECT_FALSE(root->putDataWithMessageInMap(response));
        return root;
    }

    /// The content of a zone as text. "?" stands for locked, "+" for cleared and "!" for the last unlocked one. "*"
    /// marks where the player is.
    static std::string print(const RZZoneUserData* zone) {
        // Stages come before inner zones, and each entry starts with a space. The text of an inner
        // zone loses that first space when it is put in parentheses.
        std::string text;
        for (const auto& map : zone->mapUserDatas) {
            text +=
                " " + std::to_string(map->resIDC) + (map->isUnLock ? "" : "?") + (map == zone->currentMap ? "*" : "");
        }
        for (const auto& inside : zone->zoneUserDatas) {
            text += " " + std::to_string(inside->resIDC) + (inside->isUnLock ? "" : "?") + (inside->isPass ? "+" : "") +
                    (inside->isLast ? "!" : "") + (inside == zone->currentZoneData ? "*" : "");
            if (const std::string rest = print(inside.get()); !rest.empty()) text += " (" + rest.substr(1) + ")";
        }
        return text;
    }

    Tables tables_;
};

}  // namespace

TEST_F(Zones, ShowUnlockedZonesAndTheNextLockedOnes) {
    const auto* root = load({world(100, false, {area(102, 100, 1), area(101, 100, 2, true)})});
    // The areas were sent as 102, 101 but are listed as 101, 102. Zones 103 and 200 weren't sent
    // at all: they follow the last open area and world, and appear as locked.
    EXPECT_EQ(print(root), " 100!* (101+ (11 12* 13?) 102!* (21*) 103?) 200?");
    EXPECT_EQ(root->getCurrentZoneDataIndex(), 0);
    std::string passed;
    // Area 101 is cleared, so its open stages 11 and 12 count as passed, but the locked 13
    // doesn't. Stage 21 is open in an area that isn't cleared, so it isn't passed.
    for (const int stage : {11, 12, 13, 21}) passed += root->getMapByResID(stage)->isPassed ? '+' : '-';
    EXPECT_EQ(passed, "++--");
    EXPECT_EQ(root->getZoneByResID(102)->getMapByIndex(0), root->getMapByResID(21));
    EXPECT_EQ(root->getZoneByResID(102)->getMapByIndex(1), nullptr);
    EXPECT_EQ(root->getZoneByResID(102)->getMapByIndex(-1), nullptr);
}

TEST_F(Zones, PutThePlayerInTheLastUnclearedWorldThatWasSent) {
    // World 100 is chosen because it is the later one in the message, although 200 has the higher
    // number.
    EXPECT_EQ(print(load({world(200, false), world(100, false)})), " 100!* 200! 300?");
    RZZoneUserData::clearSharedInstance();
    // With no uncleared world left, the player is in 200, even though it was sent first.
    EXPECT_EQ(print(load({world(200, true), world(100, true)})), " 100+ 200+!* 300?");
    RZZoneUserData::clearSharedInstance();
    EXPECT_EQ(RZZoneUserData::sharedInstance()->getCurrentZoneDataIndex(), -1);
}

TEST_F(Zones, AreUnlockedAsThePlayerClearsTheEarlierOnes) {
    auto* root = load({world(100, false, {area(101, 100, 2)})});
    EXPECT_EQ(print(root), " 100!* (101!* (11 12* 13?) 102?) 200?");

    // Sending level 3 opens stage 13. The area that is added next takes the place of the locked
    // entry 102 instead of standing beside it, and brings in 103 as the next locked one.
    root->getZoneByResID(101)->putDataWithUpResponseInMap(area(101, 100, 3, true));
    root->getZoneByResID(100)->putDataWithAddResponseInMap(area(102, 100, 1));
    const std::string second = " 100!* (101+ (11 12 13*) 102!* (21*) 103?) 200?";
    EXPECT_EQ(print(root), second);
    root->getZoneByResID(100)->putDataWithAddResponseInMap(area(102, 100, 1));
    EXPECT_EQ(print(root), second) << "a repeated message changed the areas";

    // Area 201 comes next. It belongs to world 200, so world 100 doesn't show it as its next area.
    root->getZoneByResID(100)->putDataWithAddResponseInMap(area(103, 100, 1));
    // The added world takes both marks from world 100, while area 103 keeps its own marks inside
    // world 100.
    root->putDataWithAddResponseInMap(world(200, false, {area(201, 200, 1)}));
    EXPECT_EQ(print(root), " 100 (101+ (11 12 13*) 102 (21*) 103!*) 200!* (201!*) 300?");
    ZoneUnit cleared = area(103, 100, 1, true);
    cleared.state = 3;
    root->getZoneByResID(103)->putDataWithUpResponseInMap(cleared);
    EXPECT_TRUE(root->getZoneByResID(103)->isPass);
    EXPECT_EQ(root->getZoneByResID(103)->state, 3);
    EXPECT_FALSE(root->getZoneByResID(103)->isLast);
    RZZoneUserData::clearSharedInstance();
    // In a login list both worlds are uncleared, so both get the "!". Only the area's marks are
    // the same as after the single messages.
    root = load({world(100, false, {area(103, 100, 1)}), world(200, false)});
    EXPECT_EQ(print(root), " 100! (103!*) 200!* 300?") << "the areas differ after a login";

    // Adds a world that the list didn't contain before.
    root->putDataWithAddResponseInMap(world(21010006, true));
    EXPECT_EQ(root->getZoneByResID(21010006), root->currentZoneData);
}

/// Some servers send a new world with its first area, others only the area.
TEST_F(Zones, ANewAreaOpensItsWorld) {
    const auto* root = load({world(100, false, {area(103, 100, 1, true)})});
    EXPECT_EQ(print(root), " 100!* (103+*) 200?");
    // The message names only the area. Its father 200 was shown as locked until now, and must be
    // unlocked and become the player's world.
    RZ::UpdateZoneDataResponse news;
    news.updateType = 1;
    news.zoneUnit = area(201, 200, 1);
    hear(news);
    EXPECT_EQ(print(root), " 100 (103+*) 200!* (201!*) 300?");
}

TEST_F(Zones, TellWhetherTheyBelongToAnEvent) {
    const auto* root = load({world(100, false, {area(21010006, 100, 1)})});
    EXPECT_FALSE(root->getIsActivity());
    RZZoneUserData::sharedInstance()->putDataWithAddResponseInMap(world(21013001, false));
    EXPECT_FALSE(root->getIsActivity()) << "the arena counted as an event";
    RZZoneUserData::sharedInstance()->putDataWithAddResponseInMap(world(21010007, false));
    EXPECT_TRUE(root->getIsActivity()) << "an event without areas didn't count as one";
    // Starts over to check the other position: here the event is an area inside an ordinary world,
    // before it was a world of its own.
    RZZoneUserData::clearSharedInstance();
    EXPECT_TRUE(load({world(100, false, {area(21010007, 100, 1)})})->getIsActivity());
}

/// A new player has no zones yet, and can still play.
TEST_F(Zones, AnEmptyListIsValidButABrokenMessageIsNot) {
    // Four letters fill the place before the fields. The fields are one byte and a count of two
    // bytes, and need an explicit length because a literal with zero bytes would end at the first
    // one.
    const auto isBroken = [](std::string_view fields) {
        const std::string message = "code" + std::string(fields);
        RZ::LoadGameZoneDataResponse response;
        response.readMessage(message.data(), static_cast<std::uint32_t>(message.size()));
        EXPECT_TRUE(response.worldZones.empty());
        return response.worldZones.isCutShort;
    };
    EXPECT_FALSE(isBroken({"\0\0\0", 3}));
    EXPECT_TRUE(isBroken(""));
    // The count is -1 here. It gives an empty list, as 0 does.
    EXPECT_FALSE(isBroken({"\0\xFF\xFF", 3})) << "a negative count was taken for a broken message";
}
