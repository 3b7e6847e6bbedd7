#pragma once

#include "UserData/RZActivityUserData.h"
#include "engine/controls/ScrollView.h"

#include <functional>

/// The timed activities, one page each, for the main hub. The pages turn by themselves until a finger comes, and go on
/// after a swipe, which turns one. A tap chooses the activity that shows.
class RZActivtyPlateSprite : public engine::Node, public engine::TouchDelegate {
public:
    using Chosen = std::function<void(RZActivityUserData* activity)>;

    /// Shows every activity whose row gives it an order.
    static RZActivtyPlateSprite* createWithActivityDatas(Chosen chosen = {});
    bool init() override;
    void setCallBack(Chosen chosen) { chosen_ = std::move(chosen); }

    /// Nothing when it shows one of the same row.
    void addActivtyData(RZActivityUserData* activity);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { startTurning(); }
    engine::Node* touchNode() override { return this; }
    void onEnter() override;
    void onExit() override;

private:
    void showPages();
    engine::Node* createPage(const RZActivityUserData& activity) const;
    int getPage() const;
    int getLastPage() const { return static_cast<int>(activities_.size()) - 1; }
    void turnTo(int page, float secondsForEach);
    void startTurning();

    RZ::Records<RZActivityUserData> activities_;
    engine::Ref<engine::ScrollView> scrollView_;
    bool scrollForward_ = true;
    Chosen chosen_;
};
