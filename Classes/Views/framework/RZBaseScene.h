#pragma once

#include "Views/framework/RZBaseLayer.h"

/// Base of all full pages: a wall with pillars around the content, a bar with the title at the top, and usually one at
/// the bottom. `setShowViewType` adds the button that leaves the page and the one to the shop, before `build` runs. The
/// content stands on `background_`.
class RZBaseScene : public RZBaseLayer {
public:
    // --- The page's own `init` must call one of these. An empty frame name leaves that bar out.
    bool init() override;
    bool init(const std::string& title);
    bool initNoneBottom(const std::string& title);
    bool init(const std::string& backgroundFile, const std::string& title, const std::string& topBarFrame,
              const std::string& bottomBarFrame);

    void setShowViewType(ShowViewTypeEnum type) override;
    /// Goes back to the page below, or home if there is none.
    void doLeave(int result = Closing::Cancelled) override;
    bool isMakingWay() const override { return isLeaving_ && getIsPopup(); }
    /// Whether the page was opened above another one.
    bool getIsPopup() const { return viewType_ == kShowViewPushScene; }

protected:
    void close() override;
    /// Called when the player leaves the page by its button.
    virtual void onClose() {}
    /// Called when this page closes and there is no page below it. Opens the next page: by default, the main hub.
    virtual void goHome();
    /// Whether the home button is enabled. Return false only for pages from which the player can go on in another way.
    virtual bool hasHome() const { return true; }
    void showBorders(bool visible);
    /// `addTab` adds one of two tabs below the top bar, on the left or right half of the page. `open` shows the tab's
    /// content. The screen has to disable the open tab's button.
    enum class TabSide { Left, Right };
    RZControlButton* addTab(TabSide side, int titleTip, const std::function<void()>& open);
    /// The lower edge of the top bar, as a fraction of the content's height.
    float contentTop() const;

    engine::Ref<engine::Sprite> topBar_;
    engine::Ref<engine::Sprite> bottomBar_;
    engine::Ref<RZControlButton> shopButton_;

private:
    void addWall(const std::string& backgroundFile);
    void addBars(const std::string& title, const std::string& topBarFrame, const std::string& bottomBarFrame);
    void addFoot();

    engine::Ref<engine::Sprite> leftBorder_;
    engine::Ref<engine::Sprite> rightBorder_;
};
