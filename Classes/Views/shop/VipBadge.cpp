/*
 * Chooses the picture for a VIP level and keeps buttons showing it as the level changes.
 * followOwnVip() builds on followVipLevel() and adds a second follow() for the visibility.
 */
#include "Views/shop/VipBadge.h"

#include "Component/Follow.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "Utils/Text.h"
#include "engine/drawing/SpriteFrameCache.h"

#include <algorithm>

using engine::ControlState;

std::string vipFrame(int level) {
    const auto frameOf = [](int each) { return formatString("VIP%d.png", each); };
    // An upper limit, since the level comes from the server.
    int drawn = std::clamp(level, 0, 100);
    while (drawn > 0 && !engine::SpriteFrameCache::shared().findSpriteFrame(frameOf(drawn))) --drawn;
    // If VIP10 is the highest picture, level 12 gives VIP10.png. Level 0 ends the search without a
    // lookup, so its name is returned in any case.
    return frameOf(drawn);
}

int vipLevelInSight() {
    // Level 5 gives 6 while money is missing, and 5 once the amount is 0.
    return RZ::player().VIP + (RZ::recharge().upVipMoney > 0 ? 1 : 0);
}

void followVipLevel(RZControlButton* badge, int (*read)()) {
    badge->setZoomOnTouchDown(true);
    follow(badge, read, [](RZControlButton* shown, int level) {
        for (const auto state : {ControlState::Normal, ControlState::Highlighted, ControlState::Disabled}) {
            // Each state gets a sprite of its own, since a node can have only one parent.
            auto* picture = engine::NineSliceSprite::createWithSpriteFrameName(vipFrame(level));
            shown->setContentSize(picture->getOriginalSize());
            shown->setBackgroundForState(picture, state);
        }
    });
}

void followOwnVip(RZControlButton* badge) {
    followVipLevel(badge, [] { return RZ::player().VIP; });
    follow(
        badge, [] { return RZ::player().VIP > 0; }, &RZControlButton::setVisible);
}
