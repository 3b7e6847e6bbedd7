/*
 * Checks how the answers to login and role creation, the full role data and later changes of
 * single values are parsed from hand-built bytes. Answers that report a failure carry an error
 * block, and the role data contains a map id in only one of its two forms.
 */
#include "Protocol/CreateRoleResponse.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoginServerResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(RoleMessages, RoleResponsesAreParsed) {
    EXPECT_EQ(read<LoginServerResponse>(u8(3)).loginResult, 3);
    // A result of 0 is followed by an error block, while the 3 above and the 1 below end their
    // messages.
    EXPECT_EQ(read<LoginServerResponse>(u8(0) + error(42)).errorUnit.errorID, 42);
    EXPECT_EQ(read<CreateRoleResponse>(u8(1)).loginResult, 1);
    // The "why" comes from error(), which puts it into the block as a replacement text.
    EXPECT_EQ(read<CreateRoleResponse>(u8(0) + error(42)).failedReason.replaceChars, std::vector<std::string>{"why"});

    const auto changed = read<UpdateRolePropResponse>(i16(2) + property("cash", 5) + property("coin", 6));
    EXPECT_EQ(std::tie(changed.propUnits[1].name, changed.propUnits[1].value), std::tuple("coin", 6));

    const auto counter = read<UpdateNumbericValueResponse>(i16(21) + i32(7));
    EXPECT_EQ(std::tie(counter.tag, counter.value), std::tuple(21, 7));
}

TEST(RoleMessages, AMapIsNamedOnlyWhileThePlayerIsOnIt) {
    const std::string start = str("r") + str("Ana") + i16(1) + property("level", 3) + i16(1) + card("c1");

    const auto atWar = read<LoadGameRoleDataResponse>(start + u8(1) + u8(1) + i32(11) + i32(12) + i32(13));
    EXPECT_EQ(std::tie(atWar.guid, atWar.name, atWar.propUnits[0].value, atWar.cardUnits[0].guid),
              std::tuple("r", "Ana", 3, "c1"));
    EXPECT_EQ(std::tie(atWar.mainSceneType, atWar.mapInfoID, atWar.lootingTime, atWar.patrolingTime),
              std::tuple(1, 11, 12, 13));

    // No map id is sent here, so mapInfoID stays 0. Reading one anyway would put 12 into mapInfoID
    // and 13 into lootingTime.
    const auto atHome = read<LoadGameRoleDataResponse>(start + u8(0) + u8(0) + i32(12) + i32(13));
    EXPECT_EQ(std::tie(atHome.isAtWar, atHome.mapInfoID, atHome.lootingTime), std::tuple(false, 0, 12));
}
