/*
 * Messages about the bag and the warehouse are built as bytes, parsed and compared with the values
 * put in. Several of them begin with a byte that decides which fields follow, so the tests go
 * through its values.
 */
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadGameWarehouseDataResponse.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/TakeOutWarhouseResultResponse.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Protocol/UpdateWarehouseItemResponse.h"
#include "Protocol/UseItemResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

const std::string item = unit(str("i") + i32(30) + i32(4));

// The caller passes the lifetime already encoded: `u8(0)` for none, or `u8(1)` and a number. The
// place 200 doesn't fit a signed byte and the type 300 doesn't fit one byte, so a field read with
// the wrong width shows.
std::string stored(const std::string& lifetime) {
    return unit(str("w") + u8(200) + i32(30) + i32(5) + i16(300) + i32(6) + lifetime);
}

}  // namespace

TEST(BagMessages, BagResponsesAreParsed) {
    const auto bag = read<LoadGameContainerDataResponse>(i16(1) + item);
    EXPECT_EQ(std::tie(bag.itemUnits[0].guid, bag.itemUnits[0].cfgID, bag.itemUnits[0].count), std::tuple("i", 30, 4));
    // Type 2 removes an item and carries only its id, while the types 0, 1 and 3 carry the whole
    // item.
    EXPECT_EQ(read<UpdateContainerItemResponse>(u8(2) + str("i")).deleteItemUID, "i");
    for (int type : {0, 1, 3}) EXPECT_EQ(read<UpdateContainerItemResponse>(u8(type) + item).addItemUnit.guid, "i");

    const auto refused = read<UseItemResponse>(str("i") + u8(0) + error(42));
    EXPECT_EQ(std::tie(refused.itemID, refused.errorUnit.errorID), std::tuple("i", 42));
    const auto box = read<LockBoxAwardRecResponse>(u8(1) + i16(1) + unit(u8(2) + i32(30) + i32(4)));
    EXPECT_EQ(std::tie(box.itemUnits[0].type, box.itemUnits[0].itemID, box.itemUnits[0].count), std::tuple(2, 30, 4));
}

TEST(BagMessages, WarehouseResponsesAreParsed) {
    const auto loaded = read<LoadGameWarehouseDataResponse>(i16(2) + stored(u8(0)) + stored(u8(1) + i32(90)));
    const WarehouseUnit& second = loaded.itemUnits[1];
    EXPECT_EQ(std::tie(second.guid, second.place, second.cfgID, second.extraValue, second.type, second.count),
              std::tuple("w", 200, 30, 5, 300, 6));
    // The entry without a lifetime comes first, so the second one also shows that the parser found
    // its start.
    EXPECT_EQ(std::tie(loaded.itemUnits[0].lifetime, second.lifetime), std::tuple(0, 90));

    EXPECT_EQ(read<UpdateWarehouseItemResponse>(u8(1) + i16(1) + stored(u8(0))).addItemUnits[0].guid, "w");
    EXPECT_EQ(read<UpdateWarehouseItemResponse>(u8(2) + i16(1) + str("w")).deleteItemUIDs[0], "w");
    // Type 3 has neither a count nor entries behind it.
    EXPECT_EQ(read<UpdateWarehouseItemResponse>(u8(3)).updateType, 3);
    EXPECT_EQ(read<TakeOutWarhouseResultResponse>(u8(1) + str("w")).guid, "w");
}
