#pragma once

#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "UserData/RZWareUserData.h"
#include "Views/framework/SmallPopup.h"

/// Base of the popups that show rewards. Each reward shows its count, and a touch on it opens its description.
class AwardPopup : public SmallPopup {
protected:
    using SmallPopup::SmallPopup;

    /// `numberEnd`: where the count ends, as a fraction of the reward's width.
    engine::Node* createReward(const RZWareUserData& reward, CellBorder border, float numberEnd = 1);
    /// Adds the rewards in a row that begins at `at`. With more than three there are two rows, and the first stands
    /// higher.
    void addRewards(const Layout& panel, const RZ::Records<RZWareUserData>& rewards, engine::Point at);

    static constexpr int kInRow = 3;
    static constexpr float kSecondRow = 0.1f;  ///< how much higher the first row stands when there are two
};
