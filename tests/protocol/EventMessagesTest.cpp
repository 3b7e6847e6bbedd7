/*
 * Checks the parsing of messages for prize draws, meals, timed activities, invitations and gift
 * codes. Most are a few fixed fields, so the tests mainly pin down field order, number widths and
 * the place of an error unit. Where that unit stands depends on the message, so the tests can't
 * share one layout.
 */
#include "Protocol/ActivityEndResponse.h"
#include "Protocol/ActivityStartResponse.h"
#include "Protocol/ActivityStatusResponse.h"
#include "Protocol/EatChickenResponse.h"
#include "Protocol/EatChickenViewResponse.h"
#include "Protocol/GiftExchangeResponse.h"
#include "Protocol/GollumAwardRecResponse.h"
#include "Protocol/GollumAwardViewResponse.h"
#include "Protocol/KeyCodeResponse.h"
#include "Protocol/KeyCodeRewardReceiveResponse.h"
#include "Protocol/SetUpViewResponse.h"
#include "Protocol/WeixinAwardResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(EventMessages, EventResponsesAreParsed) {
    const auto draws = read<GollumAwardViewResponse>(i32(1) + i32(2) + i32(3));
    EXPECT_EQ(std::tie(draws.freeTimes, draws.goldTimes, draws.unionTimes), std::tuple(1, 2, 3));
    // The list of items has an int32 count here, which comes after the critical flag.
    const auto draw =
        read<GollumAwardRecResponse>(u8(1) + i32(2) + i32(9) + u8(1) + i32(1) + unit(u8(2) + i32(30) + i32(4)));
    EXPECT_EQ(std::tie(draw.gollumType, draw.times, draw.isCrit, draw.itemUnits[0].itemID), std::tuple(2, 9, true, 30));

    EXPECT_EQ(read<EatChickenViewResponse>(u8(2)).state, 2);
    // The error unit follows the flag in both cases, even after a success, so both values of the
    // flag are tried with the same id 42.
    for (const bool eaten : {false, true}) {
        const auto meal = read<EatChickenResponse>(u8(eaten) + error(42));
        EXPECT_EQ(std::tie(meal.isSuccess, meal.errorUnit.errorID), std::tuple(eaten, 42));
    }

    const auto all = read<ActivityStatusResponse>(i32(1) + unit(i32(5) + i32(1))).activityUnitLoops;
    EXPECT_EQ(std::tie(all[0].actId, all[0].status), std::tuple(5, 1));
    EXPECT_EQ(read<ActivityStartResponse>(i32(5)).actId, 5);
    EXPECT_EQ(read<ActivityEndResponse>(i32(5)).actId, 5);
    EXPECT_TRUE(read<WeixinAwardResponse>(u8(1)).isHaveAward);
}

TEST(EventMessages, InvitationAndGiftCodeResponsesAreParsed) {
    // The first value is an int16 and the state an unsigned byte: 300 wouldn't fit in a byte, and
    // 200 would turn into -56 if its byte were signed.
    const auto codes = read<SetUpViewResponse>(str("key") + u8(1) + i32(7) + u8(1) + unit(i16(300) + u8(200)));
    EXPECT_EQ(std::tie(codes.keyCode, codes.isShowKeyCode, codes.times, codes.keyCodeUtils[0].firstValue,
                       codes.keyCodeUtils[0].statue),
              std::tuple("key", true, 7, 300, 200));
    EXPECT_TRUE(read<KeyCodeResponse>(u8(1)).isSuccess);
    // The number of invitations stands before the flag, so it's read on a failure too. The error
    // unit comes after the 0.
    const auto reward = read<KeyCodeRewardReceiveResponse>(i32(10) + u8(0) + error(42));
    EXPECT_EQ(std::tie(reward.inviteNum, reward.errorUnit.errorID), std::tuple(10, 42));
    EXPECT_TRUE(read<GiftExchangeResponse>(u8(1)).isSuccess);
}
