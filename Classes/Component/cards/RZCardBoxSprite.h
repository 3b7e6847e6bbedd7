#pragma once

#include "Data/ThingLook.h"
#include "UserData/RZCardUserData.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/Label.h"

/// The head of a card in a box, for lists from which the player picks: its level, rarity and stars, and whether it is
/// away fighting. The list that holds it handles the touches, and tells it how it stands.
class RZCardBoxSprite : public engine::Sprite {
public:
    static RZCardBoxSprite* create(RZCardUserData* card);
    /// The same without a record; the picture's file is the look's `resName`.
    static RZCardBoxSprite* create(const ThingLook& card, int level);

    /// Null for none.
    RZCardUserData* getDataSource() const { return dataSource_.get(); }
    void setDataSource(RZCardUserData* card) { dataSource_ = card; }
    void setLevel(int level);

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
    /// Draws the eye to it, with a blinking frame, until it is selected.
    void setIsFocused(bool focused);

private:
    engine::Ref<RZCardUserData> dataSource_;
    bool isFocused_ = false;
    engine::Ref<engine::Label> levelLabel_;
    engine::Ref<engine::NineSliceSprite> selectedFrame_, mainFrame_, focusFrame_;
    engine::Ref<engine::Sprite> disabledCover_, pressedCover_;
};
