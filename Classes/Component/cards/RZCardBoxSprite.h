#pragma once

#include "UserData/RZCardUserData.h"
#include "engine/drawing/NineSliceSprite.h"

/// The head of a card in a box, for lists from which the player picks: its level, rarity and stars, and whether it was
/// away fighting when the box was made. The list handles the touches, and tells its boxes how they stand.
class RZCardBoxSprite : public engine::Sprite {
public:
    static RZCardBoxSprite* create(RZCardUserData* card);

    RZCardUserData* getDataSource() const { return dataSource_.get(); }

    /// Mind the name: true covers the box, because its card can't be picked here. A covered box refuses to be selected,
    /// pressed or focused.
    void setIsEnabled(bool covered);
    bool getIsEnabled() const { return disabledCover_->isVisible(); }
    /// Picked, to be used up.
    void setIsSelected(bool selected);
    /// The same for a covered box as well.
    void setUnenableIsSelected(bool selected);
    bool getIsSelected() const { return selectedFrame_->isVisible(); }
    /// Picked as the card that the others are used for.
    void setIsMain(bool main) { mainFrame_->setVisible(main); }
    bool getIsMain() const { return mainFrame_->isVisible(); }
    /// A finger is on it.
    void setIsPressed(bool pressed);
    /// Draws the eye to it, with a frame that blinks while the box is neither selected nor covered.
    void setIsFocused(bool focused);

private:
    void addHead();
    void refreshFocus();

    engine::Ref<RZCardUserData> dataSource_;
    bool isFocused_ = false;
    engine::Ref<engine::Node> selectedFrame_, mainFrame_, disabledCover_, pressedCover_;
    engine::Ref<engine::NineSliceSprite> focusFrame_;
};
