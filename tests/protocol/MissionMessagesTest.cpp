/*
 * Checks the parsing of messages about missions and the features that they unlock. One encoded
 * mission is shared by the messages that load and update missions, so a change to its layout
 * affects both. The tests also pin down which lists have a one-byte count and which an int16 one.
 */
#include "Protocol/AddEnbaledFunctionsResponse.h"
#include "Protocol/GiveUpMissionResponse.h"
#include "Protocol/LoadEnbaledFunctionsResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "Protocol/UpdateMissionFunctionIDResponse.h"
#include "Protocol/UpdateMissionPointsResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

// The byte after the status is the number of terms. In the term, 400 needs more than one byte and
// -5 needs a signed int16.
const std::string mission =
    unit(str("m") + i32(1) + u8(2) + u8(1) + unit(u8(3) + i16(400) + i16(-5)) + str("6,7") + i32(3599) + u8(1));

}

TEST(MissionMessages, MissionResponsesAreParsed) {
    // The mission list and the function ids each have their own one-byte count.
    const auto loaded = read<LoadMissionDataResponse>(u8(1) + mission + u8(2) + i32(70) + i32(71));
    EXPECT_EQ(loaded.functionIDs, (std::vector<std::int32_t>{70, 71}));
    const MissionUnit& first = loaded.missionUnits[0];
    EXPECT_EQ(std::tie(first.guid, first.cfgID, first.status, first.gutends, first.accpettime, first.isRead),
              std::tuple("m", 1, 2, "6,7", 3599, true));
    const MissionTermUnit& term = first.termUnits[0];
    EXPECT_EQ(std::tie(term.termID, term.value, term.currentValue), std::tuple(3, 400, -5));

    // One award follows the mission, then a flag of 1 that announces the formation id 6.
    const auto finished = read<UpdateMissionDataResponse>(mission + u8(1) + itemAward(30, 4) + u8(1) + i32(6));
    EXPECT_EQ(std::tie(finished.missionUnit.guid, finished.finishAwards[0].itemID, finished.newFormationId),
              std::tuple("m", 30, 6));
    // No awards and a zero flag: no formation id is sent, so the member must be 0.
    EXPECT_EQ(read<UpdateMissionDataResponse>(mission + u8(0) + u8(0)).newFormationId, 0);
    EXPECT_TRUE(read<GiveUpMissionResponse>(u8(1)).isSuccess);
}

TEST(MissionMessages, UnlockedFeatureResponsesAreParsed) {
    const auto change = read<UpdateMissionFunctionIDResponse>(u8(2) + i32(70));
    EXPECT_EQ(std::tie(change.updateType, change.functionID), std::tuple(2, 70));
    // 258 is 1 * 256 + 2, so its two low bytes differ. Reading a single byte or the wrong byte
    // order would give another number.
    EXPECT_EQ(read<UpdateMissionPointsResponse>(u8(1) + i32(258)).points[0], 258);
    // This list has an int16 count, while the points above have a one-byte count.
    EXPECT_EQ(read<LoadEnbaledFunctionsResponse>(i16(1) + i32(9)).functionIDs[0], 9);
    EXPECT_EQ(read<AddEnbaledFunctionsResponse>(i32(9)).functionID, 9);
}
