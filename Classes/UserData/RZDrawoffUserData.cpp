#include "UserData/RZDrawoffUserData.h"

#include "Protocol/DrawableCardListResponse.h"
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

std::string RZDrawoffUserData::getResName() const {
    return getResourcePath("promotion/promotion" + std::to_string(resIDC) + ".png");
}
