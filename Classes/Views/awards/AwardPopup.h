#pragma once

#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "UserData/RZWareUserData.h"
#include "Views/framework/SmallPopup.h"

/// Base of the popups that show rewards. Each says how many it is, and what it is when it is touched.
class AwardPopup : public SmallPopup {
protected:
    using SmallPopup::SmallPopup;

    /// Its number ends at this fraction of its width.
    engine::Node* createReward(const RZWareUserData& reward, CellBorder border, float numberEnd = 1);
    /// Up to three side by side, the first of which begins at `at`. More of them stand higher, in two rows.
    void addRewards(const Layout& panel, const RZ::Records<RZWareUserData>& rewards, engine::Point at);

    static constexpr int kInRow = 3;
    static constexpr float kSecondRow = 0.1f;  ///< how much higher the first one is when there is a second
};
