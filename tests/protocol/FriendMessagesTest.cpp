/*
 * Checks the parsing of card exchanges between friends and of the friend list, details and
 * relation changes. Lists here start with a one-byte count, and cards and exchange terms are
 * nested inside the larger records.
 */
#include "Protocol/AcceptAnExchangeResponse.h"
#include "Protocol/GetFriendDetailsResponse.h"
#include "Protocol/LoadExchangeListResponse.h"
#include "Protocol/LoadFriendListResponse.h"
#include "Protocol/ProcessFriendRelationResponse.h"
#include "Protocol/StartAnExchangeResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

TEST(FriendMessages, ExchangeResponsesAreParsed) {
    // After the two numbers, the first byte is the flag and the second is the count of terms. An
    // exchange is written without unit() around it, unlike its term.
    const std::string exchange = str("x") + i32(1) + i32(2) + u8(1) + u8(1) + unit(i16(3) + i32(4) + i32(5));
    // The same exchange is sent twice and the second one is checked, which works only if the first
    // was consumed to its last byte.
    const auto list = read<LoadExchangeListResponse>(u8(2) + exchange + exchange);
    const ExchangeData& second = list.exchanges[1];
    EXPECT_EQ(std::tie(second.text, second.first, second.second, second.flag, second.terms[0].second),
              std::tuple("x", 1, 2, true, 5));
    EXPECT_TRUE(read<StartAnExchangeResponse>(u8(1)).isSuccess);
    EXPECT_EQ(read<AcceptAnExchangeResponse>(u8(1) + str("x")).text, "x");
}

TEST(FriendMessages, FriendResponsesAreParsed) {
    const auto list =
        read<LoadFriendListResponse>(u8(1) + u8(1) + unit(str("a") + str("b") + i32(1) + i32(2) + i32(3)));
    EXPECT_EQ(std::tie(list.friends[0].secondText, list.friends[0].third), std::tuple("b", 3));
    EXPECT_EQ(read<GetFriendDetailsResponse>(str("x") + i32(1) + u8(1) + card("c")).cards[0].guid, "c");
    // The text precedes the flag, so it's available on a failure as well. The 0 announces the
    // error unit.
    const auto changed = read<ProcessFriendRelationResponse>(u8(1) + str("x") + u8(0) + error(42));
    EXPECT_EQ(std::tie(changed.text, changed.errorUnit.errorID), std::tuple("x", 42));
}
