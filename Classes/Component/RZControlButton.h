#pragma once

#include "engine/controls/ControlButton.h"
#include "engine/text/BitmapLabel.h"

/// On which side of a button its arrow stands.
enum RZUIArrowPostionEnum { kUIArrowAbove, kUIArrowBelow, kUIArrowLeft, kUIArrowRight };

/// The button that all screens use. If its function id is above 0, the button is enabled only once the player has
/// unlocked that game function. It then also shows an arrow while a mission wants the player to press it, and tells the
/// server about a press that a mission waits for. Any button can show a badge with a count of new things:
///
///     follow(button, [] { return RZ::warehouse().getNewItemCount(); },
///     &RZControlButton::setNewCount);
///
/// A press is cancelled if the finger moves away. Buttons are usually created with the functions in Buttons.h.
class RZControlButton : public engine::ControlButton {
public:
    /// `title` and `background` may be null.
    static RZControlButton* create(engine::Label* title, engine::NineSliceSprite* background, int functionId = 0);
    bool init(engine::Label* title, engine::NineSliceSprite* background, int functionId);

    int getFunctionId() const { return functionId_; }
    bool isFunctionEnabled() const;
    /// Adds a condition: the button is enabled only while all its conditions return true. They are called in each
    /// frame, so they must be fast.
    RZControlButton* enableWhile(std::function<bool()> condition);
    /// After `true`, the button still stays disabled while one of its conditions doesn't hold.
    void setEnabled(bool enabled) override;
    /// Call this for a button that costs something and waits for an answer. If the player taps it while he waits, it
    /// stays disabled for a moment after the answer, so that he sees the answer before he pays again.
    void setAsksServer();
    /// Disables the button for a moment. Call this when a press comes to do something else: the player must see that
    /// first. Does nothing before the button is on the screen.
    void disableUntilSeen();
    /// `true` disables the button, since the page that it leads to is already open. `setEnabled` enables it again.
    void setSelected(bool selected);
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
    /// Sets which point of the badge lies on the button's top right corner.
    void setNumberAnchorPoint(engine::Point anchor);

    // --- The arrow of a mission.
    void setUIArrowPostion(RZUIArrowPostionEnum side) { arrowSide_ = side; }
    /// Shows the arrow whenever a mission points to the button's function and the button is enabled. Set the button's
    /// size first.
    void initUIArrow();
    /// Shows the arrow permanently, even if no mission points to the button.
    void createUIArraw();
    void setIsUIArrowCond(bool visible);
    /// `false` removes the arrow, and no new one appears.
    void setEnableUIArraw(bool allowed);
    /// The function id of a button with an arrow; otherwise 0.
    int getUIArrowId() const { return arrow_ ? functionId_ : 0; }

private:
    void refreshEnabled();
    void disableForAMoment();
    void putUpArrow();
    void removeArrow();

    int functionId_ = 0;
    std::vector<std::function<bool()>> conditions_;
    bool isSwitchedOn_ = true;  ///< what `setEnabled` was last told
    bool asksServer_ = false;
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
