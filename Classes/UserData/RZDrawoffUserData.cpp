/*
 * Turns the server's list of pools into records, each with its table row and its current offer.
 */
#include "UserData/RZDrawoffUserData.h"

#include "Protocol/DrawableCardListResponse.h"
#include "UserData/Bag.h"
#include "Utils/Resources.h"

#include <algorithm>

RZ::Records<RZDrawoffUserData> RZDrawoffUserData::putDatasWithMessage(const RZ::DrawableCardListResponse& response) {
    auto pools = RZ::makeRecords<RZDrawoffUserData>(response.drawableCards, [](auto& pool, const auto& unit) {
        pool.initWithIDC(unit.type);
        pool.offer = unit;
    });
    std::ranges::reverse(pools);
    return pools;
}

// `item` is null until the bag's entry has been assigned, and the count is then 0.
int RZDrawoffUserData::getItemCount() const {
    return item ? RZ::Bag::countOf(*item) : 0;
}

std::string RZDrawoffUserData::getResName() const {
    return getResourcePath("promotion/promotion" + std::to_string(resIDC) + ".png");
}
