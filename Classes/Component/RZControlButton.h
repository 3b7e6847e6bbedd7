#pragma once

#include "engine/controls/ControlButton.h"
#include "engine/text/BitmapLabel.h"

/// On which side of a button the arrow stands that points to it.
enum RZUIArrowPostionEnum { kUIArrowAbove, kUIArrowBelow, kUIArrowLeft, kUIArrowRight };

/// The button of every screen. With a function id above 0 it can be pressed only while the player's state says that the
/// function is open to him, tells the server when a mission waits for its press, and has an arrow pointing to it while
/// a mission leads the player there. Any button can show how many new things wait behind it:
///
///     follow(button, [] { return RZ::warehouse().getNewItemCount(); },
///     &RZControlButton::setNewCount);
///
/// It gives a press up when the finger moves away. A button that costs something is one whose press spends or settles
/// something for good: see engine/input/TapRule.h for what that means. Buttons.h makes most of them.
class RZControlButton : public engine::ControlButton {
public:
    /// Title and background may be null.
    static RZControlButton* create(engine::Label* title, engine::NineSliceSprite* background, int functionId = 0);
    bool init(engine::Label* title, engine::NineSliceSprite* background, int functionId);

    int getFunctionId() const { return functionId_; }
    bool isFunctionEnabled() const;
    /// The button of a closed function waits with it until the function opens.
    void setEnabled(bool enabled) override;
    /// It may do or cost something else from now on: it stays closed until he has had time to see that, which he
    /// doesn't while he taps on at it.
    void openOnceSeen();
    /// It does: whoever taps on needs longer.
    void changePrice();
    void setCosts() { costs_ = true; }
    /// It costs something, and is closed while the server is being asked: whoever taps on meanwhile sees what has come
    /// of his press before he can press again.
    void setAsksServer() { costs_ = asksServer_ = true; }
    /// Its picture, or what it sells: with another one it costs something else, whatever its title says.
    void setWare(std::string ware) { ware_ = std::move(ware); }
    std::string price() const override;
    /// Looks disabled, and can't be pressed, because what it leads to shows already. `setEnabled` ends it.
    void setSelected(bool selected) override;
    /// The frame that shows while it is disabled.
    void setEnabledBG(const std::string& frame);

    // --- Presses.
    /// One that lasts so long is a long one. 0: none is.
    void setLongTouchSeconds(float seconds) { longTouchSeconds_ = seconds; }
    /// Whether the press that is being handled was a long one.
    bool getIsLongTouch() const { return isLongTouch_; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

    // --- The number at its top right corner; 0 and less hide it.
    void setNewCount(int count);
    /// The point of the number's picture that stands on that corner.
    void setNumberAnchorPoint(engine::Point anchor);

    // --- The arrow of a mission.
    void setUIArrowPostion(RZUIArrowPostionEnum side) { arrowSide_ = side; }
    /// Shows from now on while a mission leads here and the button is enabled. For a button that has its size.
    void initUIArrow();
    /// Puts it up whatever the missions say, and for good.
    void createUIArraw();
    void setIsUIArrowCond(bool visible);
    /// With false, it goes and doesn't come back.
    void setEnableUIArraw(bool allowed);
    /// The function whose arrow stands here; 0 for none.
    int getUIArrowId() const { return arrow_ ? functionId_ : 0; }

private:
    void refreshEnabled();
    void closeForAMoment();
    void putUpArrow();
    void removeArrow();

    int functionId_ = 0;
    bool costs_ = false, asksServer_ = false;
    std::string ware_;
    int changes_ = 0;          ///< of its price
    bool isWanted_ = true;     ///< the screen lets it be pressed
    bool isToBeSeen_ = false;  ///< and he has to look first
    float longTouchSeconds_ = 0;
    bool isLongTouch_ = false;

    engine::Ref<engine::Sprite> number_;
    engine::Ref<engine::BitmapLabel> numberLabel_;
    engine::Point numberAnchor_{1.2f, 1};

    engine::Ref<engine::Sprite> arrow_;
    RZUIArrowPostionEnum arrowSide_ = kUIArrowAbove;
    bool isArrowVisible_ = true;
    bool isArrowThePages_ = false;  ///< not a mission's
    bool isArrowAllowed_ = true;
};
