#pragma once

#include "UserData/RZCardUserData.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/Label.h"

#include <string>

/// The head of a card in a box, for lists from which the player picks cards. It shows the card's level, rarity and
/// stars, and whether the card is away fighting. The list handles the touches and sets the state of its boxes.
class RZCardBoxSprite : public engine::Sprite {
public:
    static RZCardBoxSprite* create(RZCardUserData* card);
    /// A box without a record, which always shows the sign of a card that is away. `picture` is the file of the card's
    /// head. No screen uses it yet: all boxes show cards of the player.
    static RZCardBoxSprite* create(const std::string& picture, const std::string& rarityFrame, int level, int stars,
                                   int mostStars);

    /// Null for a box without a record.
    RZCardUserData* getDataSource() const { return dataSource_.get(); }
    void setLevel(int level);

    /// Mind the names: for both functions, true means that the box is disabled and covered, because its card can't be
    /// picked here. A disabled box can't be selected, pressed or focused.
    void setIsEnabled(bool covered);
    bool getIsEnabled() const { return disabledCover_->isVisible(); }
    /// Shows or hides the frame of a selected card. The selected cards will be used up.
    void setIsSelected(bool selected);
    /// Like `setIsSelected`, but also works on a disabled box.
    void setUnenableIsSelected(bool selected);
    bool getIsSelected() const { return selectedFrame_->isVisible(); }
    /// Shows or hides the frame of the main card: the one for which the selected cards are used up.
    void setIsMain(bool main) { mainFrame_->setVisible(main); }
    bool getIsMain() const { return mainFrame_->isVisible(); }
    /// Shows that a finger is on the box.
    void setIsPressed(bool pressed);
    /// Draws attention to the box with a blinking frame, while the box is neither selected nor disabled.
    void setIsFocused(bool focused);

private:
    void addHead(const std::string& picture, const std::string& rarityFrame, int level, int stars, int mostStars);
    void refreshFocus();

    engine::Ref<RZCardUserData> dataSource_;
    bool isFocused_ = false;
    engine::Ref<engine::Label> level_;
    engine::Ref<engine::Node> awaySign_, selectedFrame_, mainFrame_, disabledCover_, pressedCover_;
    engine::Ref<engine::NineSliceSprite> focusFrame_;
};
