#pragma once

#include "UserData/RZActivityUserData.h"
#include "engine/controls/ScrollView.h"

#include <functional>

/// The timed activities on the main hub, one page each. The pages turn by themselves until the player touches them, and
/// again after a swipe. A swipe turns one page; a tap passes the shown activity to the callback.
class RZActivtyPlateSprite : public engine::Node, public engine::TouchDelegate {
public:
    using OnChosen = std::function<void(RZActivityUserData* activity)>;

    /// Shows every activity whose table row has a `getWarOrder` above 0.
    static RZActivtyPlateSprite* createWithActivityDatas(OnChosen onChosen = {});
    bool init() override;
    void setCallBack(OnChosen onChosen) { onChosen_ = std::move(onChosen); }

    // --- No screen uses these yet: the plate finds its activities in the table.
    /// Does nothing if the plate has an activity with the same table row. The activity gets a page only if its
    /// `getWarOrder` is above 0.
    void addActivtyData(RZActivityUserData* activity);
    /// The activity's page stays, and can be tapped, until the next `addActivtyData`.
    void removeActivtyData(RZActivityUserData* activity);

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return containsPoint(location); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { startTurning(); }

private:
    void showPages();
    engine::Node* createPage(const RZActivityUserData& activity) const;
    int getPage() const;
    int getLastPage() const { return scrollView_->getContainer()->getChildrenCount() - 1; }
    void turnTo(int page, float secondsForEach);
    void startTurning();

    RZ::Records<RZActivityUserData> activities_;
    engine::Ref<engine::ScrollView> scrollView_;
    bool scrollForward_ = true;
    OnChosen onChosen_;
};
