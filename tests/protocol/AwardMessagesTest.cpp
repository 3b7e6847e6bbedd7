/*
 * Award messages are put together byte by byte with the helpers from Wire.h, parsed, and compared
 * field by field. The order of the parts in each string is the order in which the parser has to
 * read them.
 */
#include "Protocol/ContinueLoginAwardRecResponse.h"
#include "Protocol/ContinueLoginAwardViewResponse.h"
#include "Protocol/LevelAwardRecieveResponse.h"
#include "Protocol/LevelAwardViewResponse.h"
#include "Protocol/LoginAwardRecieveResponse.h"
#include "Protocol/LoginAwardViewResponse.h"
#include "Protocol/OnlineAwardRecieveResponse.h"
#include "Protocol/OnlineAwardViewResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(AwardMessages, AwardListResponsesAreParsed) {
    // A count of 2, then a type and a one-byte state for each entry. The 255 shows that the state
    // is read unsigned, since a signed byte would give -1.
    const std::string entries = i32(2) + unit(i32(1) + u8(2)) + unit(i32(3) + u8(255));
    const auto daily = read<LoginAwardViewResponse>(i32(7) + entries);
    EXPECT_EQ(std::tie(daily.loginDays, daily.awardTypeUnits[1].type, daily.awardTypeUnits[1].statue),
              std::tuple(7, 3, 255));
    EXPECT_EQ(read<LevelAwardViewResponse>(entries).awardTypeUnits[1].type, 3);
    const auto online = read<OnlineAwardViewResponse>(i32(2) + i32(90) + u8(1));
    EXPECT_EQ(std::tie(online.onlineType, online.countdownTime, online.isHaveNextLayer), std::tuple(2, 90, true));

    // After a leading 0 nothing follows and the days stay 0. After a 1 come the days, a count and
    // the items.
    EXPECT_EQ(read<ContinueLoginAwardViewResponse>(u8(0)).recieveDays, 0);
    const auto draw = read<ContinueLoginAwardViewResponse>(u8(1) + i32(5) + i32(1) + unit(u8(2) + i32(30) + i32(4)));
    EXPECT_EQ(std::tie(draw.recieveDays, draw.itemUnits[0].itemID), std::tuple(5, 30));
}

TEST(AwardMessages, ReceivedAwardResponsesAreParsed) {
    const auto daily = read<LoginAwardRecieveResponse>(i32(7) + u8(1));
    EXPECT_EQ(std::tie(daily.recieveDays, daily.isSuccess), std::tuple(7, true));
    // The 0 means failure, and only then does an error follow. The successful messages end after
    // their 1.
    const auto level = read<LevelAwardRecieveResponse>(i32(3) + u8(0) + error(42));
    EXPECT_EQ(std::tie(level.type, level.errorUnit.errorID), std::tuple(3, 42));
    EXPECT_TRUE(read<OnlineAwardRecieveResponse>(u8(1)).isSuccess);
    EXPECT_TRUE(read<ContinueLoginAwardRecResponse>(u8(1)).isSuccess);
}
