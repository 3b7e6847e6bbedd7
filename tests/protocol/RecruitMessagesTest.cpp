/*
 * Builds recruiting and servant responses byte by byte, parses them through read<T>() and compares
 * the resulting fields with the values that went in. Some of these messages carry a flag byte that
 * decides whether further fields follow, so they are parsed both with and without those fields.
 * The block assembled at the top is shared by the list response and the single update.
 */
#include "Protocol/DrawCardResultResponse.h"
#include "Protocol/DrawableCardListResponse.h"
#include "Protocol/ServantAddOrUpdateResponse.h"
#include "Protocol/ServantOpenPositionResponse.h"
#include "Protocol/ServantUpdatePositionResponse.h"
#include "Protocol/ServantViewResponse.h"
#include "Protocol/UpdateDrawableCardDataResponse.h"
#include "tests/protocol/Wire.h"

#include <tuple>

using namespace RZ;
using namespace wire;

namespace {

// The limit is either u8(0) alone or u8(1) followed by a 16-bit number. The 200 doesn't fit a
// signed byte, so freeDraw comes out wrong if that byte is read as signed.
std::string pool(int type, const std::string& limit) {
    return unit(i32(type) + i32(30) + i32(2) + str("title") + str("about") + str("price") + u8(1) + i16(10) +
                str("show") + u8(200) + limit);
}

}  // namespace

TEST(RecruitMessages, RecruitingPoolResponsesAreParsed) {
    const auto list = read<DrawableCardListResponse>(str("x") + u8(2) + pool(1, u8(0)) + pool(2, u8(1) + i16(300)));
    EXPECT_EQ(std::tie(list.extraText, list.drawableCards[0].limitedDraw), std::tuple("x", 0));
    const DrawTypeUnit& second = list.drawableCards[1];
    EXPECT_EQ(std::tie(second.type, second.costItem, second.costNum, second.isNoUnitPrice, second.continuousNum,
                       second.freeDraw, second.limitedDraw),
              std::tuple(2, 30, 2, true, 10, 200, 300));
    EXPECT_EQ(std::tie(second.extractTitle, second.extractDesc, second.extractPriceText, second.cardShow),
              std::tuple("title", "about", "price", "show"));
    EXPECT_EQ(read<UpdateDrawableCardDataResponse>(pool(1, u8(0))).drawTypeUnit.type, 1);

    const auto drawn = read<DrawCardResultResponse>(u8(1) + u8(1) + str("1001") + u8(1) + i32(5) + i16(6));
    EXPECT_EQ(std::tie(drawn.cardIDs[0], drawn.extraValue, drawn.extraShort), std::tuple("1001", 5, 6));
    // A last byte of 0 ends the message, whereas the 1 above announces the 32-bit and 16-bit
    // extras.
    EXPECT_EQ(read<DrawCardResultResponse>(u8(1) + u8(1) + str("1001") + u8(0)).cardIDs.size(), 1u);
}

TEST(RecruitMessages, OnlyAnUnlockedPlaceContainsAServantsId) {
    // Level 4 and one property. They come right after the flag byte when it is 0, and after the
    // servant's id when it is 1.
    const std::string gains = u8(4) + u8(1) + property("hp", 9);
    const auto view = read<ServantViewResponse>(str("c") + u8(2) + unit(i32(1) + u8(1) + str("s") + gains) +
                                                unit(i32(2) + u8(0) + gains));
    // Both names refer to elements inside view, because std::tie holds references.
    const auto& [open, closed] = std::tie(view.servantUnits[0], view.servantUnits[1]);
    EXPECT_EQ(std::tie(view.cardId, open.resId, open.servantCardId, open.positionLevel), std::tuple("c", 1, "s", 4));
    EXPECT_EQ(std::tie(closed.servantCardId, closed.positionLevel, closed.propUnits[0].value), std::tuple("", 4, 9));

    const auto update = read<ServantUpdatePositionResponse>(str("x") + unit(i32(2) + u8(0) + gains));
    EXPECT_EQ(std::tie(update.extraText, update.servantUnit.resId), std::tuple("x", 2));
    EXPECT_TRUE(read<ServantOpenPositionResponse>(u8(1)).isSuccess);
    EXPECT_TRUE(read<ServantAddOrUpdateResponse>(u8(1)).isSuccess);
}
