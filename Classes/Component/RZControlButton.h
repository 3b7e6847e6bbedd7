#pragma once

#include "engine/controls/ControlButton.h"
#include "engine/text/BitmapLabel.h"

/// On which side of a button its arrow stands.
enum RZUIArrowPostionEnum { kUIArrowAbove, kUIArrowBelow, kUIArrowLeft, kUIArrowRight };

/// The button of every screen. With a function id above 0, it is enabled only once the player has unlocked that
/// function, it tells the server about a press that a mission waits for, and it has an arrow while a mission leads to
/// it. Any button can show a badge with a count of new things:
///
///     follow(button, [] { return RZ::warehouse().getNewItemCount(); },
///     &RZControlButton::setNewCount);
///
/// Moving the finger away cancels the press. A button with a price spends something, or does what can't be undone;
/// engine/input/TapRule.h explains what follows from that. Buttons are usually created with the functions in Buttons.h.
class RZControlButton : public engine::ControlButton {
public:
    /// `title` and `background` may be null.
    static RZControlButton* create(engine::Label* title, engine::NineSliceSprite* background, int functionId = 0);
    bool init(engine::Label* title, engine::NineSliceSprite* background, int functionId);

    int getFunctionId() const { return functionId_; }
    bool isFunctionEnabled() const;
    /// `true` takes effect once the button's function is unlocked.
    void setEnabled(bool enabled) override;
    /// Call this when the button may now do or cost something else. It is disabled until 0.75 s after the last tap on
    /// it, but for about 3 s at most.
    void enableOnceSeen();
    /// Like `enableOnceSeen`, for a button that definitely does something else now. The tap rule then counts it as new.
    void markAsNew();
    void setCosts() { costs_ = true; }
    /// The button has a price and sends a request. If the player taps it while it is disabled, it stays disabled until
    /// 0.75 s after the answer, so that he can see the result of his first press.
    void setAsksServer() { costs_ = asksServer_ = true; }
    /// Sets what the button sells, or the name of its picture. For the tap rule, buttons with the same ware and title
    /// have the same price.
    void setWare(std::string ware) { ware_ = std::move(ware); }
    std::string price() const override;
    /// `true` disables the button, since the page that it leads to is already open. `setEnabled` enables it again.
    void setSelected(bool selected) override;
    /// Sets the frame of the disabled state.
    void setEnabledBG(const std::string& frame);

    // --- Presses.
    /// A press that lasts this long counts as a long press. With 0, no press does.
    void setLongTouchSeconds(float seconds) { longTouchSeconds_ = seconds; }
    /// Whether the current press was a long one.
    bool getIsLongTouch() const { return isLongTouch_; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

    // --- The badge with a count at the top right corner; hidden for 0 and below.
    void setNewCount(int count);
    /// The anchor point of the badge's picture. This point lies on the button's corner.
    void setNumberAnchorPoint(engine::Point anchor);

    // --- The arrow of a mission.
    void setUIArrowPostion(RZUIArrowPostionEnum side) { arrowSide_ = side; }
    /// Shows the arrow whenever a mission leads here and the button is enabled. Set the button's size first.
    void initUIArrow();
    /// Shows the arrow permanently, whatever the missions say.
    void createUIArraw();
    void setIsUIArrowCond(bool visible);
    /// `false` removes the arrow for good.
    void setEnableUIArraw(bool allowed);
    /// The function id of a button with an arrow; otherwise 0.
    int getUIArrowId() const { return arrow_ ? functionId_ : 0; }

private:
    void refreshEnabled();
    void disableForAMoment();
    void putUpArrow();
    void removeArrow();

    int functionId_ = 0;
    bool costs_ = false, asksServer_ = false;
    std::string ware_;
    int changeCount_ = 0;      ///< number of changes of the price
    bool isWanted_ = true;     ///< the screen wants the button to be enabled
    bool isToBeSeen_ = false;  ///< disabled until the player has seen the change
    float longTouchSeconds_ = 0;
    bool isLongTouch_ = false;

    engine::Ref<engine::Sprite> number_;
    engine::Ref<engine::BitmapLabel> numberLabel_;
    engine::Point numberAnchor_{1.2f, 1};

    engine::Ref<engine::Sprite> arrow_;
    RZUIArrowPostionEnum arrowSide_ = kUIArrowAbove;
    bool isArrowVisible_ = true;
    bool isArrowPermanent_ = false;  ///< the arrow was added by createUIArraw
    bool isArrowAllowed_ = true;
};
