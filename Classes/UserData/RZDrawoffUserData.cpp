#include "UserData/RZDrawoffUserData.h"

#include "Utils/Resources.h"

#include <algorithm>

RZ::Records<RZDrawoffUserData> RZDrawoffUserData::putDatasWithMessage(const RZ::DrawableCardListResponse& response) {
    RZ::Records<RZDrawoffUserData> pools;
    for (const auto& unit : response.drawableCards) {
        const auto pool = create();
        pool->initWithIDC(unit.type);
        pool->offer = unit;
        pools.push_back(pool);
    }
    std::ranges::reverse(pools);
    return pools;
}

std::string RZDrawoffUserData::getResName() const {
    return getResourcePath("promotion/promotion" + std::to_string(resIDC) + ".png");
}
