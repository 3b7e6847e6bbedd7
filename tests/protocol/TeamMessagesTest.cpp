/*
 * Builds the bytes of team messages by hand, lets `read` turn them into message objects, which
 * also fails when bytes are missing or left over, and compares the fields.
 */
#include "Protocol/CheckQueueResultResponse.h"
#include "Protocol/LoadAllFormationSetResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/SwitchDefaultQueueResponse.h"
#include "Protocol/SwitchFormationResponse.h"
#include "Protocol/UpdateQueueDataResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

// The two lists hold one entry each, announced by the byte 1 before them: card "a" at position 5,
// then card "b" among the replacers.
const std::string team =
    unit(str("q") + u8(2) + i32(6) + u8(1) + unit(u8(5) + str("a")) + u8(1) + unit(u8(3) + str("b")));

}

TEST(TeamMessages, TeamResponsesAreParsed) {
    const auto loaded = read<LoadGameQueueDataResponse>(str("q") + u8(1) + team);
    EXPECT_EQ(loaded.defaultQueueUID, "q");
    const QueueUnit& first = loaded.queueUnits[0];
    EXPECT_EQ(std::tie(first.guid, first.index, first.formationID), std::tuple("q", 2, 6));
    EXPECT_EQ(std::tie(first.positionUnits[0].index, first.positionUnits[0].cardID), std::tuple(5, "a"));
    EXPECT_EQ(first.replacerPositionUnits[0].cardID, "b");

    EXPECT_EQ(read<UpdateQueueDataResponse>(u8(1) + team).queueUnit.guid, "q");
    EXPECT_EQ(read<SwitchDefaultQueueResponse>(u8(1) + str("x")).extraText, "x");
    EXPECT_EQ(read<LoadAllFormationSetResponse>(i16(2) + i32(6) + i32(7)).formationIDs[1], 7);
    // The byte 200 is above 127, so a message that read it as a signed number would yield -56
    // here.
    const auto formation = read<SwitchFormationResponse>(u8(1) + u8(200) + i32(6));
    EXPECT_EQ(std::tie(formation.extraByte, formation.formationID), std::tuple(200, 6));
}

TEST(TeamMessages, TheAnswerToATeamCheckIsReadWhetherItSucceededOrNot) {
    const auto granted = read<CheckQueueResultResponse>(u8(2) + u8(1) + i32(5));
    EXPECT_EQ(std::tie(granted.fightType, granted.isSuccess, granted.extraValue), std::tuple(2, true, 5));
    // The second byte decides what follows: after 1 comes the extra value, after 0 an error. Both
    // start with the fight type.
    const auto refused = read<CheckQueueResultResponse>(u8(2) + u8(0) + error(42));
    EXPECT_EQ(std::tie(refused.fightType, refused.errorUnit.errorID), std::tuple(2, 42));
}
