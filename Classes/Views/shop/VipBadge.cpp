#include "Views/shop/VipBadge.h"

#include "Component/Follow.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "Utils/Text.h"

#include <algorithm>

using engine::ControlState;

std::string vipFrame(int level) {
    constexpr int kHighest = 10;
    return formatString("VIP%d.png", std::clamp(level, 0, kHighest));
}

void followVipLevel(RZControlButton* badge) {
    follow(
        badge, [] { return RZ::player().VIP; },
        [](RZControlButton* shown, int level) {
            shown->setVisible(level > 0);
            for (const auto state : {ControlState::Normal, ControlState::Highlighted, ControlState::Disabled}) {
                shown->setBackgroundForState(engine::NineSliceSprite::createWithSpriteFrameName(vipFrame(level)),
                                             state);
            }
        });
}

std::string vipNotice() {
    const int missing = RZ::recharge().upVipMoney;
    return missing > 0 ? formatString("再充值%d元，您就可成为", missing) : "";
}

int vipLevelInSight() {
    return RZ::player().VIP + (RZ::recharge().upVipMoney > 0 ? 1 : 0);
}
