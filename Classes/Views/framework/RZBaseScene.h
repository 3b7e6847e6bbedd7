#pragma once

#include "Views/framework/RZBaseLayer.h"

/// Base of all full pages: a wall with pillars around the content, a bar with the title above and, for most, one below.
/// The loader's `setShowViewType` adds the button that leaves the page, and the way to the shop; both are there when
/// the page builds itself in `build`. Its content stands on `background_`.
class RZBaseScene : public RZBaseLayer {
public:
    // --- One of these, from the page's own `init`. An empty name of a bar's frame leaves that bar out.
    bool init() override;
    bool init(const std::string& title);
    bool initNoneBottom(const std::string& title);
    bool init(const std::string& backgroundFile, const std::string& title, const std::string& topBarFrame,
              const std::string& bottomBarFrame);

    void setShowViewType(ShowViewTypeEnum type) override;
    /// Back to the page below, or else home.
    void doLeave(int result = Closing::Cancelled) override;
    bool isMakingWay() const override { return isLeaving_ && getIsPopup(); }
    /// The page was pushed over another.
    bool getIsPopup() const { return viewType_ == kShowViewPushScene; }

protected:
    void close() override;
    /// The player leaves the page by its button.
    virtual void onClose() {}
    /// Where a page leads that wasn't pushed: to the main hub.
    virtual void goHome();
    /// False closes the button that leads there. Only for a page from which the player can go on.
    virtual bool hasHome() const { return true; }
    void showBorders(bool visible);
    /// One of two tabs below the bar above, on the left or the right half of the page. `open` shows what it stands for,
    /// and closes the tab itself meanwhile.
    enum class TabSide { Left, Right };
    RZControlButton* addTab(TabSide side, int titleTip, const std::function<void()>& open);
    /// Where the bar above ends, as a fraction of the content's height: below it there is room.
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
