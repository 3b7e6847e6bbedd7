#pragma once

#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "UserData/RZWareUserData.h"
#include "Views/framework/SmallPopup.h"

/// Base of the popups that show rewards. Each reward shows its count, and a touch on it opens its description.
class AwardPopup : public SmallPopup {
protected:
    using SmallPopup::SmallPopup;

    /// Creates the picture of a reward with its count. `numberEnd`: x of the count's right end, as a fraction of the
    /// picture's width.
    engine::Node* createReward(const RZWareUserData& reward, CellBorder border, float numberEnd = 1);
    /// Adds the rewards in a row that begins at `at`. More than three rewards stand in two rows. The first row then
    /// begins at a fixed x, a little higher than `at`.
    void addRewards(const Layout& panel, const RZ::Records<RZWareUserData>& rewards, engine::Point at);

    static constexpr int kInRow = 3;
    static constexpr float kSecondRow = 0.1f;  ///< how much higher the first row stands if there are two rows
};
