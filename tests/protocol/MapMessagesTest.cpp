/*
 * Checks messages about zones, the adventure map, walking, rewards and sweeps. Zones are the hard
 * part: each one can contain others, so two helpers build trees of them, and one test goes far
 * beyond the depth that the reader accepts. The remaining tests cover layouts that depend on a
 * leading flag or type, and lists that follow one another directly.
 */
#include "Protocol/ArrivedAtTheLocationResponse.h"
#include "Protocol/ClearZoneSceneResponse.h"
#include "Protocol/GoForwardResponse.h"
#include "Protocol/GutStartResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadMapInfoResponse.h"
#include "Protocol/LoadMapMonstersDataResponse.h"
#include "Protocol/NextZoneResponse.h"
#include "Protocol/OpenBoxAwardResponse.h"
#include "Protocol/RaidsViewResponse.h"
#include "Protocol/ResetMapLocationResponse.h"
#include "Protocol/SpendActPointNoticeResponse.h"
#include "Protocol/StartRaidsResponse.h"
#include "Protocol/UpdateClearBoxDataResponse.h"
#include "Protocol/UpdateZoneDataResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

// Builds a zone without subzones. The byte 2 after the clear flag selects this layout, in which a
// world zone id of 50, an open scene level of 4 and a state of 5 follow.
std::string leafZone(int id) {
    return unit(str("leaf") + i32(id) + u8(1) + u8(2) + i32(50) + u8(4) + i32(5));
}

// Builds a zone that contains others, which the byte 1 selects. The count isn't worked out from
// the string, so the caller must pass the number of zones that it joined.
std::string zoneAround(const std::string& zones, int count) {
    return unit(str("zone") + i32(50) + u8(0) + u8(1) + i16(count) + zones);
}

}  // namespace

TEST(MapMessages, NestedZonesAreParsed) {
    // The byte 3 selects neither layout, so this zone ends right after it.
    const std::string odd = unit(str("odd") + i32(9) + u8(0) + u8(3));
    // The first world zone contains another zone, with leaf 51 inside, and then leaf 52. The
    // second world zone is the odd one.
    const auto loaded = read<LoadGameZoneDataResponse>(u8(1) + i16(2) +
                                                       zoneAround(zoneAround(leafZone(51), 1) + leafZone(52), 2) + odd);
    EXPECT_TRUE(loaded.isActivity);
    // Stops the test if the list has another size, since the lines below index into it.
    ASSERT_EQ(loaded.worldZones.size(), 2u);
    EXPECT_EQ(loaded.worldZones[0].subZones[0].subZones[0].resID, 51);

    // This leaf comes after a nested zone, so it's read correctly only if the reader returns to
    // the outer level at the right byte.
    const ZoneUnit& leaf = loaded.worldZones[0].subZones[1];
    EXPECT_EQ(std::tie(leaf.guid, leaf.resID, leaf.isLevelClear, leaf.worldZoneID, leaf.openSceneLevel, leaf.state),
              std::tuple("leaf", 52, true, 50, 4, 5));

    // Type 3 is followed by a zone here, unlike in the card and letter updates, where it ends the
    // message.
    const auto update = read<UpdateZoneDataResponse>(u8(3) + leafZone(51));
    EXPECT_EQ(std::tie(update.updateType, update.zoneUnit.resID), std::tuple(3, 51));
}

TEST(MapMessages, ZonesAreParsedUpTo16LevelsDeep) {
    // Each pass wraps one more zone around the string. A wrap adds only a few bytes, so 32000
    // bytes hold far more than 16 levels.
    std::string zones = leafZone(1);
    while (zones.size() < 32000) zones = zoneAround(zones, 1);
    const auto loaded = read<LoadGameZoneDataResponse>(u8(0) + i16(1) + zones);
    int levels = 0;
    // Follows the first zone of each list and counts the lists that aren't empty. The world zones
    // count as level 1, so the zone at level 16 must have no subzones.
    for (const auto* next = &loaded.worldZones; !next->empty(); next = &next->front().subZones) ++levels;
    EXPECT_EQ(levels, 16);
}

TEST(MapMessages, AdventureMapResponsesAreParsed) {
    const std::string fighter = unit(str("f") + i32(1001) + u8(1) + u8(2) + u8(0) + u8(1) + u8(2) + i32(90) + i32(80) +
                                     i32(70) + u8(0) + u8(0));
    // After the flag 1 the fighters follow at once. After 0 an error unit comes first, but the
    // list is still there and must be read.
    EXPECT_EQ(read<LoadMapInfoResponse>(u8(1) + u8(1) + fighter).unitDatas[0].guid, "f");
    EXPECT_EQ(read<LoadMapInfoResponse>(u8(0) + error(42) + u8(1) + fighter).unitDatas.size(), 1u);

    // Two pairs of a point and a monster group, then the location. The second pair is (3, 4), and
    // the 5 left over is the location.
    const auto monsters = read<LoadMapMonstersDataResponse>(i16(2) + i32(1) + i32(2) + i32(3) + i32(4) + i32(5));
    EXPECT_EQ(std::tie(monsters.pointDatas[1].point, monsters.pointDatas[1].monsterGroupdID, monsters.location),
              std::tuple(3, 4, 5));
    EXPECT_EQ(read<ResetMapLocationResponse>(i32(6)).location, 6);

    // The type selects the rest: 1 brings a map id and a byte, 2 brings two texts, and 0 brings
    // nothing.
    const auto prepare = read<NextZoneResponse>(u8(1) + i32(7) + u8(8));
    EXPECT_EQ(std::tie(prepare.type, prepare.zoneMapId, prepare.trailingByte), std::tuple(1, 7, 8));
    const auto area = read<NextZoneResponse>(u8(2) + str("one") + str("two"));
    EXPECT_EQ(std::tie(area.firstText, area.secondText), std::tuple("one", "two"));
    EXPECT_EQ(read<NextZoneResponse>(u8(0)).type, 0);
}

TEST(MapMessages, WalkResponsesAreParsed) {
    EXPECT_TRUE(read<GoForwardResponse>(u8(1)).isSuccess);
    EXPECT_EQ(read<GoForwardResponse>(u8(0) + error(42)).errorUnit.errorID, 42);
    EXPECT_TRUE(read<ArrivedAtTheLocationResponse>(u8(1)).isAutoGoForward);
    // The points are an unsigned byte; as a signed one, 200 would become -56.
    EXPECT_EQ(read<SpendActPointNoticeResponse>(u8(200)).act, 200);
    EXPECT_EQ(read<GutStartResponse>(i32(8)).gutId, 8);
    EXPECT_EQ(read<OpenBoxAwardResponse>(itemAward(30, 4)).award.count, 4);

    const auto boxes = read<UpdateClearBoxDataResponse>(i32(30016201) + i16(300));
    EXPECT_EQ(std::tie(boxes.boxID, boxes.count), std::tuple(30016201, 300));

    // Three lists in the order clear, wood, golden. Their ids 1 to 3 and counts 11 to 13 differ,
    // so no list can pass for another.
    const std::string awards = u8(1) + itemAward(1, 11) + u8(1) + itemAward(2, 12) + u8(1) + itemAward(3, 13);
    const auto clear = read<ClearZoneSceneResponse>(u8(1) + i32(8) + awards);
    EXPECT_EQ(
        std::tie(clear.gutId, clear.clearAwards[0].itemID, clear.woodAwards[0].itemID, clear.goldenAwards[0].itemID),
        std::tuple(8, 1, 2, 3));
    // Without success the gut id is left out and the awards follow the flag directly. Reading an
    // id anyway would shift all three lists.
    EXPECT_EQ(read<ClearZoneSceneResponse>(u8(0) + awards).goldenAwards[0].count, 13);
}

TEST(MapMessages, SweepResponsesAreParsed) {
    EXPECT_EQ(read<RaidsViewResponse>(i32(90)).remainTime, 90);
    // Experience, cash and the capture flag come after the success byte, then an int32 count of 2
    // and the card ids. The same card is sent twice because repeated ids must be kept.
    const auto sweep = read<StartRaidsResponse>(u8(1) + i32(1) + i32(2) + u8(1) + i32(2) + i32(1001) + i32(1001));
    EXPECT_EQ(std::tie(sweep.exp, sweep.cash, sweep.isAutoCapture), std::tuple(1, 2, true));
    EXPECT_EQ(sweep.cardIds, (std::vector<std::int32_t>{1001, 1001}));
}
