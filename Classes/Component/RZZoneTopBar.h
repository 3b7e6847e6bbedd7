#pragma once

#include "Component/RZPropNumber.h"
#include "UserData/RZRoleUserData.h"

/// What the player has, over the adventure map: stamina, energy and experience, the level, and below that gold and what
/// the bags hold.
class RZZoneTopBar : public engine::Sprite {
public:
    static RZZoneTopBar* create(RZRoleUserData* role);

    /// The role's values have changed.
    void refrushData();

private:
    engine::Ref<RZRoleUserData> role_;
    engine::Ref<RZPropNumber> act_, energy_, exp_;
    engine::Ref<engine::BitmapLabel> level_, coin_, bag1_, bag2_;
};
