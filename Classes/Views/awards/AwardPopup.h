#pragma once

#include "Component/ItemCells.h"
#include "UserData/RZWareUserData.h"
#include "Views/framework/SmallPopup.h"

/// Base of the popups that show rewards.
class AwardPopup : public SmallPopup {
protected:
    using SmallPopup::SmallPopup;

    /// The rewards side by side, within the width; in two rows when there are more than three and a second one is
    /// allowed. Each says how many it is, and what it is when it is touched.
    engine::Node* createRewards(const RZ::Records<RZWareUserData>& rewards, float width, CellBorder border,
                                bool inTwoRows = true);

private:
    engine::Node* createReward(const RZWareUserData& reward, CellBorder border);
};
